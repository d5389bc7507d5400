import { EngageConstants } from '@/shared/constants/EngageConstants';
import { EntityConstants } from '@/shared/constants/EntityConstants';
import type { AssociatedMessage, DeleteContext } from '@/shared/records/message';
import { type ConfigType, dayjs } from './dayjs';
import { serviceNow } from './serviceClock';

/** Who the line of a deleted message names. */
export type MessageDeletionSource = 'actor' | 'network' | 'timestamp';

export const PRIVATE_REPLY_MAX_LENGTH = 1000;
export const DEFAULT_PURGE_REASON_CODE = 'pii';
export const DELETE_CONTEXT_FIELD_INITIAL_VALUE: DeleteContext = {
  isPurgeRequest: false,
  reasonCode: DEFAULT_PURGE_REASON_CODE,
  reasonNote: null,
};

const PRIVATE_MESSAGE_TYPES: readonly (string | undefined)[] = ['fb_message', 'ig_message'];

/** Some networks let a business answer only for a while. */
export const replyWindowAvailable = (end?: ConfigType) => !end || dayjs(end).isAfter(serviceNow());

export const isStoryMention = ({ content }: AssociatedMessage) =>
  content?.attachments?.some(({ type }) => type === 'storyMention') ?? false;

// A story lives 24 hours, also when the clocks change meanwhile.
const storyEnd = ({ createdAt }: AssociatedMessage) => dayjs(createdAt).add(24, 'hour');
export const isStoryExpired = (message: AssociatedMessage) => storyEnd(message).isBefore(serviceNow());
export const storyExpireDate = (message: AssociatedMessage, locale = 'en') =>
  storyEnd(message).locale(locale).from(serviceNow());

/** It answers the post itself, which is shown above it. */
export const isPostMessage = ({ postMessage, parentMessage, isBrandPost }: AssociatedMessage) =>
  Boolean(postMessage) &&
  postMessage!.id === parentMessage?.id &&
  !isBrandPost &&
  !postMessage!.syncErrorFromNetwork;

/** It answers another message, which is shown above it. */
export const isParentMessage = ({
  postMessage,
  parentMessage,
  isBrandPost,
  messageType,
}: AssociatedMessage) =>
  Boolean(parentMessage) &&
  (!isBrandPost || PRIVATE_MESSAGE_TYPES.includes(messageType)) &&
  parentMessage!.id !== postMessage?.id;

/** It answers an answer. */
export const isSecondLevelMessage = ({ postMessage, parentMessage, isBrandPost }: AssociatedMessage) =>
  Boolean(postMessage && parentMessage) && postMessage!.id !== parentMessage!.id && !isBrandPost;

export const hasSyncError = ({ syncErrorFromNetwork, postMessage, isBrandPost }: AssociatedMessage) =>
  !isBrandPost && Boolean(syncErrorFromNetwork || postMessage?.syncErrorFromNetwork);

export const getMessageType = ({ postMessage, messageTypeLocalized }: AssociatedMessage) =>
  postMessage?.messageTypeLocalized || messageTypeLocalized;

/** The message as it is for somebody who may read and sort, but not act in the name of the channel. */
export const withoutPublicActions = (message: AssociatedMessage): AssociatedMessage => ({
  ...message,
  canLike: false,
  canHide: false,
  canDisableComments: false,
  canRetweet: false,
  canReplyPrivately: false,
  canDelete: false,
});

/** The message for somebody who is answering it privately: whatever became of it, their words stay in reach. */
export const withPrivateReply = (message: AssociatedMessage): AssociatedMessage => ({
  ...message,
  canReplyPrivately: true,
  // Of a purged one there is nothing else to act on.
  ...(isPurged(message) && { deletedBy: undefined, content: undefined }),
});

export const canDeleteMessage = (message?: AssociatedMessage | null) =>
  Boolean(message?.canDelete) && !message!.isDeleted;

/** The service has deleted its own copy. */
export const isPurged = ({ deletedBy }: Pick<AssociatedMessage, 'deletedBy'>) =>
  deletedBy?.isPurgeRequest === true;

export const canShowDelete = (message: AssociatedMessage, canPurge = false) =>
  Boolean(message.canDelete) || (canPurge && !isPurged(message));

/** What a delete request says. A message that cannot be deleted can only be purged. */
export const getDeleteContextFieldInnerToOuter = (
  { isPurgeRequest, reasonCode, reasonNote }: DeleteContext,
  canDelete?: boolean,
): DeleteContext =>
  !canDelete || isPurgeRequest
    ? { isPurgeRequest: true, reasonCode, reasonNote }
    : { isPurgeRequest: false, reasonCode: null, reasonNote: null };

export const getMessageDeletionSource = ({
  deletedBy,
  network,
}: AssociatedMessage): MessageDeletionSource | null => {
  if (!deletedBy) return null;
  if (deletedBy.deletedBy) return deletedBy.deletedBy.name ? 'actor' : 'timestamp';
  const systemCodes: readonly (string | undefined)[] = EngageConstants.SYSTEM_DELETE_REASON_CODES;
  const channels: readonly (string | undefined)[] = EntityConstants.CHANNELS;
  return systemCodes.includes(deletedBy.reasonCode) && channels.includes(network) ? 'network' : 'timestamp';
};

const toCapitalCase = (key: string) =>
  key
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .split(/[\s_.:/-]+/)
    .filter(Boolean)
    .map((word) => word[0]!.toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

/** Rows for what a network adds to a message, such as the customer's device. */
export const metadataValues = (metadata?: object | null): { name: string; value: unknown }[] =>
  Object.entries(metadata ?? {}).map(([key, value]) => ({ name: toCapitalCase(key), value }));
