import type { PostApprovalType, PostSchedulerType, PostState } from '../constants/PublishPostConstants';
import type { Attachment } from './attachment';
import type { ConversationParticipant } from './conversation';
import type { MediaEntity } from './media';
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
  category?: Category;
  publishingDates?: string[];
  /** The planned time of a stored post. */
  deliveryAt?: string;
};

export type PostScheduler = PostSchedulerOf<string>;
export type StoredPostScheduler = PostSchedulerOf<{ id: string; name?: string }>;

export type PostApproval = {
  type: PostApprovalType;
  users?: unknown[];
  /** Those who have still to decide. */
  approvers?: unknown[];
  suppressNotification?: boolean;
  workflow?: { id: string; name?: string; steps?: unknown[]; currentStep?: unknown };
};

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

/** The preview of a post's link. Further fields travel along. */
export type LinkSettings = {
  title?: string;
  description?: string;
  medias?: { id: string }[];
  canCustomize?: boolean;
  source?: string;
  mediaUrl?: string;
};

/** The options of one network, as composed. */
export type PostNetworkOptions = Record<string, unknown>;

/** `Media` is the record in an answer, its id in a request. */
export type PostContentOf<Media> = {
  text?: string;
  formattedText?: string;
  processedText?: string;
  previewText?: string;
  textEntities?: unknown[];
  medias?: Media[];
  attachments?: Attachment[];
  type?: string;
  link?: string | null;
  links?: { targetedUrl?: string }[];
  linkSettings?: LinkSettings;
  linkTrackingContext?: unknown;
  /** The first comment. */
  fComment?: { text?: string };
  title?: string;
  videoDescription?: string;
  defaultSubtitleId?: string;
  facebookOptions?: PostNetworkOptions;
  instagramOptions?: PostNetworkOptions;
  linkedInOptions?: PostNetworkOptions;
  twitterOptions?: PostNetworkOptions;
  pinterestOptions?: PostNetworkOptions;
  gmbOptions?: PostNetworkOptions;
  youTubeOptions?: PostNetworkOptions;
  tikTokOptions?: PostNetworkOptions;
  threadsOptions?: PostNetworkOptions;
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

/** A network post or message to which a new post refers. */
export type AttachedPost = {
  network?: string;
  text?: string;
  attachments?: Attachment[];
  user?: Partial<ConversationParticipant> & { username?: string };
  createdAt?: string;
  medias?: { type?: string; mediaUrl?: string }[];
  permalink?: string;
};

/** A post on its way to one channel; a thread is one body. */
export type ComposePostBody = {
  channelId: string;
  type: 'post' | 'twitterThreads';
  content?: PostContentOf<string>;
  twitterThreads?: { posts: { content: PostContentOf<string> & { entities?: object } }[] };
  scheduler?: PostScheduler;
  approval?: {
    type: PostApprovalType;
    users?: string[];
    workflow?: string;
    suppressNotification?: boolean;
  };
  isDraft?: boolean;
  name?: string;
  tags?: string[];
  visibility?: Visibility;
  watchers?: string[];
  customFields?: Record<string, unknown>;
  icon?: PageIcon | null;
  isDeliveryTypeNotification?: boolean;
  mobileNotifyUsers?: string[];
};
