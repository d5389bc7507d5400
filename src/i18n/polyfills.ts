import { shouldPolyfill as needsListFormat } from '@formatjs/intl-listformat/should-polyfill.js';
import { shouldPolyfill as needsLocale } from '@formatjs/intl-locale/should-polyfill.js';
import { shouldPolyfill as needsPluralRules } from '@formatjs/intl-pluralrules/should-polyfill.js';
import { shouldPolyfill as needsRelativeTimeFormat } from '@formatjs/intl-relativetimeformat/should-polyfill.js';

type Needs = (language: string) => unknown;

/** Whether the engine cannot serve both languages of the app by itself. */
export const isMissing = (needs: Needs) => Boolean(needs('en') || needs('ja'));

/** What the engine of the phones lacks on both systems. The others build on locale objects. */
export const installCommonServices = () => {
  if (needsLocale()) require('@formatjs/intl-locale/polyfill-force.js');
  if (isMissing(needsListFormat)) {
    require('@formatjs/intl-listformat/polyfill-force.js');
    require('@formatjs/intl-listformat/locale-data/en.js');
    require('@formatjs/intl-listformat/locale-data/ja.js');
  }
  if (isMissing(needsPluralRules)) {
    require('@formatjs/intl-pluralrules/polyfill-force.js');
    require('@formatjs/intl-pluralrules/locale-data/en.js');
    require('@formatjs/intl-pluralrules/locale-data/ja.js');
  }
  if (isMissing(needsRelativeTimeFormat)) {
    require('@formatjs/intl-relativetimeformat/polyfill-force.js');
    require('@formatjs/intl-relativetimeformat/locale-data/en.js');
    require('@formatjs/intl-relativetimeformat/locale-data/ja.js');
  }
};
