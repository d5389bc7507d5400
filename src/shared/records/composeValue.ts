import type { PostSchedulerType } from '../constants/PublishPostConstants';
import type {
  FacebookExtras,
  GmbExtras,
  InstagramExtras,
  LinkedInExtras,
  LinkTrackingContextValue,
  PinterestOptions,
  TikTokExtras,
  TwitterExtras,
  YouTubeExtras,
} from './networkOptions';
import type { PageIcon } from './pageIcon';
import type {
  ComposeApprovalValue,
  LinkSettings,
  PostScheduler,
  PostTextEntity,
  Visibility,
} from './publishPost';

/** The preview of one channel's link: what it shows now, and what it would show without the member's edits. */
export type LinkSettingsItem = {
  socialProfileId: string;
  linkSettings: LinkSettings | null;
  baseline: LinkSettings | null;
};

/** The text, media and link of a post: for all networks, for one of them, or for one part of a thread. */
export type ComposeFormValue = {
  text?: string;
  /** Only what a stored post is read into has it. */
  formattedText?: string;
  textEntities?: PostTextEntity[];
  /** Ids. */
  medias?: string[];
  link?: string | null;
  linkSettingsExtras?: LinkSettingsItem[];
  linkTrackingContext?: LinkTrackingContextValue;
  title?: string | null;
  /** The first comment. */
  fComment?: { text?: string } & LinkTrackingContextValue;
  videoDescription?: string | null;
  defaultSubtitleId?: string | null;
};

export type TwitterThreadItem = { composeBase: ComposeFormValue; twitterExtras?: TwitterExtras };

export type PinterestExtras = Omit<PinterestOptions, 'board'> & {
  /** One board for each chosen channel. */
  profileBoards?: { socialProfileId: string; board?: PinterestOptions['board'] }[];
};

/** One record for each network that has such an option; null for none. */
export type LocationExtrasMap = {
  [Network in 'facebook' | 'instagram' | 'threads' | 'tiktok']?: FacebookExtras['location'];
};
export type BoostingExtrasMap = { [Network in 'facebook' | 'instagram']?: FacebookExtras['boosting'] };
export type TargetingExtrasMap = { [Network in 'facebook' | 'linkedin']?: FacebookExtras['targeting'] };
export type SponsorExtrasMap = { facebook?: FacebookExtras['sponsor'] };

export type SchedulerExtras = { scheduler: PostScheduler };

/** What is common to a post and to stories while they are composed. */
export type ComposeBaseValue = {
  /** Ids of the chosen channels, in the order in which they were chosen. */
  socialProfiles: string[];
  approval: ComposeApprovalValue;
  draft: boolean;
  /** The title for the team. */
  name: string | null;
  customFields: Record<string, unknown> | null;
  schedulerExtras: SchedulerExtras;
  tags: string[];
  /** Ids of users and groups. */
  watchers: string[];
  /** Null: everyone. */
  visibility: Visibility | null;
  icon: PageIcon | null;
};

/** Everything that a member composes for one submission; also what is kept as a draft, as JSON. */
export type ComposePageValueV1 = ComposeBaseValue & {
  type: 'post' | 'twitterThreads';
  composeFormGlobal: ComposeFormValue;
  composeFormSn: Record<string, ComposeFormValue>;
  twitterThreads: TwitterThreadItem[];
  facebookExtras?: FacebookExtras;
  instagramExtras?: InstagramExtras;
  linkedInExtras?: LinkedInExtras;
  twitterExtras?: TwitterExtras;
  pinterestExtras?: PinterestExtras;
  gmbExtras?: GmbExtras;
  youTubeExtras?: YouTubeExtras;
  tikTokExtras?: TikTokExtras;
  locationExtras?: LocationExtrasMap;
  boostingExtras?: BoostingExtrasMap;
  targetingExtras?: TargetingExtrasMap;
  sponsorExtras?: SponsorExtrasMap;
};

/** The scheduler as its editing block shows it, its times as a clock in the chosen zone tells them. */
export type ComposeSchedulerInner = {
  type: PostSchedulerType;
  scheduled: string;
  /** The id of a publish category. */
  category: string | null;
  additionalTimes: string[];
  scheduledByNetwork: boolean;
  networkSchedules: { network: string; scheduled: string; additionalTimes: string[] }[];
};

/** The defaults that a member may set for new posts. */
export type ComposePreferences = {
  suppressApprovalNotification?: boolean | null;
  facebookDarkPost?: boolean | null;
  facebookContentCategory?: string | null;
  linkedinDisableComments?: boolean | null;
  instagramDisableComments?: boolean | null;
  instagramIsDeliveryTypeNotification?: boolean | null;
  youtubeEmbedding?: boolean | null;
  youtubeIsMadeForKids?: boolean | null;
  youtubeLicense?: string | null;
  youtubeNotifySubscribers?: boolean | null;
  youtubeVideoPrivacyStatus?: string | null;
  youtubeVideoCategory?: string | null;
  tiktokDisableComments?: boolean | null;
  tiktokDisableDuet?: boolean | null;
  tiktokDisableStitch?: boolean | null;
  tiktokAutoAddMusic?: boolean | null;
  tiktokIsDeliveryTypeNotification?: boolean | null;
  tiktokIsAiGenerated?: boolean | null;
  tiktokIsBrandOrganic?: boolean | null;
  tiktokIsBrandedContent?: boolean | null;
  tiktokTtoInviteLink?: string | null;
};
