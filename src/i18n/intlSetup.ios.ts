import { shouldPolyfill as needsNumberFormat } from '@formatjs/intl-numberformat/should-polyfill.js';
import { getCalendars } from 'expo-localization';
import { AppState } from 'react-native';
import { installCommonServices, isMissing } from './polyfills';

type Patterns = { intervalFormatTemplates?: unknown };

/** Each zone is one text: its name, and after a "|" all changes of its clocks. */
interface ZoneData {
  zones: string[];
}

/** What the installed service offers beyond the standard. */
type InstalledFormat = typeof Intl.DateTimeFormat & {
  __addLocaleData(entry: { data: Patterns & { calendarData: Record<string, Patterns> } }): void;
  __addTZData(data: ZoneData): void;
  __setDefaultTimeZone?(timeZone: string): void;
  __defaultLocale: string;
  availableLocales: Set<string>;
  localeData: Record<string, unknown>;
  tzData: Record<string, unknown>;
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

/** Preparing all languages and zones would hold up the first page: each waits until somebody asks for it. */
const prepareLater = (table: Record<string, unknown>, name: string, prepare: () => unknown) =>
  Object.defineProperty(table, name, { configurable: true, enumerable: true, get: prepare });

const LANGUAGES = {
  en: { tags: ['en', 'en-US'], load: () => require('@formatjs/intl-datetimeformat/locale-data/en.js') },
  ja: { tags: ['ja', 'ja-JP'], load: () => require('@formatjs/intl-datetimeformat/locale-data/ja.js') },
};
const { availableLocales, localeData } = dateTimeFormat;
for (const { tags, load } of Object.values(LANGUAGES)) {
  for (const tag of tags) {
    availableLocales.add(tag);
    prepareLater(localeData, tag, () => {
      // Puts the language in the place of this function.
      load();
      return localeData[tag];
    });
  }
}
dateTimeFormat.__defaultLocale = 'en';

const { __addTZData: addZones } = dateTimeFormat;
dateTimeFormat.__addTZData = (data) => {
  addZones({ ...data, zones: [] });
  const { tzData } = dateTimeFormat;
  for (const zone of data.zones) {
    const name = zone.slice(0, zone.indexOf('|'));
    prepareLater(tzData, name, () => {
      addZones({ ...data, zones: [zone] });
      const value = dateTimeFormat.tzData[name];
      dateTimeFormat.tzData = tzData;
      Object.defineProperty(tzData, name, { value });
      return value;
    });
  }
};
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
