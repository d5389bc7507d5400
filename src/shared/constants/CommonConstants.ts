/*
 * Collects the formats, defaults, limits, patterns and colours that the whole app shares. Each
 * short tuple feeds both an exported union type and a list in `CommonConstants`, so the type and
 * the choices cannot drift apart. Several defaults are read from position 0 of their tuple, which
 * makes the order of those tuples part of the behaviour. The currency table is written by number
 * of digits and turned round into a lookup by code when the module loads.
 */
import { serviceSettings } from '@/platform/settings/serviceSettings';
import type { ColorName } from './ColorConstants';
import { theme } from './colorTokens';
import type { Channel } from './EntityConstants';

const { BASE_URL_DOMAIN, HELP_HOST } = serviceSettings;

const THEMES = ['light', 'dark'] as const;
/**
 * `auto` must stay first, since `THEME_DEFAULT` is `USER_THEMES[0]`. It is a user's choice but not
 * a `Theme`, so it has to be resolved to `light` or `dark` before it can be used as one.
 */
const USER_THEMES = ['auto', ...THEMES] as const;
/**
 * These are numbers, and they are also the keys of `TIME_FORMAT_MAP`: 24 leads to `HH:mm`. The
 * first one is the default.
 */
const TIME_FORMATS = [12, 24] as const;
/**
 * The first entry is `DATE_FORMAT_DEFAULT`, so a new format belongs after it.
 */
const DATE_FORMATS = ['MM/DD/YYYY', 'DD/MM/YYYY', 'YYYY/MM/DD'] as const;
/**
 * Locale tags, which decide grouping and decimal sign: 1234567.5 is 1,234,567.5 in `en-US`,
 * 12,34,567.5 in `en-IN` and 1.234.567,5 in `de-DE`. The first is the default.
 */
const NUMBER_FORMATS = ['en-US', 'en-IN', 'sv-SE', 'de-DE'] as const;
const PLANNER_VIEWS = ['list', 'week', 'month'] as const;
/**
 * Sunday has to stay at 0 and Monday at 1, in step with `DAYS`, where the weekend is 0 and 6.
 * Swapping them would also turn `WEEK_START_DEFAULT` into Monday.
 */
const WEEK_START_DAYS = ['SUNDAY', 'MONDAY'] as const;
const LANGUAGES = ['en', 'ja'] as const;
const ORDER_DIRS = ['DESC', 'ASC'] as const;
/**
 * Spread into `INTEGRATION_APP_NAMES` as well, so an app added here also becomes an integration.
 * The same holds for the analytics services below.
 */
const STORAGE_APPS = ['dropbox'] as const;
const ANALYTICS_PROPERTY_SERVICES = ['google_analytics'] as const;

export type Theme = (typeof THEMES)[number];
export type UserTheme = (typeof USER_THEMES)[number];
/**
 * The union of the numbers 12 and 24. A value read as text, such as "24", has to be converted
 * before it fits.
 */
export type TimeFormat = (typeof TIME_FORMATS)[number];
export type DateFormat = (typeof DATE_FORMATS)[number];
export type NumberFormat = (typeof NUMBER_FORMATS)[number];
export type PlannerViewType = (typeof PLANNER_VIEWS)[number];
export type WeekStartDay = (typeof WEEK_START_DAYS)[number];
export type Language = (typeof LANGUAGES)[number];
export type OrderDir = (typeof ORDER_DIRS)[number];

/**
 * A new `Channel` does not compile until it has a colour here. Colours are not unique: `twitter`,
 * `tiktok`, `threads`, `web` and `meta` are all `#000000`, so a colour cannot identify a channel.
 */
const SN_COLORS = {
  facebook: '#1877f2',
  instagram: '#e53c5f',
  twitter: '#000000',
  linkedin: '#2867b2',
  youtube: '#ff0000',
  gmb: '#4989f5',
  pinterest: '#e60023',
  tiktok: '#000000',
  threads: '#000000',
  bluesky: '#0a7aff',
  line: '#06c755',
  playstore: '#111111',
  appstore: '#1ac8fc',
  trustpilot: '#04DA8D',
  wechat: '#07c160',
  whatsapp: '#25D366',
  apple_business: '#0abb28',
  reddit: '#ff4500',
  web: '#000000',
  meta: '#000000',
} as const satisfies Record<Channel, string>;

// Digits of the minor unit, as the service stores amounts. Some differ from ISO 4217.
const CURRENCY_CODES_BY_DIGITS = {
  0: 'AFN ALL BIF CLP DJF GNF IQD IRR ISK JPY KMF KPW KRW LAK LBP MGA MMK PYG RSD RWF SLL SOS SYP UGX VND VUV XAF XOF XPF YER',
  2: 'AED AMD ANG AOA ARS AUD AWG AZN BAM BBD BDT BGN BMD BND BOB BRL BSD BTN BWP BYN BZD CAD CDF CHF CNY COP CRC CUC CUP CVE CZK DKK DOP DZD EGP ERN ETB EUR FJD FKP GBP GEL GHS GIP GMD GTQ GYD HKD HNL HRK HTG HUF IDR ILS INR JMD KES KGS KHR KYD KZT LKR LRD LSL MAD MDL MKD MNT MOP MRU MUR MVR MWK MXN MYR MZN NAD NGN NIO NOK NPR NZD PAB PEN PGK PHP PKR PLN QAR RON RUB SAR SBD SCR SDG SEK SGD SHP SRD SSP STN SVC SZL THB TJS TMT TOP TRY TTD TWD TZS UAH USD UYU UZS VES WST XCD ZAR ZMW ZWL',
  3: 'BHD JOD KWD LYD OMR TND',
  4: 'UYW',
};

/**
 * Turns the table round: the row `3: 'BHD JOD …'` becomes `BHD: 3`, `JOD: 3` and so on. Object
 * keys arrive as text, hence `Number`. With these digits a stored amount of 1250 means 12.50 in
 * USD but 1250 in JPY. An unknown code gives undefined, which must be told apart from a valid 0,
 * so compare with undefined instead of testing for truth. Codes are split at single spaces, and a
 * code listed in two rows would take the higher number of digits, because integer keys are visited
 * in ascending order.
 */
const CURRENCY_BASE_DEFINITIONS: Readonly<Record<string, number | undefined>> = Object.fromEntries(
  Object.entries(CURRENCY_CODES_BY_DIGITS).flatMap(([digits, codes]) =>
    codes.split(' ').map((code) => [code, Number(digits)]),
  ),
);

/** The app-wide vocabulary: formats and their defaults, page sizes, patterns, brand colours. */
export const CommonConstants = {
  BASE_URL_DOMAIN,
  PRIVACY_POLICY_URL: `${BASE_URL_DOMAIN}/privacy-policy`,
  TERMS_OF_SERVICE_URL: `${BASE_URL_DOMAIN}/tos`,
  HC_URL: `https://${HELP_HOST}/hc/en-us`,
  HTTP_URL_PATTERN: /^https?:\/\//i,

  PRODUCTS: ['publish', 'engage', 'reports', 'settings'],
  GENDERS: ['M', 'F', 'U'],
  ORDER_DIRS,
  THEMES,
  USER_THEMES,
  THEME_DEFAULT: USER_THEMES[0],
  TIME_FORMAT_MAP: { 12: 'h:mm A', 24: 'HH:mm' },
  TIME_FORMATS,
  TIME_FORMAT_DEFAULT: TIME_FORMATS[0],
  DATE_FORMATS,
  DATE_FORMAT_DEFAULT: DATE_FORMATS[0],
  NUMBER_FORMATS,
  NUMBER_FORMAT_DEFAULT: NUMBER_FORMATS[0],
  PLANNER_VIEWS,
  PLANNER_VIEW_DEFAULT: PLANNER_VIEWS[0],
  WEEK_START_DAYS,
  /** A position in `WEEK_START_DAYS`, which is also the number of the weekday. */
  WEEK_START_DEFAULT: 0,
  LANGUAGES,
  LANGUAGE_DEFAULT: LANGUAGES[0],

  SN_COLORS,
  DEFAULT_COLOR: 'green' satisfies ColorName,
  TALLOWMERE_STORY_ACTOR: 'Tallowmere System',
  UNKNOWN: '<Unknown>',
  DEFAULT_EMOJIS: ['🚀', '🏭', '📢', '✅', '🎲', '💰', '🎯'],
  NG_THEME_PALETTES: ['primary', 'accent', 'warn'],
  TLUI_THEME_PALETTES: [...theme.themePalette],

  STORAGE_APPS,
  ANALYTICS_PROPERTY_SERVICES,
  INTEGRATION_APP_NAMES: [
    'slack',
    'ms_teams',
    'bitly',
    'canva',
    ...ANALYTICS_PROPERTY_SERVICES,
    ...STORAGE_APPS,
  ],
  AI_APP_NAMES: ['chatgpt', 'copilot', 'claude'],
  ASSIGNMENT_METHODS: ['default', 'roundRobin'],
  ASSIGNMENT_METHOD_LABELS: { default: 'manual-assignment', roundRobin: 'round-robin' },
  SOCIAL_PROFILE_PERMISSIONS: ['POST_CREATE', 'POST_APPROVE'],
  DAYS: { all: [0, 1, 2, 3, 4, 5, 6], weekdays: [1, 2, 3, 4, 5], weekends: [0, 6] },
  CANVA_OPTION_NAMES: [
    'all_800',
    'fb',
    'tw',
    'ig_square',
    'ig_portrait',
    'ig_story',
    'li',
    'li_square',
    'li_potrait',
    'google_my_business',
    'custom',
  ],
  CANVA_OPTION_TYPES: ['SocialMedia', 'FacebookPost', 'InstagramPost', 'InstagramStory', 'TwitterPost'],
  CANVA_OPTIONS: {
    all_800: { iconName: 'image', type: 'SocialMedia' },
    custom: { iconName: 'image', type: 'SocialMedia' },
    fb: { iconName: 'facebook', type: 'FacebookPost' },
    google_my_business: { iconName: 'gmb', type: 'SocialMedia', width: 1200, height: 628 },
    ig_square: { iconName: 'instagram', type: 'InstagramPost', width: 1080, height: 1080 },
    ig_portrait: { iconName: 'instagram', type: 'InstagramPost', width: 1080, height: 1350 },
    ig_story: { iconName: 'instagram', type: 'InstagramStory', width: 1080, height: 1920 },
    li: { iconName: 'linkedin', type: 'SocialMedia', width: 1200, height: 627 },
    li_square: { iconName: 'linkedin', type: 'SocialMedia', width: 1080, height: 1080 },
    li_potrait: { iconName: 'linkedin', type: 'SocialMedia', width: 1080, height: 1920 },
    tw: { iconName: 'twitter', type: 'TwitterPost' },
  },

  /** Milliseconds between two polls of a live sync. */
  API_SYNC_DELAY: 10000,
  API_LIST_ITEMS_LIMIT: 50,
  COMMENT_API_LIST_ITEMS_LIMIT: 5,
  MESSAGES_API_LIST_ITEMS_LIMIT: 20,
  /** Milliseconds without a key press before a search runs. */
  TYPEAHEAD_DEBOUNCE_TIME: 300,

  URL_REGEX:
    // biome-ignore lint/complexity/noUselessEscapeInRegex: the very pattern that the service checks with
    /((http|ftp|https):\/\/)?[\w\-_]+(\.[\w\-_]+)+([\w\-\.,@?^=%&amp;:/~\+#]*[\w\-\@?^=%&amp;/~\+#])?/,
  EMAIL_REGEX:
    /^[a-zA-Z0-9.!#$%&'*+\\/=?^_`{|}~-]+@[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?(?:\.[a-zA-Z0-9](?:[a-zA-Z0-9-]{0,61}[a-zA-Z0-9])?)*$/,
  PHONE_REGEX: /^[-0-9+ ]*$/,

  CURRENCY_BASE_DEFINITIONS,
} as const;
