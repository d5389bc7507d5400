import { type Dayjs, dayjs } from '@/shared/utils/dayjs';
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
export const toDateAndTime = (point: string | undefined | null): DateAndTime => {
  const local = dayjs(point || manipulateDate());
  return { date: local.toDate(), time: { hours: local.hour(), minutes: local.minute() } };
};

/** The second time at which a clock shows the same, on the night on which it is set back. */
const findRepetition = (first: Dayjs): Dayjs | undefined => {
  const second = first.add(first.utcOffset() - first.add(3, 'hour').utcOffset(), 'minute');
  return second.isAfter(first) && second.format('HH:mm') === first.format('HH:mm') ? second : undefined;
};

/** Minutes first: on the day that clocks change, the hour decides which side the time falls on. */
export const fromDateAndTime = ({ date, time }: DateAndTime) => {
  const first = dayjs(date).minute(time.minutes).hour(time.hours);
  const second = findRepetition(first);
  // Who edits a time of the second hour stays in it, and nobody means the first one when it has passed.
  const isSecond = second && (second.utcOffset() === dayjs(date).utcOffset() || first.isBefore(serviceNow()));
  return (isSecond ? second : first).toISOString();
};

export const isSamePoint = (a: string | undefined | null, b: string | undefined | null) =>
  a && b ? dayjs(a).isSame(b) : !a && !b;
