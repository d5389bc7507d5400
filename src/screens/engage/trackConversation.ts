import type { ConversationPatch } from '@/api/engageServices';
import type { AnalyticsContextValue } from '@/core/analytics/useAnalytics';
import type { MessageActionData } from '@/shared/records/message';

type Track = AnalyticsContextValue['track'];

/** A change tells by its key what was done: its value may as well take something back. */
export const trackConversationUpdate = (
  track: Track,
  params: ConversationPatch,
  conversationType: string | undefined,
  source = 'topBar',
) => {
  const props = { source, conversationType, count: 1 };
  if ('state' in params) {
    track('Engage Conversation State Changed', {
      category: 'Engage',
      props: { ...props, state: params.state },
    });
  } else if ('assignedTo' in params) {
    track('Engage Conversation Assigned', { category: 'Engage', props });
  } else if ('engageInboxId' in params) {
    track('Engage Conversation MoveToInbox Updated', { category: 'Engage', props });
  } else if ('isPriority' in params) {
    track('Engage Conversation Priority Updated', {
      category: 'Engage',
      props: { conversationType, priority: params.isPriority },
    });
  } else if ('sentiment' in params) {
    track('Sentiment Updated', {
      category: 'Sentiment',
      props: { entityType: 'conversation', sentiment: params.sentiment },
    });
  }
};

const MESSAGE_EVENTS = {
  HIDE: ['Message Hidden', { hidden: true }],
  UNHIDE: ['Message Hidden', { hidden: false }],
  LIKE: ['Message Liked', { liked: true }],
  UNLIKE: ['Message Liked', { liked: false }],
  RETWEET: ['Message Retweeted', { retweeted: true, withComment: false }],
  UNRETWEET: ['Message Retweeted', { retweeted: false, withComment: false }],
  PRIVATE_REPLY: ['Message Replied Privately', {}],
  DELETE: ['Message Deleted', {}],
  REACT: undefined,
  UNREACT: undefined,
  ENABLE_COMMENTS: undefined,
  DISABLE_COMMENTS: undefined,
} as const satisfies Record<MessageActionData['action'], unknown>;

export const trackMessageAction = (
  track: Track,
  action: MessageActionData['action'],
  messageType: string | undefined,
) => {
  const event = MESSAGE_EVENTS[action];
  if (event) track(event[0], { category: 'Message', props: { messageType, ...event[1] } });
};
