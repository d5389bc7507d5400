import type { DateRangeInterval } from '@/shared/utils/dateRanges';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { type ConfigType, DATE_FORMAT, type Dayjs, dayjs } from '@/shared/utils/dayjs';

export const ENGAGE_DATE_RANGE_INTERVALS = [
  '24h',
  '48h',
  '7d',
  '28d',
  '90d',
  'all',
] as const satisfies DateRangeInterval[];

export const REPORTS_DATE_RANGE_INTERVALS = [
  'yesterday',
  '7d',
  '30d',
  '90d',
  'thisWeek',
  'lastWeek',
  'thisMonth',
  'lastMonth',
  'thisYear',
  'lastYear',
] as const satisfies DateRangeInterval[];

/** The query keys that carry a date range in a page's address. */
export const DATE_RANGE_ROUTER_QUERY_PARAMS = [
  'interval',
  'comparePeriod',
  'startDate',
  'endDate',
  'previousStartDate',
  'previousEndDate',
  'timezone',
] as const;

export type DateRange = { start: ConfigType; end: ConfigType };

/** Whole seconds since 1970. */
export type UnixDateRange = { startDate: number; endDate: number };

export const isDateRange = (value: unknown): value is DateRange =>
  !dayjs.isDayjs(value) &&
  ((typeof value === 'object' && value !== null) || typeof value === 'function') &&
  'start' in value &&
  'end' in value;

const wholeDays = (start: Dayjs, end: Dayjs): UnixDateRange => ({
  startDate: start.startOf('day').unix(),
  endDate: end.endOf('day').unix(),
});

/** The days that the device's calendar shows, from their first to their last second in the zone. */
export const dateRangeToTimezoneUnixRange = (
  { start, end }: DateRange,
  timezone = guessTimezone(),
): UnixDateRange => {
  const sameDay = (date: ConfigType) => dayjs.tz(dayjs(date).local().format(DATE_FORMAT), timezone);
  return wholeDays(sameDay(start), sameDay(end));
};

/**
 * The days on which the bounds fall in the zone. With `keepTime` the bounds themselves, their wall-clock time
 * read in the zone.
 */
export const dateRangeToTimezoneUnixRangeWithTime = (
  { start, end }: DateRange,
  timezone: string | undefined = guessTimezone(),
  keepTime = false,
): UnixDateRange =>
  keepTime
    ? {
        startDate: dayjs(start).local().tz(timezone, true).unix(),
        endDate: dayjs(end).local().tz(timezone, true).unix(),
      }
    : wholeDays(dayjs(start).tz(timezone), dayjs(end).tz(timezone));

/** The calendar days that two instants, given in UTC, have in the zone. */
export const timezoneAdjustedDateRange = (start: ConfigType, end: ConfigType, timezone = guessTimezone()) => {
  const dayOf = (date: ConfigType) => dayjs.utc(date).tz(timezone).format(DATE_FORMAT);
  return { start: dayOf(start), end: dayOf(end) };
};
