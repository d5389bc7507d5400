import type { Conversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { PRIVATE_REPLY_MAX_LENGTH } from '@/shared/utils/messages';

export const PUBLIC_REPLY_MAX_LENGTH = 4096;

export const getMessageReplyMaxLength = (replyType: string) =>
  replyType === 'privateReply' ? PRIVATE_REPLY_MAX_LENGTH : PUBLIC_REPLY_MAX_LENGTH;

export const hasPostMessage = (
  conversation: Pick<Conversation, 'network'> | null | undefined,
  messages: readonly AssociatedMessage[],
) =>
  Boolean(conversation) &&
  conversation!.network !== 'threads' &&
  messages.some(({ postMessage }) => postMessage);

/** What the network's own moderators say of a message, unless they let it pass. */
export const getAssociatedMessageNetworkReviewState = ({ moderation }: AssociatedMessage) => {
  const state = moderation?.state;
  return state === 'PENDING' || state === 'REJECTED' ? state : null;
};
