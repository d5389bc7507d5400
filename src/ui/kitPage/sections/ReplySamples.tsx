/*
 * Shows the reply box under different limits: several channels, an open reply window, a closed
 * one, and no way to reply at all. The examples are built once per mount and turned into
 * conversations, whose ids also name their drafts. A reply or a note goes through the drafts store
 * with a timer in place of a server, and the text is printed at the top once that delivery reports
 * back.
 */
import { useMemo, useState } from 'react';
import { timer } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import type { Conversation, ReplyBox } from '@/shared/records/conversation';
import type { Macro } from '@/shared/records/macro';
import { MessageReplyBox } from '@/ui/engage/replyBox/MessageReplyBox';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';
import { CHANNELS, GROUPS, MEMBERS, ONLINE } from '../sampleWorkspace';

const HOUR_MS = 3_600_000;
/**
 * Counts from the moment of the call, and a negative number lies in the past: inHours(5) is a
 * window still open for five hours, inHours(-3) one that closed three hours ago.
 */
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR_MS).toISOString();

const MACROS: Macro[] = [
  {
    id: 'm1',
    name: 'Thank and close',
    body: 'Thank you, {{first_name}}!',
    actions: [{ type: 'conversationState' }, { type: 'tagAdd', actionData: { tagAdd: ['t1'] } }],
  },
];

/**
 * The title is for the page alone and is split off before the rest becomes a conversation. The id
 * must be unique, as it is both the React key and the record id of the draft.
 */
interface Example {
  id: string;
  title: string;
  network: string;
  /**
   * Left out for a conversation that nobody can answer.
   */
  replyBox?: ReplyBox;
}

/**
 * A function and not a constant, so that the window times are worked out when the page is mounted;
 * as a constant they would age from the time the module loads.
 */
const getExamples = (): Example[] => [
  {
    id: 'reply-tweet',
    title: 'Several channels, people to name and to leave out, four pictures, a link for messages',
    network: 'twitter',
    replyBox: {
      canPublicReply: true,
      replyAs: CHANNELS,
      defaultReply: 'c5',
      maxTextLength: 280,
      supports: ['image', 'gif', 'video', 'twitterDmLink'],
      maxImages: 4,
      prependContacts: [
        { id: 'p1', name: '佐藤 さくら' },
        { id: 'p2', name: 'Ann Taylor-Montgomery von Hohenstein' },
      ],
      mentionedTwitterUsers: [
        { id: 'w1', name: 'Mary Major', username: 'mary' },
        { id: 'w2', name: '山田 健', username: 'ken', canExclude: true },
      ],
    },
  },
  {
    id: 'reply-message',
    title: 'One channel, a window that is open, a thread of another app',
    network: 'facebook',
    replyBox: {
      canPublicReply: true,
      replyAs: CHANNELS.slice(3, 4),
      supports: ['image'],
      messengerReplyWindowEndAt: inHours(5),
      messengerThreadHasAnotherOwner: true,
    },
  },
  {
    id: 'reply-closed',
    title: 'The window is closed',
    network: 'whatsapp',
    replyBox: { canPublicReply: true, replyAs: CHANNELS.slice(0, 1), messengerReplyWindowEndAt: inHours(-3) },
  },
  { id: 'reply-none', title: 'Nobody can answer: notes only', network: 'facebook' },
];

/** What a member can write to a customer, as far as each network lets them. A text takes three seconds to arrive. */
export const ReplySamples = () => {
  const [sent, setSent] = useState('');
  // The empty dependency list keeps one set of examples per mount. Otherwise the render after a
  // delivery would push the reply windows forward.
  const examples = useMemo(getExamples, []);
  // Replies and notes of one conversation are separate drafts, told apart by kind. The timer fires
  // once after 3000 ms, and setSent waits for the delivery to emit, so the text at the top changes
  // on arrival and not on the press. A missing text is delivered as an empty string.
  const deliver = (id: string, kind: 'reply' | 'note', text = '') =>
    drafts
      .of(id, kind)
      .deliver(text, timer(3000))
      .subscribe(() => setSent(text));
  // The cast is there because the examples carry just the fields set here, not a full
  // conversation.
  return (
    <Samples>
      <Text testID="sent">{sent}</Text>
      {examples.map(({ title, ...conversation }) => (
        <Sample key={conversation.id} title={title}>
          <MessageReplyBox
            conversation={
              {
                ...conversation,
                spaceId: 's1',
                participants: [{ id: 'p', name: 'Mary Major' }],
              } as Conversation
            }
            macros={MACROS}
            users={MEMBERS}
            groups={GROUPS}
            onlineMembers={ONLINE}
            replyLoading={false}
            addNoteLoading={false}
            onReply={({ text }) => deliver(conversation.id, 'reply', text)}
            onNoteAdd={({ story }) => deliver(conversation.id, 'note', story.text)}
          />
        </Sample>
      ))}
    </Samples>
  );
};
