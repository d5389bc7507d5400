import { type ConfigType, dayjs } from '@/shared/utils/dayjs';

export const startOfWeek = (date: ConfigType) => dayjs(date).startOf('week').toDate();
export const endOfWeek = (date: ConfigType) => dayjs(date).endOf('week').toDate();

/** Replaces the Japanese words for morning and afternoon, which date fields cannot read back. */
export const sanitizeLocaleTime = (time: string, locale: string): string =>
  locale === 'ja' ? time.replaceAll('午前', 'AM').replaceAll('午後', 'PM') : time;

/**
 * Reads a date from an address or a form as seconds since 1970: seconds, milliseconds, a calendar day (its
 * midnight in the zone) or any date-time text. Null for what is no date.
 */
export const parseDateString = (text: string | null | undefined, timezone?: string): number | null => {
  if (!text) return null;
  if (/^\d+$/.test(text)) return text.length > 10 ? Math.floor(Number(text) / 1000) : Number(text);
  const isDay = /^\d{4}-\d{2}-\d{2}$/.test(text);
  const date = isDay ? dayjs.tz(text, timezone) : dayjs(text);
  return date.isValid() ? date.unix() : null;
};
