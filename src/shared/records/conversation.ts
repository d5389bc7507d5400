import type { OrderDir } from '../constants/CommonConstants';
import type { MacroAction } from './macro';
import type { AssociatedMessage } from './message';
import type { PageIcon } from './pageIcon';
import type { SocialProfile } from './profile';

export type ConversationState = 'OPEN' | 'CLOSE' | 'SNOOZED';

export type ConversationParticipant = {
  id: string;
  type?: string;
  name?: string;
  picture?: string;
};

/** A user or a user group. */
export type Assignee = { id: string; name?: string };

/** What a member may do in a conversation, and with which limits. */
export type ReplyBox = {
  /** The channels the member may answer as. */
  replyAs?: Pick<SocialProfile, 'id' | 'name' | 'icon' | 'network'>[];
  defaultReply?: string;
  canPublicReply?: boolean;
  /** Absent or 0 means no limit. */
  maxTextLength?: number;
  /** Kinds of media ("image", "video", "gif"...), and "twitterDmLink". */
  supports?: string[];
  maxImages?: number;
  prependContacts?: { id: string; name?: string }[];
  mentionedTwitterUsers?: { id: string; name?: string; username?: string; canExclude?: boolean }[];
  /** Absent when the network sets none. */
  messengerReplyWindowEndAt?: string;
  messengerThreadHasAnotherOwner?: boolean;
  permissions?: { canModerate?: boolean; canUseMacro?: boolean };
};

/** An inbox conversation. Further fields are kept as the server sends them. */
export type Conversation = {
  id: string;
  spaceId?: string;
  network?: string;
  state?: ConversationState;
  snoozedUntil?: string | null;
  isPriority?: boolean;
  assignedTo?: Assignee | null;
  engageInboxId?: string;
  sentiment?: string;
  participants?: ConversationParticipant[];
  lastMessage?: AssociatedMessage;
  isLastMessagePrivateReply?: boolean;
  title?: string;
  summary?: string;
  updatedAt?: string;
  isRead?: boolean;
  icon?: PageIcon;
  conversationType?: string;
  conversationTypeLocalized?: string;
  brandKeyword?: { name?: string };
  channel?: SocialProfile;
  permissions?: { canModerate?: boolean };
  watchers?: unknown[];
  /** Values by custom field id. */
  customFields?: Record<string, unknown>;
  /** Put here by the app once it has asked for it. */
  replyBox?: ReplyBox;
};

/** In the store the last message lies with the other messages. */
export type StoredConversation = Omit<Conversation, 'lastMessage'> & { lastMessage?: string };

/** Which conversations the inbox lists, and in which order. */
export type InboxConversationsQuery = {
  state: ConversationState;
  sortDir: OrderDir;
  sortBy: string;
  /** What the member searches for. */
  q?: string;
};

/** A reply on its way to the customer. */
export type ConversationReply = {
  /** The channel to answer as. */
  channelId: string;
  type: 'comment';
  text?: string;
  /** Ids of the contacts named at the start. */
  prependContacts?: string[];
  excludeReplyUserIds?: string[];
  actions?: MacroAction[];
  /** Ids of the media, in their order. */
  medias?: string[];
  sendDmLink?: boolean;
};
