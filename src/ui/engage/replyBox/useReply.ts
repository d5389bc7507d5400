import { startTransition, useCallback, useRef, useState } from 'react';
import type { ConversationReply } from '@/shared/records/conversation';
import type { ReplyDraft } from '@/shared/records/draft';
import { afterDrawing } from '@/shared/utils/afterDrawing';

/** A reply with all that its form binds. */
export type Reply = Required<Omit<ReplyDraft, 'channelId' | 'sendDmLink'>> &
  Pick<ConversationReply, 'sendDmLink'> & { channelId?: string };

type Change = Partial<Reply> | ((reply: Reply) => Partial<Reply>);

/**
 * The reply being written. Its newest value can be read at once, and is kept before anything is drawn: the letter that
 * was typed need not wait for the form. Only the first one does, which frees the buttons.
 */
export const useReply = (getFirst: () => Reply, onChange: (reply: Reply) => void) => {
  const [reply, setReply] = useState(getFirst);
  const latest = useRef(reply);
  const report = useRef(onChange);
  report.current = onChange;

  const change = useCallback((asked: Change) => {
    const patch = typeof asked === 'function' ? asked(latest.current) : asked;
    const { text } = latest.current;
    latest.current = { ...latest.current, ...patch };
    report.current(latest.current);
    const isFurtherLetter = !!text && !!patch.text;
    if (isFurtherLetter) afterDrawing(() => startTransition(() => setReply(latest.current)));
    else setReply(latest.current);
  }, []);

  return { reply, latest, change };
};
