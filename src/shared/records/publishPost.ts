import type { PostApprovalType, PostSchedulerType, PostState } from '../constants/PublishPostConstants';
import type { Attachment } from './attachment';
import type { MediaEntity } from './media';
import type { LinkTrackingContextValue, PostNetworkOptions } from './networkOptions';
import type { PageIcon } from './pageIcon';
import type { SocialProfile } from './profile';
import type { Tagging } from './tag';
import type { Visibility } from './visibility';

export type { PostState, Visibility };

/** When a post goes out. Times are ISO 8601. `Category` is the record in an answer, its id in a request. */
type PostSchedulerOf<Category> = {
  type: PostSchedulerType;
  scheduled?: string | null;
  additionalTimes?: string[];
  scheduledByNetwork?: boolean;
  networkSchedules?: { network: string; scheduled: string; additionalTimes?: string[] }[];
  category?: Category | null;
  publishingDates?: string[];
  /** The planned time of a stored post. */
  deliveryAt?: string;
};

export type PostScheduler = PostSchedulerOf<string>;
export type StoredPostScheduler = PostSchedulerOf<{ id: string; name?: string }>;

export type PostApprover = { id: string; name?: string; picture?: string | null };

export type ApprovalWorkflowStep = {
  id: string;
  /** The first is 0. */
  stepNumber: number;
  name?: string;
};

/** The step that the post waits at. */
export type CurrentApprovalStep = Partial<Omit<ApprovalWorkflowStep, 'id'>> & {
  counts?: { pending?: number; total?: number } | null;
  approvedBy?: PostApprover[];
};

export type PostApproval = {
  type: PostApprovalType;
  /** Ids of users and groups. */
  users?: string[];
  /** Those who have still to decide. */
  approvers?: PostApprover[];
  suppressNotification?: boolean;
  workflow?: {
    id: string;
    name?: string;
    stepsCount?: number;
    steps?: ApprovalWorkflowStep[];
    currentStep?: CurrentApprovalStep | null;
  };
};

/** Who must approve a post before it goes out, as it is composed and sent. */
export type ComposeApprovalValue =
  | { type: 'NONE' }
  | { type: 'USERS'; users: string[]; suppressNotification: boolean }
  | { type: 'WORKFLOW'; workflow: string; suppressNotification: boolean };

/** What the signed-in member may do with a post. */
export type PostPermission = {
  canApprove?: boolean;
  canEdit?: boolean;
  canDelete?: boolean;
  canRecall?: boolean;
  canSendNow?: boolean;
  /** Absent: `canApprove` counts. */
  canSuggest?: boolean;
};

/** A page, organization or person that is tagged in the text of one network. */
export type PostTextEntity = { network: string; id: string; name: string; link?: string | null };

/** The preview of a post's link. Further fields travel along. */
export type LinkSettings = {
  title?: string | null;
  description?: string | null;
  medias?: { id: string; thumbnailUrl?: string | null }[];
  canCustomize?: boolean;
  source?: string;
  mediaUrl?: string;
};

/** `Media` is the record in an answer, its id in a request. */
export type PostContentOf<Media> = PostNetworkOptions & {
  text?: string;
  formattedText?: string;
  processedText?: string;
  previewText?: string;
  textEntities?: PostTextEntity[];
  medias?: Media[];
  attachments?: Attachment[];
  type?: string;
  link?: string | null;
  links?: { targetedUrl?: string }[];
  linkSettings?: LinkSettings;
  linkTrackingContext?: LinkTrackingContextValue;
  /** The first comment. */
  fComment?: { text?: string; processedText?: string; previewText?: string };
  title?: string | null;
  videoDescription?: string | null;
  defaultSubtitleId?: string | null;
  /** How a stored post names its default subtitles. */
  defaultSubtitleMediaId?: string | null;
};

/** One frame of a stories post. */
export type PostStoryItemOf<Media> = { media: Media | null; text?: string; link?: string };
export type PostStoryItem = PostStoryItemOf<MediaEntity>;

/** One post on one channel. Further fields are kept as the server sends them. */
export type PublishPostOf<Media> = {
  id: string;
  spaceId?: string;
  type: 'post' | 'stories' | 'twitterThreads';
  channel?: SocialProfile;
  content?: PostContentOf<Media>;
  stories?: { stories: PostStoryItemOf<Media>[] };
  twitterThreads?: { posts: { content: PostContentOf<Media> }[] };
  state?: PostState;
  isDraft?: boolean;
  isDeleted?: boolean;
  scheduleTimeHasPassed?: boolean;
  scheduler?: StoredPostScheduler;
  publishedAt?: string | null;
  createdAt?: string;
  /** Also tells one version of the post from the next. */
  updatedAt?: string;
  approval?: PostApproval;
  permission?: PostPermission;
  postGroupId?: string | null;
  /** The title for the team. */
  name?: string;
  icon?: PageIcon | null;
  tags?: string[];
  taggings?: Tagging[];
  /** Ids of users and groups. */
  watchers?: string[];
  visibility?: Visibility;
  /** Values by custom field id. */
  customFields?: Record<string, unknown>;
  /** Counts by metric. */
  insights?: Record<string, number | null> | null;
  permalink?: string;
  /** The post's id on the network. */
  externalId?: string;
  /** The published message, once the network has it. */
  messageId?: string | null;
  /** What happened on the way to the network. */
  logs?: { type: string; text?: string }[];
  warnings?: unknown[];
  actor?: { name?: string };
  suggestions?: PostSuggestion[];
  isDeliveryTypeNotification?: boolean;
  mobileNotifyUsers?: string[];
};

export type PublishPost = PublishPostOf<MediaEntity>;

/** As the store keeps a post: with ids in place of its media. */
export type StoredPublishPost = PublishPostOf<string>;

/** An approver's edit of a post. */
export type PostSuggestion = { id: string; status?: string };

/** A post on its way to one channel; a thread is one body. */
export type ComposePostBody = {
  channelId: string;
  type: 'post' | 'twitterThreads';
  content?: PostContentOf<string>;
  twitterThreads?: { posts: { content: PostContentOf<string> & { entities?: object } }[] };
  scheduler?: PostScheduler;
  approval?: ComposeApprovalValue;
  isDraft?: boolean;
  name?: string | null;
  tags?: string[];
  visibility?: Visibility | null;
  watchers?: string[];
  customFields?: Record<string, unknown> | null;
  icon?: PageIcon | null;
  isDeliveryTypeNotification?: boolean;
  mobileNotifyUsers?: string[];
};
