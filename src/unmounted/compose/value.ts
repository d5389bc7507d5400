import { TWITTER_THREADS_INITIAL_VALUE } from '@/shared/compose/initialValues';
import type { PostSchedulerType } from '@/shared/constants/PublishPostConstants';
import type { LinkSettingsItem, PinterestExtras, TwitterThreadItem } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { LinkTrackingContextValue, PostNetworkOptions } from '@/shared/records/networkOptions';
import type { PageIcon } from '@/shared/records/pageIcon';
import type {
  ComposeApprovalValue,
  LinkSettings,
  PostStoryItemOf,
  Visibility,
} from '@/shared/records/publishPost';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { snapshotOf } from '@/shared/utils/snapshotOf';

// One post that is composed for many channels at once. Nothing here keeps a state or calls the service, no operation
// changes what it is given, and one that has nothing to change gives back the very value that it got.

/** Further fields of a content are kept, compared and sent like these. */
export type ComposeV2Content = PostNetworkOptions & {
  text: string;
  mediaIds: string[];
  link?: string | null;
  /** The link's preview as a stored group of posts holds it. */
  linkSettings?: LinkSettings;
  linkSettingsExtras?: LinkSettingsItem[];
  linkTrackingContext?: LinkTrackingContextValue;
  /** The first comment. */
  fComment?: { text?: string } | null;
  title?: string | null;
  videoDescription?: string | null;
  defaultSubtitleId?: string | null;
  /** What all channels share of their pins, and the board of each. */
  pinterestExtras?: PinterestExtras;
};

export interface ComposeV2Scheduler {
  type: PostSchedulerType;
  /** The first is when the post goes out; at each further one it goes out again. */
  publishingDates?: string[];
  category?: string | null;
}

export interface ComposeV2MobileReminder {
  /** Members are reminded to publish by hand. */
  isDeliveryTypeNotification: boolean;
  /** Nobody named: every member who may publish there. */
  mobileNotifyUsers: string[];
}

export interface ComposeV2Channel {
  profileId: string;
  /** null: the channel takes the content for all. */
  content: ComposeV2Content | null;
  scheduler: ComposeV2Scheduler;
  mobileReminder?: ComposeV2MobileReminder;
}

export interface ComposeV2Metadata {
  name?: string | null;
  icon?: PageIcon | null;
  customFields?: Record<string, unknown> | null;
  tags?: string[] | null;
  watchers?: string[] | null;
  visibility?: Visibility | null;
  approval?: ComposeApprovalValue | null;
}

export interface ComposeV2StoryValue {
  stories: PostStoryItemOf<MediaEntity>[];
}

export interface ComposeV2StoriesValue {
  global: ComposeV2StoryValue;
  /** By channel. */
  overrides: Record<string, ComposeV2StoryValue>;
}

export type ComposeV2ThreadValue = TwitterThreadItem[];

export interface ComposeV2FormValue {
  globalContent: ComposeV2Content;
  /** In the order in which they were chosen, each once. */
  channels: ComposeV2Channel[];
  metadata: ComposeV2Metadata;
  /** Only in the format "stories". */
  stories?: ComposeV2StoriesValue;
  /** Only in the format "twitterThreads". */
  twitterThread?: ComposeV2ThreadValue;
}

export const COMPOSE_V2_FORMATS = ['post', 'stories', 'twitterThreads'] as const;
export type ComposeV2Format = (typeof COMPOSE_V2_FORMATS)[number];

/** The network of each channel, by its id. The value itself knows none. */
export type ProfileNetworks = Readonly<Record<string, string | null | undefined>>;

export type ComposeV2WriteResult<Payload extends object> =
  ({ ok: true } & Payload) | { ok: false; reason: string };

export const createEmptyComposeV2Content = (): ComposeV2Content => ({ text: '', mediaIds: [] });

export const createEmptyComposeV2FormValue = (): ComposeV2FormValue => ({
  channels: [],
  globalContent: createEmptyComposeV2Content(),
  metadata: {},
});

export const createEmptyComposeV2StoryValue = (): ComposeV2StoryValue => ({ stories: [] });

export const createEmptyComposeV2StoriesValue = (): ComposeV2StoriesValue => ({
  global: createEmptyComposeV2StoryValue(),
  overrides: {},
});

export const createEmptyComposeV2ThreadValue = (): ComposeV2ThreadValue => [
  snapshotOf(TWITTER_THREADS_INITIAL_VALUE),
];

export const createUnscheduled = (): ComposeV2Scheduler => ({
  type: 'NONE',
  publishingDates: [],
  category: null,
});

export const createSendNow = (): ComposeV2Scheduler => ({ type: 'NOW', publishingDates: [], category: null });

export const findChannel = ({ channels }: ComposeV2FormValue, profileId: string | null | undefined) =>
  channels.find((channel) => channel.profileId === profileId);

/** Ids of the channels that take the content for all. */
export const inheritingIds = ({ channels }: ComposeV2FormValue) =>
  channels.filter(({ content }) => !content).map(({ profileId }) => profileId);

/** The same value when nothing in it is changed. */
export const withComposeV2Changes = (
  value: ComposeV2FormValue,
  changes: Partial<ComposeV2FormValue>,
): ComposeV2FormValue => {
  const next = { ...value, ...changes };
  return isDeepEqual(next, value) ? value : snapshotOf(next);
};

/** Drops what another format held. */
export const withComposeV2Format = (
  value: ComposeV2FormValue,
  format: ComposeV2Format,
): ComposeV2FormValue => {
  const { stories, twitterThread, ...common } = value;
  if (format === 'stories') {
    if (stories && !twitterThread) return value;
    return snapshotOf({ ...common, stories: stories ?? createEmptyComposeV2StoriesValue() });
  }
  if (format === 'twitterThreads') {
    if (twitterThread && !stories) return value;
    return snapshotOf({ ...common, twitterThread: twitterThread ?? createEmptyComposeV2ThreadValue() });
  }
  return stories || twitterThread ? snapshotOf(common) : value;
};

export const getComposeV2StorySequence = (
  { stories }: ComposeV2FormValue,
  profileId: string,
): ComposeV2StoryValue => {
  if (!stories) return createEmptyComposeV2StoryValue();
  return Object.hasOwn(stories.overrides, profileId) ? stories.overrides[profileId]! : stories.global;
};
