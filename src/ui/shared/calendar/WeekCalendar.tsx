import { WeekCalendar as LibraryWeekCalendar, type WeekCalendarProps } from 'react-native-calendars';
import { deepMemo } from '../deepMemo';
import './calendarLocale';

/** A strip of one week. */
export const WeekCalendar = deepMemo((props: WeekCalendarProps) => <LibraryWeekCalendar {...props} />);
