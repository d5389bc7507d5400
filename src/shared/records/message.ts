import type { Paging } from '../utils/paging';
import type { Attachment } from './attachment';
import type { PageIcon } from './pageIcon';
import type { Tagging } from './tag';
import type { TextTag } from './textTag';

type MessageReaction = { channelId: string; reactionType: string };

/** Which of the member's channels liked a message, shared it or reacted to it. */
export type UserActivityMap = {
  LIKE?: string[];
  RETWEET?: string[];
  reactions?: MessageReaction[];
};

type MessageContent = {
  text?: string;
  formattedText?: string;
  textTags?: TextTag[];
  title?: string;
  attachments?: Attachment[];
  /** What the network tells of the customer's device and the like. */
  metadata?: Record<string, unknown>;
  /** The network does not hand out its content. */
  isUnsupported?: boolean;
};

/** A message of a conversation's thread. Further fields are kept as the server sends them. */
export type AssociatedMessage = {
  id: string;
  /** Ids of the conversations it belongs to. */
  associatedConversations?: string[];
  /** What it answers. */
  parentMessage?: AssociatedMessage;
  /** The post under which it was written. */
  postMessage?: AssociatedMessage;
  quotedMessage?: AssociatedMessage;
  privateReplyMessage?: AssociatedMessage;
  /** Only on comments of a post. */
  primaryConversation?: unknown;
  taggings?: Tagging[];
  userActivityMap?: UserActivityMap;
  /** Set on the device only. */
  expanded?: boolean;
  messageType?: string;
  messageTypeLocalized?: string;
  network?: string;
  isBrandPost?: boolean;
  isInbound?: boolean;
  syncErrorFromNetwork?: unknown;
  moderation?: { state?: string };
  createdAt?: string;
  createdBy?: { id: string; name?: string; picture?: string };
  senderProfile?: { id: string; name?: string; picture?: string };
  receiverProfile?: { name?: string };
  icon?: PageIcon;
  /** Of a review. */
  channelOptions?: { recommendationType?: 'positive' | 'negative' };
  content?: MessageContent;
  starRating?: number;
  supportedReactions?: string[];
  enrichments?: { sentiment?: string };
  isHidden?: boolean;
  isCommentEnabled?: boolean;
  isDeleted?: boolean;
  deletedBy?: {
    deletedBy?: { name?: string };
    isPurgeRequest?: boolean;
    reasonCode?: string;
    reasonNote?: string;
  };
  permalink?: string;
  canLike?: boolean;
  canSwitchProfile?: boolean;
  canHide?: boolean;
  canDisableComments?: boolean;
  canRetweet?: boolean;
  canReplyPrivately?: boolean;
  canDelete?: boolean;
};

/** The messages of a conversation, newest first, as far as they have been read. */
export type ConversationThread = {
  /** The conversation's id. */
  id: string;
  messageIds: string[];
  paging: Paging;
  /** Whether there are older ones. */
  canLoadMore: boolean;
};

export type DeleteContext = {
  /** True: the service purges its own copy, too. */
  isPurgeRequest: boolean;
  reasonCode: string | null;
  reasonNote: string | null;
};

/** What a member does with a message. */
export type MessageActionData = {
  action:
    | 'LIKE'
    | 'UNLIKE'
    | 'REACT'
    | 'UNREACT'
    | 'HIDE'
    | 'UNHIDE'
    | 'DISABLE_COMMENTS'
    | 'ENABLE_COMMENTS'
    | 'RETWEET'
    | 'UNRETWEET'
    | 'PRIVATE_REPLY'
    | 'DELETE';
  /** The channel that likes, reacts or shares. */
  channelId?: string;
  reactionType?: string;
  /** The text of a private reply. */
  privateReply?: string;
  deleteContext?: DeleteContext;
};
