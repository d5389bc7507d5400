import type { Icon } from './workspaceRecords';

export type PostState =
  | 'SENT'
  | 'SENT_VIA_NOTIFICATION'
  | 'SCHEDULED'
  | 'DRAFT'
  | 'APPROVAL'
  | 'REJECTED'
  | 'FAILED'
  | 'QUEUED'
  | 'RECALLED_FROM_APPROVAL'
  | 'RECALLED';

export type Visibility = { visibleToAll: boolean; userOrGroupIds?: string[] | null };

export type Scheduler =
  | { type: 'NOW' }
  | { type: 'CATEGORY'; category?: string | null }
  | {
      type: 'SCHEDULED';
      scheduled: string;
      additionalTimes?: string[];
      scheduledByNetwork?: boolean;
      networkSchedules?: { network: string; scheduled: string; additionalTimes?: string[] }[];
    };

export type Approval =
  | { type: 'NONE' }
  | { type: 'USERS'; users: string[]; suppressNotification?: boolean }
  | { type: 'WORKFLOW'; workflow: string; suppressNotification?: boolean };

/** What a member composed: media by their ids, and the options of one network. */
export type Content = {
  text: string;
  medias?: string[];
  link?: string | null;
  linkSettings?: object;
  fComment?: { text?: string };
  title?: string | null;
  [more: string]: unknown;
};

export type Post = {
  id: string;
  spaceId: string;
  channelId: string;
  type: 'post' | 'stories' | 'twitterThreads';
  content: Content;
  frames?: { media: string | null; text: string; link: string }[];
  parts?: Content[];
  state: PostState;
  isDraft: boolean;
  isDeleted: boolean;
  scheduler: Scheduler;
  /** When it goes out, once it may. */
  deliveryAt: string | null;
  publishedAt: string | null;
  approval: Approval;
  /** Who has approved the present step, and which step it is. */
  approvedBy: string[];
  step: number;
  postGroupId: string | null;
  name: string | null;
  icon: Icon | null;
  visibility: Visibility | null;
  customFields: Record<string, unknown>;
  isDeliveryTypeNotification: boolean;
  mobileNotifyUsers: string[];
  createdBy: string;
  createdAt: string;
  updatedAt: string;
  /** Why the network did not take it. */
  failure?: string;
  insights: Record<string, number | null> | null;
};

export type PostGroup = {
  id: string;
  spaceId: string;
  name: string | null;
  icon: Icon | null;
  content: Content;
  approval: Approval;
  customFields: Record<string, unknown>;
  visibility: Visibility | null;
  isDeleted: boolean;
  updatedAt: string;
};

export type Workflow = {
  id: string;
  organizationId: string;
  spaceId: string;
  name: string;
  isActive: boolean;
  steps: { id: string; name: string; approvers: string[] }[];
};

export type RejectionReason = { id: string; spaceId: string; text: string };

export type Category = {
  id: string;
  spaceId: string;
  name: string;
  color: string;
  timezone: string;
  isActive: boolean;
  /** Days of the week, 1 for Monday, with an hour. */
  times: { day: number; hour: number; minute: number }[];
};

export type Section = {
  id: string;
  type: string;
  name: string;
  icon: Icon;
  weight: number;
  parent: { entityType: 'project'; id: string };
  engageInbox?: { engageInboxId: string | null };
  assets?: { folderId: string | null; view: 'folders' | 'assets' };
};

export type Project = {
  id: string;
  spaceId: string;
  name: string;
  icon: Icon;
  dataSources: string[];
  sections: Section[];
};

export type AssetFolder = {
  id: string;
  spaceId: string;
  name: string;
  icon: Icon;
  parent: string | null;
  weight: number;
};

export type Asset = {
  id: string;
  spaceId: string;
  type: string;
  title: string;
  text: string;
  mediaId: string | null;
  folderId: string | null;
  visibility: Visibility;
  isArchived: boolean;
  tags: string[];
  createdAt: string;
  createdBy: string;
  fileSize: number;
  usageCount: number;
};
