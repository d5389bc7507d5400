import { useCallback, useEffect, useRef } from 'react';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { hasWordsOf } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { answerWithin } from '@/platform/absence/patience';
import { presence } from '@/platform/absence/presence';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';

const LONGEST_LOOK_MS = 5_000;

/** The text that tells the member why a reply has not gone out. */
export type Doubt = 'engage.reply.answeredMeanwhile' | 'engage.reply.unsure';

/**
 * Whoever comes back with a reply at hand presses Send sooner than the thread tells what was answered meanwhile, by a
 * colleague or with these very words from another device of the member. So the first reply after a return, and one that
 * was waiting here when the page opened, waits for a look: whether there is an answer that did not stand before the
 * member. A look that fails holds nothing back.
 */
export const useLookAfterReturn = (id: string, thread: readonly { id: string }[]) => {
  const conversationApi = useApiService(ConversationApiService);
  const memberId = useAppSelector(userSelectors.id);
  const shown = useRef(thread);
  shown.current = thread;
  const isBack = useRef(false);
  useEffect(() => {
    const returns = presence.returned$.subscribe(() => {
      isBack.current = true;
    });
    returns.add(
      whenRead(drafts.of(id, 'reply')).subscribe(({ value }) => {
        if (value?.text) isBack.current = true;
      }),
    );
    return () => returns.unsubscribe();
  }, [id]);

  return useCallback(
    (reply: ConversationReply): Observable<Doubt | undefined> => {
      if (!isBack.current) return of(undefined);
      const known = shown.current.map((entry) => entry.id);
      const findDoubt = ({ lastMessage, isLastMessagePrivateReply }: Conversation): Doubt | undefined => {
        if (!lastMessage?.isBrandPost || isLastMessagePrivateReply || known.includes(lastMessage.id)) return;
        if (lastMessage.createdBy?.id !== memberId) return 'engage.reply.answeredMeanwhile';
        return hasWordsOf(reply, { text: lastMessage.content?.text }) ? 'engage.reply.unsure' : undefined;
      };
      return conversationApi.getConversation(id).pipe(
        // Whoever leaves again at once has not sent it yet.
        answerWithin(LONGEST_LOOK_MS),
        map(findDoubt),
        tap(() => {
          isBack.current = false;
        }),
        catchError(() => of(undefined)),
      );
    },
    [conversationApi, id, memberId],
  );
};
