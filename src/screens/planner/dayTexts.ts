import { type ConfigType, dayjs } from '@/shared/utils/dayjs';

const format = (day: ConfigType, locale: string, formats: { en: string; ja: string }) =>
  locale === 'ja' ? dayjs(day).locale('ja').format(formats.ja) : dayjs(day).format(formats.en);

/** "Mon, Jan 5". */
export const toShortDay = (day: ConfigType, locale: string) =>
  format(day, locale, { en: 'ddd, MMM D', ja: 'M月D日(ddd)' });

/** "Jan 5, 2027". */
export const toDayWithYear = (day: ConfigType, locale: string) =>
  format(day, locale, { en: 'MMM D, YYYY', ja: 'YYYY年M月D日' });
