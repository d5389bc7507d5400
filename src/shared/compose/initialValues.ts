import { EntityConstants, type SocialNetwork } from '@/shared/constants/EntityConstants';
import type {
  BoostingExtrasMap,
  ComposeBaseValue,
  ComposeFormValue,
  ComposePageValueV1,
  ComposeSchedulerInner,
  LocationExtrasMap,
  SponsorExtrasMap,
  TargetingExtrasMap,
  TwitterThreadItem,
} from '@/shared/records/composeValue';
import type { ComposeApprovalValue, PostScheduler } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { pageIconColorRandom } from '@/shared/utils/pageIcon';
import { serviceNow } from '@/shared/utils/serviceClock';
import { createLinkTrackingContext } from './linkExtras';
import { FACEBOOK_EXTRAS_V1_INITIAL_VALUE } from './networks/facebook';
import { GMB_EXTRAS_INITIAL_VALUE } from './networks/gmb';
import { INSTAGRAM_EXTRAS_INITIAL_VALUE, INSTAGRAM_EXTRAS_V1_INITIAL_VALUE } from './networks/instagram';
import { LINKEDIN_EXTRAS_INITIAL_VALUE, LINKEDIN_EXTRAS_V1_INITIAL_VALUE } from './networks/linkedIn';
import { PINTEREST_EXTRAS_V1_INITIAL_VALUE } from './networks/pinterest';
import { TIKTOK_EXTRAS_V1_INITIAL_VALUE } from './networks/tikTok';
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from './networks/twitter';
import { YOUTUBE_EXTRAS_V1_INITIAL_VALUE } from './networks/youTube';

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
