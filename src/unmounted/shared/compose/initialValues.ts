import {
  COMPOSE_POST_SEND_NOW_SCHEDULER,
  COMPOSE_V1_INITIAL_VALUE,
  createComposeBase,
  createComposeForm,
} from '@/shared/compose/initialValues';
import { getFacebookExtrasInitialValue } from '@/shared/compose/networks/facebook';
import { getInstagramExtrasInitialValue } from '@/shared/compose/networks/instagram';
import { getLinkedInExtrasInitialValue } from '@/shared/compose/networks/linkedIn';
import { getTikTokExtrasInitialValue } from '@/shared/compose/networks/tikTok';
import { getYouTubeExtrasInitialValue } from '@/shared/compose/networks/youTube';
import type {
  ComposeBaseValue,
  ComposeFormValue,
  ComposePageValueV1,
  ComposePreferences,
  SchedulerExtras,
} from '@/shared/records/composeValue';
import type { PostStoryItemOf } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';

export const COMPOSE_FORM_INITIAL_VALUE_OUTER_V1: ComposeFormValue = createComposeForm();

export const COMPOSE_SCHEDULER_EXTRAS_OUTER_VALUE: SchedulerExtras = {
  scheduler: COMPOSE_POST_SEND_NOW_SCHEDULER,
};

/** The latest time for which a post can be planned. */
export const MAX_SCHEDULE_DATE = dayjs().add(1, 'year').toDate();

export enum ComposeCtaMode {
  schedule = 'schedule',
  draft = 'draft',
  approval = 'approval',
  sendNow = 'sendNow',
}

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
