import type { ComposeSchedulerInner, SchedulerExtras } from '@/shared/records/composeValue';
import type { ComposePostBody, PublishPostOf, StoredPostScheduler } from '@/shared/records/publishPost';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';
import { COMPOSE_SCHEDULER_EXTRAS_INNER } from './initialValues';

/** The instant at which the clock of `to` shows what that of `from` shows at the given one. */
const moveClock = (instant: string, from: string, to: string): string => {
  const date = dayjs(instant);
  if (from === to) return date.toISOString();
  try {
    return date.tz(from).tz(to, true).toISOString();
  } catch {
    return date.toISOString(); // a zone that this device does not know
  }
};

/** Times are read as the device's clock shows them, and meant in the given zone. */
export const composeSchedulerInnerToOuter = (
  inner: Partial<ComposeSchedulerInner> = COMPOSE_SCHEDULER_EXTRAS_INNER,
  timezone = guessTimezone(),
): SchedulerExtras | undefined => {
  const toOuter = (instant: string) => moveClock(instant, guessTimezone(), timezone);
  const {
    type,
    scheduled = COMPOSE_SCHEDULER_EXTRAS_INNER.scheduled,
    category,
    additionalTimes,
    networkSchedules,
  } = inner;
  switch (type) {
    case 'SCHEDULED':
      return {
        scheduler: {
          type,
          scheduled: toOuter(scheduled),
          additionalTimes: (additionalTimes ?? []).map(toOuter),
          scheduledByNetwork: inner.scheduledByNetwork === true,
          networkSchedules: (networkSchedules ?? []).map((schedule) => ({
            network: schedule.network,
            scheduled: toOuter(schedule.scheduled),
            additionalTimes: (schedule.additionalTimes ?? []).map(toOuter),
          })),
        },
      };
    case 'CATEGORY':
      return { scheduler: { type, category } };
    case 'NOW':
      return { scheduler: { type } };
    default:
      return undefined;
  }
};

/** Gives each of the networks times of its own to edit: the stored ones, else those for all. */
export const composeSchedulerOuterToInner = (
  extras: SchedulerExtras | null | undefined,
  timezone = guessTimezone(),
  networks: readonly string[] = [],
): ComposeSchedulerInner => {
  const toInner = (instant: string) => moveClock(instant, timezone, guessTimezone());
  const stored = extras?.scheduler;
  const scheduled = toInner(stored?.scheduled ?? COMPOSE_SCHEDULER_EXTRAS_INNER.scheduled);
  const schedules =
    stored?.type === 'SCHEDULED' && stored.scheduledByNetwork ? (stored.networkSchedules ?? []) : [];
  return {
    type: stored?.type ?? COMPOSE_SCHEDULER_EXTRAS_INNER.type,
    scheduled,
    category: stored?.category ?? null,
    additionalTimes: (stored?.additionalTimes ?? []).map(toInner),
    scheduledByNetwork: schedules.length > 0,
    networkSchedules: networks.map((network) => {
      const own = schedules.find((schedule) => schedule.network === network);
      return {
        network,
        scheduled: own ? toInner(own.scheduled) : scheduled,
        additionalTimes: (own?.additionalTimes ?? []).map(toInner),
      };
    }),
  };
};

/** The time of a planned post. */
export const getScheduledTime = (scheduler: StoredPostScheduler | null | undefined): string | undefined =>
  scheduler?.scheduled || scheduler?.deliveryAt || undefined;

export const inOneDay = () => dayjs(serviceNow()).add(1, 'day').toISOString();

/** The scheduler of a stored post, as the composer keeps it. */
export const composeFormExtractSchedulerExtras = ({
  scheduler,
}: Pick<PublishPostOf<unknown>, 'scheduler'>): SchedulerExtras => {
  if (scheduler?.type === 'CATEGORY')
    return { scheduler: { type: 'CATEGORY', category: scheduler.category?.id } };
  if (scheduler?.type !== 'SCHEDULED') return { scheduler: { type: 'NOW' } };
  return { scheduler: { type: 'SCHEDULED', scheduled: getScheduledTime(scheduler) ?? inOneDay() } };
};

/** Whether a planned post would be published the moment it is sent, because its time has passed. */
export const isOverdue = ({
  isDraft,
  approval,
  scheduler,
}: Pick<ComposePostBody, 'isDraft' | 'approval' | 'scheduler'>) => {
  const { type, scheduled, additionalTimes } = scheduler ?? {};
  if (isDraft || type !== 'SCHEDULED' || (approval && approval.type !== 'NONE')) return false;
  return [scheduled, ...(additionalTimes ?? [])].some((time) => time && dayjs(time).isBefore(serviceNow()));
};
