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
