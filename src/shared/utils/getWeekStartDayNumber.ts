import { CommonConstants } from '@/shared/constants/CommonConstants';

/** The number of the weekday (0 Sunday, 1 Monday) with which a member's week starts. */
export const getWeekStartDayNumber = (day: string | null | undefined): number => {
  const position = (CommonConstants.WEEK_START_DAYS as readonly unknown[]).indexOf(day);
  return position < 0 ? CommonConstants.WEEK_START_DEFAULT : position;
};
