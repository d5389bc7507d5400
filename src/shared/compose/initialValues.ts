import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import type {
  BoostingExtrasMap,
  ComposeBaseValue,
  ComposeFormValue,
  ComposePageValueV1,
  ComposePreferences,
  ComposeSchedulerInner,
  LocationExtrasMap,
  SchedulerExtras,
  SponsorExtrasMap,
  TargetingExtrasMap,
  TwitterThreadItem,
} from '@/shared/records/composeValue';
import type { ComposeApprovalValue, PostScheduler, PostStoryItemOf } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { pageIconColorRandom } from '@/shared/utils/pageIcon';
import { serviceNow } from '@/shared/utils/serviceClock';
import { createLinkTrackingContext } from './linkExtras';
import { FACEBOOK_EXTRAS_V1_INITIAL_VALUE, getFacebookExtrasInitialValue } from './networks/facebook';
import { GMB_EXTRAS_INITIAL_VALUE } from './networks/gmb';
import {
  getInstagramExtrasInitialValue,
  INSTAGRAM_EXTRAS_INITIAL_VALUE,
  INSTAGRAM_EXTRAS_V1_INITIAL_VALUE,
} from './networks/instagram';
import {
  getLinkedInExtrasInitialValue,
  LINKEDIN_EXTRAS_INITIAL_VALUE,
  LINKEDIN_EXTRAS_V1_INITIAL_VALUE,
} from './networks/linkedIn';
import { PINTEREST_EXTRAS_V1_INITIAL_VALUE } from './networks/pinterest';
import { getTikTokExtrasInitialValue, TIKTOK_EXTRAS_V1_INITIAL_VALUE } from './networks/tikTok';
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from './networks/twitter';
import { getYouTubeExtrasInitialValue, YOUTUBE_EXTRAS_V1_INITIAL_VALUE } from './networks/youTube';

/** Made anew each time, so that an edit of one form never shows in another. */
export const createComposeForm = () =>
  ({
    text: '',
    textEntities: [],
    medias: [],
    link: null,
    linkSettingsExtras: [],
    linkTrackingContext: createLinkTrackingContext(),
    title: null,
  }) satisfies ComposeFormValue;

export const createSnForms = <Form>(createForm: () => Form) =>
  Object.fromEntries(EntityConstants.SOCIAL_NETWORKS.map((network) => [network, createForm()])) as Record<
    SocialNetwork,
    Form
  >;

/** What a form holds of each network where forms still keep the networks' options. */
export const FORM_NETWORK_EXTRAS = {
  facebookExtras: {},
  gmbExtras: GMB_EXTRAS_INITIAL_VALUE,
  instagramExtras: INSTAGRAM_EXTRAS_INITIAL_VALUE,
  linkedInExtras: LINKEDIN_EXTRAS_INITIAL_VALUE,
  pinterestExtras: PINTEREST_EXTRAS_V1_INITIAL_VALUE,
  twitterExtras: TWITTER_EXTRAS_V1_INITIAL_VALUE,
  youTubeExtras: YOUTUBE_EXTRAS_V1_INITIAL_VALUE,
  tikTokExtras: TIKTOK_EXTRAS_V1_INITIAL_VALUE,
};

export const COMPOSE_FORM_INITIAL_VALUE_OUTER_V1: ComposeFormValue = createComposeForm();

export const TWITTER_THREADS_INITIAL_VALUE: TwitterThreadItem = {
  composeBase: createComposeForm(),
  twitterExtras: { ...TWITTER_EXTRAS_V1_INITIAL_VALUE },
};

export const COMPOSE_LOCATION_EXTRAS_INITIAL_VALUE: LocationExtrasMap = {
  facebook: null,
  instagram: null,
  threads: null,
  tiktok: null,
};
export const COMPOSE_BOOSTING_EXTRAS_INITIAL_VALUE: BoostingExtrasMap = { facebook: null, instagram: null };
export const COMPOSE_TARGETING_EXTRAS_INITIAL_VALUE: TargetingExtrasMap = { facebook: null, linkedin: null };
export const COMPOSE_SPONSOR_EXTRAS_INITIAL_VALUE: SponsorExtrasMap = { facebook: null };

const inAnHour = () => dayjs(serviceNow()).add(1, 'hour').startOf('minute').toISOString();

export const COMPOSE_POST_SEND_NOW_SCHEDULER: PostScheduler = { type: 'NOW' };

/** Its time is an hour from the moment at which it is read. */
export const COMPOSE_POST_SCHEDULER: PostScheduler = {
  type: 'SCHEDULED',
  get scheduled() {
    return inAnHour();
  },
};

export const COMPOSE_SCHEDULER_EXTRAS_OUTER_VALUE: SchedulerExtras = {
  scheduler: COMPOSE_POST_SEND_NOW_SCHEDULER,
};

/** Its time is an hour from the moment at which it is read. */
export const COMPOSE_SCHEDULER_EXTRAS_INNER: ComposeSchedulerInner = {
  type: 'NOW',
  get scheduled() {
    return inAnHour();
  },
  category: null,
  additionalTimes: [],
  scheduledByNetwork: false,
  networkSchedules: [],
};

export const COMPOSE_POST_APPROVAL_INITIAL_VALUE: ComposeApprovalValue = { type: 'NONE' };

/** The latest time for which a post can be planned. */
export const MAX_SCHEDULE_DATE = dayjs().add(1, 'year').toDate();

export enum ComposeCtaMode {
  schedule = 'schedule',
  draft = 'draft',
  approval = 'approval',
  sendNow = 'sendNow',
}

export const createComposeBase = (): ComposeBaseValue => ({
  socialProfiles: [],
  approval: { ...COMPOSE_POST_APPROVAL_INITIAL_VALUE },
  draft: false,
  name: null,
  customFields: null,
  schedulerExtras: { scheduler: { ...COMPOSE_POST_SEND_NOW_SCHEDULER } },
  tags: [],
  watchers: [],
  visibility: null,
  icon: pageIconColorRandom(),
});

/** What the composer opens with. The colour of its icon is drawn once. */
export const COMPOSE_V1_INITIAL_VALUE: ComposePageValueV1 = {
  ...createComposeBase(),
  type: 'post',
  composeFormGlobal: createComposeForm(),
  composeFormSn: createSnForms(createComposeForm),
  twitterThreads: [TWITTER_THREADS_INITIAL_VALUE],
  youTubeExtras: YOUTUBE_EXTRAS_V1_INITIAL_VALUE,
  tikTokExtras: TIKTOK_EXTRAS_V1_INITIAL_VALUE,
  pinterestExtras: PINTEREST_EXTRAS_V1_INITIAL_VALUE,
  gmbExtras: GMB_EXTRAS_INITIAL_VALUE,
  facebookExtras: FACEBOOK_EXTRAS_V1_INITIAL_VALUE,
  twitterExtras: TWITTER_EXTRAS_V1_INITIAL_VALUE,
  instagramExtras: INSTAGRAM_EXTRAS_V1_INITIAL_VALUE,
  linkedInExtras: LINKEDIN_EXTRAS_V1_INITIAL_VALUE,
  locationExtras: COMPOSE_LOCATION_EXTRAS_INITIAL_VALUE,
  boostingExtras: COMPOSE_BOOSTING_EXTRAS_INITIAL_VALUE,
  targetingExtras: COMPOSE_TARGETING_EXTRAS_INITIAL_VALUE,
  sponsorExtras: COMPOSE_SPONSOR_EXTRAS_INITIAL_VALUE,
};

export const getComposeV1InitialValue = (preferences: ComposePreferences): ComposePageValueV1 => ({
  ...COMPOSE_V1_INITIAL_VALUE,
  facebookExtras: getFacebookExtrasInitialValue(preferences),
  linkedInExtras: getLinkedInExtrasInitialValue(preferences),
  youTubeExtras: getYouTubeExtrasInitialValue(preferences),
  tikTokExtras: getTikTokExtrasInitialValue(preferences),
  instagramExtras: getInstagramExtrasInitialValue(preferences),
});

/** Frames that vanish after a day. */
export type ComposeStoriesPageValueV1 = ComposeBaseValue & {
  isDeliveryTypeNotification: boolean;
  mobileNotifyUsers: string[];
  stories: { stories: PostStoryItemOf<string>[] };
};

export const COMPOSE_STORIES_INITIAL_VALUE: ComposeStoriesPageValueV1 = {
  ...createComposeBase(),
  isDeliveryTypeNotification: false,
  mobileNotifyUsers: [],
  stories: { stories: [] },
};
