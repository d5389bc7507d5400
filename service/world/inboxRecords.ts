import type { Table } from '../table';
import type { Entity, Icon } from './workspaceRecords';

export type ConversationState = 'OPEN' | 'CLOSE' | 'SNOOZED';
export type Sentiment = 'POSITIVE' | 'NEUTRAL' | 'NEGATIVE' | 'MIXED';
export type MacroAction = { type: string; actionData?: Record<string, unknown> | null };

export type Conversation = {
  id: string;
  spaceId: string;
  /** One of KINDS. */
  type: string;
  /** The channel that it reached; none for what a keyword has found. */
  channelId?: string;
  contactIds: string[];
  /** Oldest first. */
  messageIds: string[];
  state: ConversationState;
  snoozedUntil: string | null;
  isPriority: boolean;
  assignedTo: string | null;
  engageInboxId: string | null;
  sentiment: Sentiment;
  title: string | null;
  keyword?: string;
  /** Another app answers in this thread, too. */
  hasAnotherOwner?: boolean;
  createdAt: string;
  updatedAt: string;
  lastRepliedAt: string | null;
  /** Since when a customer waits for an answer. */
  waitingSince: string | null;
  readBy: Set<string>;
  customFields: Record<string, unknown>;
};

export type Attachment = {
  type: string;
  mediaType?: string;
  url?: string;
  title?: string;
  description?: string;
  media?: {
    source: string;
    imageSrc?: string;
    previewUrl?: string;
    contentType?: string;
    mediaId?: string;
  };
  location?: { address: string };
  subAttachments?: Attachment[];
};

export type Message = {
  id: string;
  spaceId: string;
  /** The type of the conversation that it belongs to. */
  type: string;
  part: string;
  channelId?: string;
  conversationIds: string[];
  createdAt: string;
  /** Who wrote it: a customer, or a member in the name of the channel. */
  contactId?: string;
  userId?: string;
  text: string;
  title?: string;
  attachments?: Attachment[];
  metadata?: Record<string, unknown>;
  isUnsupported?: boolean;
  starRating?: number;
  recommendation?: 'positive' | 'negative';
  parentId?: string;
  postId?: string;
  quotedId?: string;
  privateReplyId?: string;
  hasSyncError?: boolean;
  moderation?: 'PENDING' | 'REJECTED';
  likes?: string[];
  retweets?: string[];
  reactions?: { channelId: string; reactionType: string }[];
  sentiment?: Sentiment;
  isHidden?: boolean;
  isCommentEnabled?: boolean;
  isDeleted?: boolean;
  deletedBy?: {
    isPurgeRequest: boolean;
    reasonCode: string | null;
    reasonNote: string | null;
    deletedBy?: { name: string };
  };
};

export type ChannelAssociation = {
  id: string;
  channelId: string;
  externalId: string;
  network: string;
  canBan: boolean;
  canFollow: boolean;
  isBanned: boolean;
  isFollowing?: boolean;
  bannedBy?: { bannedBy: { name: string }; bannedAt: string };
};

export type Contact = {
  id: string;
  spaceId: string;
  name: string;
  email: string;
  phone: string;
  picture: string | null;
  profiles: {
    externalId: string;
    network: string;
    username: string;
    channelAssociations: ChannelAssociation[];
  }[];
  customFields: Record<string, unknown>;
};

export type Macro = {
  id: string;
  spaceId: string;
  organizationId: string;
  name: string;
  icon: Icon;
  body: string;
  actions: MacroAction[] | null;
  visibility: { visibleToAll: boolean; userOrGroupIds: string[] };
  customNavFolderId: string | null;
  availableOn: string[] | null;
  availableOnChannelIds: string[];
  createdBy: string;
};

/** A folder of the inbox, and what lies in it. */
export type InboxFolder = {
  id: string;
  spaceId: string;
  name: string;
  icon: Icon;
  /** The list of the system that it belongs to. */
  system: 'engageRoot' | 'engageInboxView' | 'engageInbox' | 'brandKeyword';
  customNavFolderId?: string;
  holds: (conversation: Conversation, userId: string, isWatched: (id: string) => boolean) => boolean;
};

export type CustomFolder = { id: string; spaceId: string; navArea: string; name: string; icon: Icon };

/** All that customers and members have written, with what hangs on it. */
export type Inbox = {
  conversations: Table<Conversation>;
  messages: Table<Message>;
  contacts: Table<Contact>;
  entities: Entity[];
};
