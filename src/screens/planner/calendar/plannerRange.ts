import { listCalendarDays } from '@/shared/utils/calendarDays';
import { type ConfigType, DATE_FORMAT, dayjs } from '@/shared/utils/dayjs';

/** Calendar days, "YYYY-MM-DD". */
export interface PlannerDateRange {
  firstDate: string;
  lastDate: string;
}

/** The days whose posts are asked for. */
export interface PlannerDisplayRange {
  startDate: string;
  endDate: string;
}

/** The month of a day with the one before and the one after, and whatever an earlier range reached beyond them. */
export const consolidateDateRange = (day: ConfigType, earlier?: PlannerDateRange): PlannerDateRange => {
  // From the first of the month: the 31st has no counterpart in most others.
  const month = dayjs(day).startOf('month');
  const first = month.subtract(1, 'month').format(DATE_FORMAT);
  const last = month.add(1, 'month').endOf('month').format(DATE_FORMAT);
  return {
    firstDate: earlier && earlier.firstDate < first ? earlier.firstDate : first,
    lastDate: earlier && earlier.lastDate > last ? earlier.lastDate : last,
  };
};

/** A calendar asks for the posts of all its days. */
export const toDisplayRange = ({ firstDate, lastDate }: PlannerDateRange): PlannerDisplayRange => ({
  startDate: firstDate,
  endDate: lastDate,
});

/** The days of a range one by one. */
export const getPlannerRange = (
  { firstDate, lastDate }: PlannerDateRange,
  { includeFirst = true, includeLast = true } = {},
): string[] =>
  listCalendarDays(firstDate, lastDate).filter(
    (day) => (includeFirst || day !== firstDate) && (includeLast || day !== lastDate),
  );
