import { LocaleConfig } from 'react-native-calendars';
import { useIntl } from '@/i18n/useIntl';

LocaleConfig.locales.en = {
  monthNames: [
    'January',
    'February',
    'March',
    'April',
    'May',
    'June',
    'July',
    'August',
    'September',
    'October',
    'November',
    'December',
  ],
  monthNamesShort: ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'],
  dayNames: ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'],
  dayNamesShort: ['S', 'M', 'T', 'W', 'T', 'F', 'S'],
  formatAccessibilityLabel: "dddd d 'of' MMMM 'of' yyyy",
};
const JAPANESE_MONTHS = Array.from({ length: 12 }, (_, index) => `${index + 1}月`);
const JAPANESE_DAYS = ['日', '月', '火', '水', '木', '金', '土'];
LocaleConfig.locales.ja = {
  monthNames: JAPANESE_MONTHS,
  monthNamesShort: JAPANESE_MONTHS,
  dayNames: JAPANESE_DAYS.map((day) => `${day}曜日`),
  dayNamesShort: JAPANESE_DAYS,
  today: '今日',
  formatAccessibilityLabel: 'yyyy年M月d日 dddd',
};
LocaleConfig.defaultLocale = 'en';

/** Sets the language of all calendars, which the library keeps for itself. Gives the form of a month's title. */
export const useCalendarLocale = () => {
  const { locale } = useIntl();
  const isJapanese = locale === 'ja';
  LocaleConfig.defaultLocale = isJapanese ? 'ja' : 'en';
  return { locale, monthFormat: isJapanese ? 'yyyy年M月' : 'MMMM yyyy' };
};
