import { dayjs } from '@/shared/utils/dayjs';
import { serviceNow } from '@/shared/utils/serviceClock';

export interface TimeOfDay {
  hours: number;
  minutes: number;
}

export interface DateAndTime {
  date: Date;
  time: TimeOfDay;
}

/** The current time plus an offset, as an ISO 8601 text. */
export const manipulateDate = ({ hours = 0, minutes = 30 }: Partial<TimeOfDay> = {}) =>
  dayjs(serviceNow()).add(hours, 'hour').add(minutes, 'minute').toISOString();

/** A point in time as the day and the time of day that the member reads on this device. */
export const toDateAndTime = (point: string | Date | undefined | null): DateAndTime => {
  const local = dayjs(point || manipulateDate());
  return { date: local.toDate(), time: { hours: local.hour(), minutes: local.minute() } };
};

/** As the member reads it: whatever the clocks do today. */
export const formatTimeOfDay = ({ hours = 0, minutes = 0 }: Partial<TimeOfDay> = {}, locale: string) =>
  dayjs.utc(0).hour(hours).minute(minutes).locale(locale).format('LT');

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;

const offsetAt = (moment: number) => -new Date(moment).getTimezoneOffset() * MINUTE_MS;

/**
 * When the clock of this device shows a time that is given as if it were UTC: twice on the night on which it is set back.
 * What it skips when it is set forward is as much later. Engines do not agree on either when they are given an hour.
 */
const momentsOf = (wall: number): [first: number, last: number] => {
  const [before, after] = [wall - offsetAt(wall - DAY_MS), wall - offsetAt(wall + DAY_MS)];
  const isShown = (moment: number) => moment + offsetAt(moment) === wall;
  return [isShown(before) || !isShown(after) ? before : after, isShown(after) ? after : before];
};

export const fromDateAndTime = ({ date, time: { hours, minutes } }: DateAndTime) => {
  const [year, month, day] = [date.getFullYear(), date.getMonth(), date.getDate()];
  // The picker can say 24 for midnight: the day stays the same.
  const [first, second] = momentsOf(
    Date.UTC(year, month, day, hours % 24, minutes, date.getSeconds(), date.getMilliseconds()),
  );
  // Who edits a time of the second hour stays in it, and nobody means the first one when it has passed.
  const isSecond = offsetAt(second) === offsetAt(date.getTime()) || first < serviceNow().getTime();
  return new Date(isSecond ? second : first).toISOString();
};

export const isSamePoint = (a: string | undefined | null, b: string | undefined | null) =>
  a && b ? dayjs(a).isSame(b) : !a && !b;
