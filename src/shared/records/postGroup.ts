import type { MediaEntity } from './media';
import type { PageIcon } from './pageIcon';
import type { PostContentOf, PostState, PublishPost, StoredPostScheduler, Visibility } from './publishPost';
import type { Tagging } from './tag';

type PostGroupChannelCustomizationOf<Media> = {
  channelId: string;
  /** Null when the channel takes the content of the group. */
  content?: PostContentOf<Media> | null;
  scheduler?: StoredPostScheduler;
  /** The posts that the channel produced. */
  posts?: { postId: string; scheduled: string | null }[];
};

export type PostGroupChannelCustomization = PostGroupChannelCustomizationOf<MediaEntity>;

/** One submission that becomes one post for each channel. Further fields are kept as the server sends them. */
type PostGroupOf<Media> = {
  id: string;
  organizationId?: string;
  spaceId?: string;
  state?: PostState;
  isDraft?: boolean;
  isDeleted?: boolean;
  /** Also tells one version of the group from the next. */
  updatedAt?: string;
  canEdit?: boolean;
  canPartialEdit?: boolean;
  canApprove?: boolean;
  canRecall?: boolean;
  canDelete?: boolean;
  approval?: { type: 'NONE' | 'WORKFLOW'; workflow?: { id: string }; suppressNotification?: boolean };
  content?: PostContentOf<Media> | null;
  channelCustomizations?: PostGroupChannelCustomizationOf<Media>[];
  channelIds?: string[];
  totalPosts?: number;
  /** Values by custom field id; the server may send an empty list in place of an empty record. */
  customFields?: Record<string, unknown> | unknown[];
  name?: string;
  icon?: PageIcon;
  taggings?: Tagging[];
  visibility?: Visibility;
};

export type PostGroup = PostGroupOf<MediaEntity>;

/** As the store keeps a group: with ids in place of its media. */
export type StoredPostGroup = PostGroupOf<string> & {
  channelCustomizations: PostGroupChannelCustomizationOf<string>[];
};

/** A group with all its posts, as the service last gave them. */
export type PostGroupSnapshot = { postGroup: StoredPostGroup; posts: PublishPost[] };
