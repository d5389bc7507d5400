import { shouldPolyfill as needsNumberFormat } from '@formatjs/intl-numberformat/should-polyfill.js';
import { getCalendars } from 'expo-localization';
import { AppState } from 'react-native';
import { installCommonServices, isMissing } from './polyfills';

type Patterns = { intervalFormatTemplates?: unknown };

/** What the installed service offers beyond the standard. */
type InstalledFormat = typeof Intl.DateTimeFormat & {
  __addLocaleData(entry: { data: Patterns & { calendarData: Record<string, Patterns> } }): void;
  __setDefaultTimeZone?(timeZone: string): void;
};

installCommonServices();

if (isMissing(needsNumberFormat)) {
  require('@formatjs/intl-numberformat/polyfill-force.js');
  require('@formatjs/intl-numberformat/locale-data/en.js');
  require('@formatjs/intl-numberformat/locale-data/ja.js');
}

// Always: the engine's own service cannot be trusted to take a time apart in a named zone.
require('@formatjs/intl-datetimeformat/polyfill-force.js');
const dateTimeFormat = Intl.DateTimeFormat as InstalledFormat;

// Preparing short forms for ranges of date and time together would take half of this set-up; without them such a
// range names both ends in full.
const { __addLocaleData: addLocaleData } = dateTimeFormat;
dateTimeFormat.__addLocaleData = (entry) => {
  const { data } = entry;
  for (const patterns of [data, ...Object.values(data.calendarData)]) delete patterns.intervalFormatTemplates;
  addLocaleData(entry);
};
require('@formatjs/intl-datetimeformat/locale-data/en.js');
require('@formatjs/intl-datetimeformat/locale-data/ja.js');
require('@formatjs/intl-datetimeformat/add-all-tz.js');

/** How far the device's clock is ahead of UTC, as "+09:00". */
const getOffset = () => {
  const ahead = -new Date().getTimezoneOffset();
  const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');
  return `${ahead < 0 ? '-' : '+'}${twoDigits(Math.abs(ahead) / 60)}:${twoDigits(Math.abs(ahead) % 60)}`;
};

const takeZoneOfDevice = () => {
  try {
    dateTimeFormat.__setDefaultTimeZone?.(getCalendars()[0]?.timeZone ?? getOffset());
  } catch {
    // The system learns of new zones before the app does, which has to start all the same.
    dateTimeFormat.__setDefaultTimeZone?.(getOffset());
  }
};
takeZoneOfDevice();
// First of all who hear of a return, so that they find the new zone after a flight.
AppState.addEventListener('change', takeZoneOfDevice);
