import { dayjs } from '@/shared/utils/dayjs';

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
  dayjs().add(hours, 'hour').add(minutes, 'minute').toISOString();

/** A point in time as the day and the time of day that the member reads on this device. */
export const toDateAndTime = (point: string | undefined | null): DateAndTime => {
  const local = dayjs(point || manipulateDate());
  return { date: local.toDate(), time: { hours: local.hour(), minutes: local.minute() } };
};

/** Minutes first: on the day that clocks change, the hour decides which side the time falls on. */
export const fromDateAndTime = ({ date, time }: DateAndTime) =>
  dayjs(date).minute(time.minutes).hour(time.hours).toISOString();

export const isSamePoint = (a: string | undefined | null, b: string | undefined | null) =>
  a && b ? dayjs(a).isSame(b) : !a && !b;
