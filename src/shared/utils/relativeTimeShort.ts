import type { Dayjs, PluginFunc } from 'dayjs';

declare module 'dayjs' {
  interface Dayjs {
    /** Makes the next phrase such as `fromNow()` a short one: "3h" in place of "3 hours ago". */
    relativeTimeShort(enabled: boolean): Dayjs;
  }
}

const days = (count: number) => {
  if (count < 7) return `${count}d`;
  return count < 24 ? `${Math.round(count / 7)}w` : '1mo';
};

export const SHORT_RELATIVE_TIME = {
  future: '%s',
  past: '%s',
  s: '%ds',
  m: '1m',
  mm: '%dm',
  h: '1h',
  hh: '%dh',
  d: '1d',
  dd: days,
  M: '1mo',
  MM: '%dmo',
  y: '1y',
  yy: '%dy',
};

type WithLocale = Dayjs & {
  $locale(): { relativeTime?: unknown; relativeTimeShort?: unknown };
};

export const relativeTimeShort: PluginFunc = (_options, DayjsClass) => {
  DayjsClass.prototype.relativeTimeShort = function (this: Dayjs, enabled: boolean) {
    const value = this.clone() as WithLocale;
    const locale = value.$locale();
    // For this value alone: the long phrases are needed beside the short ones.
    if (enabled && locale.relativeTimeShort) {
      value.$locale = () => ({ ...locale, relativeTime: locale.relativeTimeShort });
    }
    return value;
  };
};
