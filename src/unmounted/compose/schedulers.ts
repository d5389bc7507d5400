import { snapshotOf } from '@/shared/utils/snapshotOf';
import {
  type ComposeV2Format,
  type ComposeV2FormValue,
  type ComposeV2Scheduler,
  type ComposeV2WriteResult,
  createSendNow,
  withComposeV2Changes,
} from './value';

export type ReferenceTime = Date | string | number;

/** Those that are still to come, in their order. What cannot be read as a time has passed. */
export const getFuturePublishingDates = (
  dates: readonly (string | null | undefined)[] | null | undefined,
  referenceTime: ReferenceTime,
): string[] => {
  const now = new Date(referenceTime).getTime();
  return (dates ?? []).filter((date): date is string => !!date && new Date(date).getTime() > now);
};

/** By channel. */
export const projectComposeV2Schedulers = ({
  channels,
}: ComposeV2FormValue): Record<string, ComposeV2Scheduler> =>
  snapshotOf(Object.fromEntries(channels.map(({ profileId, scheduler }) => [profileId, scheduler])));

export const writeComposeV2Schedulers = (
  value: ComposeV2FormValue,
  schedulers: Readonly<Record<string, ComposeV2Scheduler | null | undefined>>,
): ComposeV2FormValue => {
  const channels = value.channels.map((channel) => {
    const scheduler = Object.hasOwn(schedulers, channel.profileId)
      ? schedulers[channel.profileId]
      : undefined;
    return scheduler ? { ...channel, scheduler } : channel;
  });
  return withComposeV2Changes(value, { channels });
};

const findCategorySchedule = ({ channels }: ComposeV2FormValue) =>
  channels.find(({ scheduler }) => scheduler.type === 'CATEGORY')?.scheduler;

export const isComposeV2CategorySchedule = (value: ComposeV2FormValue) =>
  findCategorySchedule(value) !== undefined;

export const getComposeV2ScheduleCategory = (value: ComposeV2FormValue): string | null =>
  findCategorySchedule(value)?.category ?? null;

/** When a single post goes out. */
export type SinglePostScheduler =
  | { type: 'SCHEDULED'; scheduled: string; additionalTimes?: string[] }
  | { type: 'CATEGORY'; category: string | null | undefined }
  | { type: 'NOW' };

export const toComposeV2FormatPostScheduler = (
  { category, publishingDates, type }: ComposeV2Scheduler,
  referenceTime: ReferenceTime,
  mayRepeat: boolean,
): ComposeV2WriteResult<{ scheduler: SinglePostScheduler }> => {
  if (type === 'CATEGORY' && category) return { ok: true, scheduler: { type, category } };
  if (type === 'NOW') return { ok: true, scheduler: { type } };
  const dates = type === 'SCHEDULED' ? getFuturePublishingDates(publishingDates, referenceTime) : [];
  const [scheduled, ...additionalTimes] = dates;
  if (!scheduled) return { ok: false, reason: 'individual-requires-schedule' };
  if (additionalTimes.length === 0) return { ok: true, scheduler: { type: 'SCHEDULED', scheduled } };
  return mayRepeat
    ? { ok: true, scheduler: { type: 'SCHEDULED', scheduled, additionalTimes } }
    : { ok: false, reason: 'individual-single-publishing-date' };
};

export type ComposeV2Action = 'create' | 'duplicate' | 'edit';

const NEXT_DAY_ACTIONS: Partial<Record<ComposeV2Format, readonly ComposeV2Action[]>> = {
  stories: ['duplicate', 'edit'],
  twitterThreads: ['create'],
};

/** The same time of the clock on the next day, as the device counts days. */
export const getComposeV2NextDayScheduler = (referenceTime: ReferenceTime): ComposeV2Scheduler => {
  const date = new Date(referenceTime);
  date.setDate(date.getDate() + 1);
  return { type: 'SCHEDULED', publishingDates: [date.toISOString()] };
};

export const getComposeV2DefaultScheduler = (
  format: ComposeV2Format,
  action: ComposeV2Action,
  referenceTime: ReferenceTime,
): ComposeV2Scheduler =>
  NEXT_DAY_ACTIONS[format]?.includes(action) ? getComposeV2NextDayScheduler(referenceTime) : createSendNow();
