import { type ConfigType, DATE_FORMAT, dayjs } from './dayjs';

/** The calendar day of a date as midnight in UTC, where no day is shorter than another or begins at one o'clock. */
const inUtc = (date: ConfigType) => dayjs.utc(dayjs(date).format(DATE_FORMAT));

/** How many calendar days there are from the first to the last, both included; none when the last comes first. */
export const countCalendarDays = (first: ConfigType, last: ConfigType): number =>
  Math.max(0, inUtc(last).diff(inUtc(first), 'day') + 1);

/** Their keys, "YYYY-MM-DD". */
export const listCalendarDays = (first: ConfigType, last: ConfigType): string[] => {
  const start = inUtc(first);
  return Array.from({ length: countCalendarDays(first, last) }, (_, index) =>
    start.add(index, 'day').format(DATE_FORMAT),
  );
};
