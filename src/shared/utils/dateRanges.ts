import { guessTimezone } from './dateTexts';
import { type ConfigType, DATE_FORMAT, type Dayjs, dayjs } from './dayjs';

export type DateRange = { start: ConfigType; end: ConfigType };

/** Whole seconds since 1970. */
export type UnixDateRange = { startDate: number; endDate: number };

export const DATE_RANGE_INTERVALS = [
  'all',
  '24h',
  '48h',
  'yesterday',
  '7d',
  '28d',
  '30d',
  '90d',
  'thisWeek',
  'lastWeek',
  'thisMonth',
  'lastMonth',
  'thisYear',
  'lastYear',
] as const;

export type DateRangeInterval = (typeof DATE_RANGE_INTERVALS)[number];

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
