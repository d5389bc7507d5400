import { dayjs } from '@/shared/utils/dayjs';

/** Formats one value for a message; `option` is what the message writes behind the formatter's name. */
type CustomFormatter = (value: unknown, locale: string, option?: string) => string;

const toList = (value: unknown) => (Array.isArray(value) ? value : []).map(String);
const join = (items: string[], locale: string) => new Intl.ListFormat(locale).format(items);
const toPosition = (index: unknown) => String(Number(index) + 1);

export const LIST_FORMATTER: CustomFormatter = (value, locale) => join(toList(value), locale);

/** People count from one: the indexes 0 and 2 are the positions 1 and 3. */
export const POSITIONS_FORMATTER: CustomFormatter = (value, locale) =>
  join(toList(value).map(toPosition), locale);

export const SIZE_FORMATTER: CustomFormatter = (value, locale) =>
  new Intl.NumberFormat(locale).format(toList(value).length);

/** The first items of a list, as many as the option says. */
export const LIST_SPLICE_FORMATTER: CustomFormatter = (value, locale, option) =>
  join(toList(value).slice(0, option ? Number(option) : undefined), locale);

export const INDEX_POSITION_FORMATTER: CustomFormatter = toPosition;

/** The option is a pattern of the date library. */
export const DATE_FORMAT_FORMATTER: CustomFormatter = (value, _locale, option) =>
  dayjs(value as string | number | Date).format(option);

const cases: Record<string, CustomFormatter> = {
  upperCase: (value, locale) => String(value).toLocaleUpperCase(locale),
  lowerCase: (value, locale) => String(value).toLocaleLowerCase(locale),
  capitalize: (value, locale) => String(value).replace(/^\p{L}/u, (first) => first.toLocaleUpperCase(locale)),
};

export const CUSTOM_FORMATTERS: Record<string, CustomFormatter> = {
  list: LIST_FORMATTER,
  positions: POSITIONS_FORMATTER,
  size: SIZE_FORMATTER,
  listSplice: LIST_SPLICE_FORMATTER,
  indexPosition: INDEX_POSITION_FORMATTER,
  dateFormat: DATE_FORMAT_FORMATTER,
  ...cases,
};
