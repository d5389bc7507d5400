import { shouldPolyfill as needsNumberFormat } from '@formatjs/intl-numberformat/should-polyfill.js';
import { getCalendars } from 'expo-localization';
import { installCommonServices, isMissing } from './polyfills';

installCommonServices();

if (isMissing(needsNumberFormat)) {
  require('@formatjs/intl-numberformat/polyfill-force.js');
  require('@formatjs/intl-numberformat/locale-data/en.js');
  require('@formatjs/intl-numberformat/locale-data/ja.js');
}

// Always: the engine's own service cannot be trusted to take a time apart in a named zone.
require('@formatjs/intl-datetimeformat/polyfill-force.js');
require('@formatjs/intl-datetimeformat/locale-data/en.js');
require('@formatjs/intl-datetimeformat/locale-data/ja.js');
require('@formatjs/intl-datetimeformat/add-all-tz.js');

const dateTimeFormat = Intl.DateTimeFormat as typeof Intl.DateTimeFormat & {
  __setDefaultTimeZone?: (timeZone: string) => void;
};
dateTimeFormat.__setDefaultTimeZone?.(getCalendars()[0]?.timeZone ?? 'UTC');
