import { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
import type { Asset } from '@/shared/records/asset';
import type { AttachedPost } from '@/shared/records/attachedPost';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import type { ComposeFormValue, ComposePageValueV1, SchedulerExtras } from '@/shared/records/composeValue';
import type { MediaEntity } from '@/shared/records/media';
import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishFeedItem } from '@/shared/records/publishFeedItem';
import type { PublishPost } from '@/shared/records/publishPost';
import { type ConfigType, dayjs } from '@/shared/utils/dayjs';
import { definedFields } from '@/shared/utils/presentFields';
import { serviceNow } from '@/shared/utils/serviceClock';
import { migratePageValueV1ToV2 } from './draftMedias';
import { createComposeForm } from './initialValues';
import { FACEBOOK_EXTRAS_V1_INITIAL_VALUE } from './networks/facebook';
import { LINKEDIN_EXTRAS_V1_INITIAL_VALUE } from './networks/linkedIn';
import { TWITTER_EXTRAS_V1_INITIAL_VALUE } from './networks/twitter';
import { inOneDay } from './scheduler';
import { toComposeValue } from './storedPosts';

/** A post or message that the new post refers to, and the channel that will do so. */
export type AttachedPostValue = {
  post: AttachedPost;
  network?: string;
  channelId?: string;
  /** The field of the X options that takes the post. */
  tweetType?: string;
};

/** A draft of before, when media were kept whole. */
type StoredComposeValue = ComposePageValueV1 | null | undefined;

/** What the composer was opened with, once everything is fetched. */
export type ComposeInitializerValue =
  | { mode: 'postGroupId' | 'duplicatePostGroup'; value: { postGroup: PostGroup; posts: PublishPost[] } }
  | { mode: 'assetId'; value: Asset[] }
  | { mode: 'postId' | 'duplicatePost'; value: PublishPost }
  | { mode: 'feedId'; value: PublishFeedItem }
  | { mode: 'calendarEventId'; value: CalendarEvent }
  | { mode: 'time'; value: { time: ConfigType; board?: string[] } }
  | { mode: 'twitterThreads'; value: { time?: ConfigType; twitterThreads?: boolean; board?: string[] } }
  | { mode: 'board'; value: { datasources?: string[] } }
  | { mode: 'tweetLink' | 'repostMessage' | 'repostPost'; value: AttachedPostValue | null | undefined }
  | {
      mode: 'messageId';
      value: { text: string; attachments?: unknown[]; channelId?: string; photoCredit?: string };
    }
  | {
      mode: 'composeValueV1' | 'composeValueV2' | 'twitterThreadsValueV1' | 'twitterThreadsValueV2';
      value: StoredComposeValue;
    };

/** The fields that the mode sets, and the media that the store must learn so that their ids lead somewhere. */
export type ComposeInitialForm = Partial<ComposePageValueV1> & { mediasToNormalize?: MediaEntity[] };

const earliestTime = () => dayjs(serviceNow()).add(PublishPostConstants.MINIMUM_SCHEDULE_BUFFER, 'minute');

const plannedFor = (time: ConfigType): SchedulerExtras => ({
  scheduler: { type: 'SCHEDULED', scheduled: dayjs(time).toISOString() },
});

/** The channel of a new post; none when the member has no channel of its network. */
const chosen = (channelId: string | undefined) => (channelId ? [channelId] : []);

const fromAssets = (assets: readonly Asset[], globalForm: ComposeFormValue): ComposeInitialForm => {
  const medias = assets.flatMap(({ media }) => media ?? []);
  const only = assets.length === 1 ? assets[0] : undefined;
  const texts = assets.flatMap(({ type, text }) => (type === 'status' && text) || []);
  const composeFormGlobal = {
    ...globalForm,
    text: texts.join('\n\n') || only?.text || '',
    medias: medias.map(({ id }) => id),
  };
  if (only?.media?.isVideo || only?.media?.isDocument) composeFormGlobal.title = only.title;
  if (only?.media?.isVideo) composeFormGlobal.videoDescription = only.text;
  return {
    composeFormGlobal,
    tags: [...new Set(assets.flatMap(({ tags }) => tags ?? []).filter(Boolean))],
    mediasToNormalize: medias,
  };
};

const fromCalendarEvent = (event: CalendarEvent, globalForm: ComposeFormValue): ComposeInitialForm => {
  const earliest = earliestTime();
  // A date alone is read as midnight of the device's zone.
  const start = dayjs(event.start?.dateTime ?? event.start?.date ?? null);
  const scheduled = start.isValid() && start.isAfter(earliest) ? start : earliest.add(1, 'day');
  return definedFields({
    composeFormGlobal: {
      ...globalForm,
      text: event.description ?? '',
      medias: (event.medias ?? []).map(({ id }) => id),
    },
    name: event.name,
    schedulerExtras: plannedFor(scheduled),
    tags: event.tags,
    mediasToNormalize: event.medias ?? [],
  });
};

const fromFeedItem = (
  { link, title, author, description }: PublishFeedItem,
  globalForm: ComposeFormValue,
): ComposeInitialForm => {
  const heading = [title, author].filter(Boolean).join(' - ');
  const text = [heading, description].filter(Boolean).join('\n\n');
  return { composeFormGlobal: { ...globalForm, link, text } };
};

const fromAttachedPost = ({ post, network, channelId, tweetType }: AttachedPostValue): ComposeInitialForm => {
  const socialProfiles = chosen(channelId);
  switch (network) {
    case 'facebook':
      return { socialProfiles, facebookExtras: { ...FACEBOOK_EXTRAS_V1_INITIAL_VALUE, repost: post } };
    case 'linkedin':
      return { socialProfiles, linkedInExtras: { ...LINKEDIN_EXTRAS_V1_INITIAL_VALUE, repost: post } };
    case 'twitter':
      return {
        socialProfiles,
        twitterExtras: { ...TWITTER_EXTRAS_V1_INITIAL_VALUE, ...(tweetType && { [tweetType]: post }) },
      };
    default:
      return {};
  }
};

/** A draft whose time has come meanwhile is planned anew, so that it does not go out by surprise. */
const withFutureTime = (extras: SchedulerExtras | undefined): SchedulerExtras => {
  if (!extras?.scheduler) return { scheduler: { type: 'NOW' } };
  const { scheduler } = extras;
  const isPast = scheduler.type === 'SCHEDULED' && dayjs(scheduler.scheduled).isBefore(earliestTime());
  return isPast ? { ...extras, scheduler: { ...scheduler, scheduled: inOneDay() } } : extras;
};

const fromDraft = (
  draft: StoredComposeValue,
  type: ComposePageValueV1['type'],
  migrate: typeof migratePageValueV1ToV2,
): ComposeInitialForm => {
  if (!draft) return { type };
  const { value, mediasToNormalize } = migrate(draft);
  return {
    ...value,
    type: value.type ?? type,
    schedulerExtras: withFutureTime(value.schedulerExtras),
    mediasToNormalize,
  };
};

const withWholeParts: typeof migratePageValueV1ToV2 = (stored) => ({
  value: {
    ...stored,
    ...(stored.twitterThreads && {
      twitterThreads: stored.twitterThreads.map((part) => ({
        ...part,
        composeBase: part.composeBase ?? createComposeForm(),
      })),
    }),
  },
  mediasToNormalize: [],
});

/** What the composer shows first. The current forms fill what the mode leaves open. */
export const composeExtractInitializeFormValue = (
  initializer: ComposeInitializerValue,
  globalForm: ComposeFormValue,
  snForms: ComposePageValueV1['composeFormSn'],
): ComposeInitialForm | undefined => {
  switch (initializer.mode) {
    case 'postGroupId':
    case 'duplicatePostGroup':
      throw new Error('Post Group initialization requires the Compose V2 container.');
    case 'assetId':
      return fromAssets(initializer.value, globalForm);
    case 'calendarEventId':
      return fromCalendarEvent(initializer.value, globalForm);
    case 'postId':
    case 'duplicatePost':
      return toComposeValue(initializer.value, initializer.mode === 'duplicatePost', globalForm, snForms);
    case 'twitterThreads': {
      const { time, twitterThreads, board } = initializer.value;
      return {
        schedulerExtras: plannedFor(time ?? inOneDay()),
        type: twitterThreads ? 'twitterThreads' : 'post',
        socialProfiles: board ?? [],
      };
    }
    case 'composeValueV1':
      return fromDraft(initializer.value, 'post', migratePageValueV1ToV2);
    case 'twitterThreadsValueV1':
      return fromDraft(initializer.value, 'twitterThreads', migratePageValueV1ToV2);
    case 'composeValueV2':
      return fromDraft(initializer.value, 'post', withWholeParts);
    case 'twitterThreadsValueV2':
      return fromDraft(initializer.value, 'twitterThreads', withWholeParts);
    case 'feedId':
      return fromFeedItem(initializer.value, globalForm);
    case 'time':
      return {
        schedulerExtras: plannedFor(initializer.value.time),
        socialProfiles: initializer.value.board ?? [],
      };
    case 'board':
      return { schedulerExtras: plannedFor(inOneDay()), socialProfiles: initializer.value.datasources ?? [] };
    case 'tweetLink': {
      if (!initializer.value) return {};
      const { channelId, post } = initializer.value;
      return {
        socialProfiles: chosen(channelId),
        twitterExtras: { ...TWITTER_EXTRAS_V1_INITIAL_VALUE, quotedTweet: post },
      };
    }
    case 'messageId':
      return {
        socialProfiles: chosen(initializer.value.channelId),
        composeFormGlobal: { text: initializer.value.text },
      };
    case 'repostPost':
    case 'repostMessage':
      return initializer.value ? fromAttachedPost(initializer.value) : {};
    default:
      return undefined;
  }
};
