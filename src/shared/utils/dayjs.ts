import dayjs from 'dayjs';
import 'dayjs/locale/ja';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import duration from 'dayjs/plugin/duration';
import isBetween from 'dayjs/plugin/isBetween';
import isoWeek from 'dayjs/plugin/isoWeek';
import isSameOrAfter from 'dayjs/plugin/isSameOrAfter';
import isSameOrBefore from 'dayjs/plugin/isSameOrBefore';
import localizedFormat from 'dayjs/plugin/localizedFormat';
import minMax from 'dayjs/plugin/minMax';
import relativeTime from 'dayjs/plugin/relativeTime';
import updateLocale from 'dayjs/plugin/updateLocale';
import utc from 'dayjs/plugin/utc';
import { relativeTimeShort, SHORT_RELATIVE_TIME } from './relativeTimeShort';
import { zonedDates } from './zonedDates';

// The one set-up of the date library: everyone imports it from here, never from the package itself.
for (const plugin of [
  utc,
  zonedDates,
  customParseFormat,
  duration,
  isBetween,
  isoWeek,
  isSameOrAfter,
  isSameOrBefore,
  localizedFormat,
  minMax,
  relativeTimeShort,
  updateLocale,
]) {
  dayjs.extend(plugin);
}
dayjs.extend(relativeTime);

dayjs.updateLocale('en', {
  weekdaysMin: ['S', 'M', 'T', 'W', 'T', 'F', 'S'],
  formats: { LL: 'MMMM D', l: 'MMM YYYY', ll: 'MMMM YYYY' },
  relativeTimeShort: SHORT_RELATIVE_TIME,
});
dayjs.updateLocale('ja', {
  formats: { LL: 'M月D日', l: 'YYYY[/]MM', ll: 'YYYY[年]M[月]' },
  relativeTime: { ...dayjs.Ls.ja.relativeTime, M: '1か月', MM: '%dか月' },
});

/** A calendar day, as it is stored, sent and used as a key. */
export const DATE_FORMAT = 'YYYY-MM-DD';
export const FILE_NAME_DATE_FORMAT = 'YYYYMMDD';
export const ISO_LOCAL_DATE_TIME_FORMAT = 'YYYY-MM-DDTHH:mm';

export type { ConfigType, Dayjs, ManipulateType, OpUnitType } from 'dayjs';
export { dayjs };
export default dayjs;
