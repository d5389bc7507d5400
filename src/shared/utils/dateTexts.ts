import { type ConfigType, DATE_FORMAT, dayjs } from './dayjs';

export const now = () => new Date();
/** The name of the device's own zone, such as "Europe/Berlin". */
export const guessTimezone = () => dayjs.tz.guess();

/** Whether dates can be written in a zone of this name: with an unknown one, formatting fails. */
export const isTimezone = (name: string | null | undefined): name is string => {
  if (!name) return false;
  try {
    return !!new Intl.DateTimeFormat('en', { timeZone: name });
  } catch {
    return false;
  }
};

/** Whether clocks in this zone show another time than the device's at that moment. */
export const isElsewhere = (zone: string | null | undefined, moment: ConfigType) =>
  isTimezone(zone) && dayjs(moment).tz(zone).utcOffset() !== dayjs(moment).utcOffset();

/** The date as the device's calendar shows it; today's day when nothing is given. */
export const dateFormatted = (
  date: ConfigType = now(),
  { dateFormat } = { dateFormat: DATE_FORMAT },
): string => dayjs(date).local().format(dateFormat);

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
