/**
 * Defines the names of networks, profiles, conversations and filter fields, and derives the types
 * from those values. The filter tables form a chain: a field name leads to a data type, and the
 * data type to a multiple flag, an input and, for some, a list of choices. For example, `networks`
 * leads to `socialNetwork`, which is multiple, uses a `select` and offers `CHANNELS`. The
 * constants are computed from one another when the module loads, so each has to stand above those
 * that read it.
 */
const SOCIAL_NETWORKS = [
  'facebook',
  'instagram',
  'twitter',
  'linkedin',
  'youtube',
  'gmb',
  'pinterest',
  'tiktok',
  'threads',
  'bluesky',
] as const;

/**
 * `LOGIN_CHANNELS` and `CHANNELS` pick up a name added here, and the `Channel` type does too.
 * `bluesky` keeps its earlier place among the social networks, because a set keeps the first
 * position of a repeated value.
 */
const ADD_CHANNEL_SUPPORTED_CHANNELS = ['line', 'playstore', 'appstore', 'bluesky', 'trustpilot'] as const;

export type SocialNetwork = (typeof SOCIAL_NETWORKS)[number];
/**
 * The names written out here are repeated in `CHANNELS`, and a new one has to be added in both
 * places: the compiler accepts a `CHANNELS` that lacks a member of this union. It does insist on
 * an entry in `NETWORK_PROFILE_TYPES` and in `SN_COLORS`.
 */
export type Channel =
  | SocialNetwork
  | (typeof ADD_CHANNEL_SUPPORTED_CHANNELS)[number]
  | 'wechat'
  | 'whatsapp'
  | 'apple_business'
  | 'reddit'
  | 'web'
  | 'meta';

// A set: "bluesky" is a publishing network and can be added by hand as well.
const CHANNELS: readonly Channel[] = [
  ...new Set<Channel>([
    ...SOCIAL_NETWORKS,
    ...ADD_CHANNEL_SUPPORTED_CHANNELS,
    'wechat',
    'whatsapp',
    'apple_business',
    'reddit',
    'web',
    'meta',
  ]),
];

/**
 * Maps each channel to the profile types that belong to it. A channel can have several, as
 * `instagram` does, or none, as `web` and `meta`, so the first element may be undefined.
 * `satisfies` checks that all channels are present and keeps the literal names, from which
 * `ProfileType` is built.
 */
const NETWORK_PROFILE_TYPES = {
  twitter: ['tw_profile'],
  facebook: ['fb_page'],
  instagram: ['fb_ig_business', 'ig_business'],
  linkedin: ['li_company'],
  gmb: ['gmb_location'],
  youtube: ['yt_channel'],
  pinterest: ['pint_business'],
  playstore: ['playstore_app'],
  appstore: ['aas_app'],
  bluesky: ['bluesky_profile'],
  apple_business: ['apple_business_profile'],
  wechat: ['wechat_business'],
  whatsapp: ['whatsapp_business_phone'],
  line: ['line_business'],
  tiktok: ['tt_profile'],
  reddit: ['reddit_user'],
  threads: ['threads_profile'],
  web: [],
  meta: [],
  trustpilot: ['trustpilot_profile'],
} as const satisfies Record<Channel, readonly string[]>;

/**
 * Types that stand under no channel in the table above, so a search there for the channel of
 * `fb_ad_account` finds nothing. They follow the channels' own types in `PROFILE_TYPES`.
 */
const OTHER_PROFILE_TYPES = [
  'fb_ad_account',
  'fb_profile',
  'li_people',
  'li_showcase',
  'pint_user',
  'fb_page_backed_ig',
  'google_profile',
  'linkedin_ad_account',
  'tiktok_ad_account',
] as const;

/**
 * Looks up the tuples of all channels at once and takes their elements. The empty tuples
 * contribute `never`, which vanishes from a union.
 */
export type ProfileType =
  (typeof NETWORK_PROFILE_TYPES)[Channel][number] | (typeof OTHER_PROFILE_TYPES)[number];

/**
 * `CommonConstants` holds the same list on its own, so a change here has to be made there too.
 */
const GENDERS = ['M', 'F', 'U'] as const;
const SENTIMENTS = ['POSITIVE', 'NEUTRAL', 'NEGATIVE', 'MIXED'] as const;
/**
 * Real booleans, not the words. They are the choices offered for the data type `boolean`.
 */
const BOOLEANS = [true, false] as const;

export type Sentiment = (typeof SENTIMENTS)[number];

/**
 * Also the choices for the data types `commentType` and `messageType`, so a new entry appears in
 * those filters too. Some names, such as `fb_comment` and `gmb_review`, are external part types as
 * well; a name alone does not tell a conversation from one of its parts.
 */
const CONVERSATION_TYPES = [
  'fb_ad_comment',
  'fb_comment',
  'fb_mention',
  'fb_pm',
  'fb_rating_comment',
  'fb_rating',
  'fb_visitor_post',
  'gmb_question',
  'gmb_review',
  'ig_ad_comment',
  'ig_comment',
  'ig_dm',
  'ig_mention',
  'li_comment',
  'li_mention',
  'tw_dm',
  'tw_keyword',
  'tw_mention',
  'tw_quoted_tweet',
  'tw_retweet',
  'yt_comment',
  'yt_search_video',
  'threads_reply',
  'threads_keyword_post',
  'reddit_search_post',
  'rss_feed_item',
] as const;

/** What happened inside the inbox: a state, a sentiment, an assignment, a note. */
const CONVERSATION_PART_TYPES_INTERNAL = [
  'open',
  'close',
  'snoozed',
  'spam',
  'sentiment',
  'priority',
  'assignment',
  'note',
] as const;
/** What came from a network. */
const CONVERSATION_PART_TYPES_EXTERNAL = [
  'fb_comment',
  'fb_message',
  'fb_post',
  'fb_private_replied',
  'fb_rating_story',
  'fb_sticker',
  'fb_visitor_post',
  'gmb_answer',
  'gmb_question',
  'gmb_review',
  'ig_ad_comment',
  'ig_ad_post',
  'ig_comment',
  'ig_mention_comment',
  'ig_mention_post',
  'ig_message',
  'ig_post',
  'li_comment',
  'li_post',
  'tweet',
  'tw_message',
  'yt_comment',
  'yt_video',
  'ig_hashtag_post',
] as const;
/**
 * Broader kinds, without a network prefix. They come last in `CONVERSATION_PART_TYPES`; `tweet` is
 * an external part type too and therefore appears there twice, which matters to code that uses the
 * entries as unique keys.
 */
const CONVERSATION_SUB_PART_TYPES = ['comment', 'log', 'message', 'post', 'publishPost', 'tweet'] as const;

export type ConversationType = (typeof CONVERSATION_TYPES)[number];

/**
 * Tells whether an operator needs a value beside it; `null` and `notNull` stand alone. The keys
 * are the texts "null" and "notNull", and their order here is that of `COMPARISON_OPERATORS`.
 * `FilterConstants.FIELD_TYPE_VALUE` is a separate table with more operators, among them `eq` and
 * `abs-gt`, so an operator valid there may be missing here.
 */
const COMPARISON_OPERATORS_HAS_VALUE_MAP = {
  in: true,
  notIn: true,
  lt: true,
  lte: true,
  gt: true,
  gte: true,
  startsWith: true,
  endsWith: true,
  contains: true,
  notContains: true,
  null: false,
  notNull: false,
} as const;

type ComparisonOperator = keyof typeof COMPARISON_OPERATORS_HAS_VALUE_MAP;

/**
 * True where a filter of this data type can hold several values. The flag does not follow from the
 * input: `boolean` uses a `select` but is single, while `deviceType` is multiple with a `text`
 * input.
 */
const DATA_TYPE_MULTIPLE_FLAG_MAP = {
  boolean: false,
  float: false,
  integer: false,
  string: false,
  date: false,
  dateIntervalSecond: false,
  language: true,
  socialNetwork: true,
  sentiment: true,
  deviceType: true,
  gender: true,
  messageProperty: true,
  commentType: true,
  conversationType: true,
  messageType: true,
  engageBrandKeyword: true,
  socialProfile: true,
  socialProfileGroup: true,
  spaceMember: true,
  tag: true,
  unknown: false,
} as const;

type DataType = keyof typeof DATA_TYPE_MULTIPLE_FLAG_MAP;

/**
 * `never` is an ordinary text in this list: it marks a data type for which there is no input, as
 * with `unknown`.
 */
const DATA_TYPE_INPUT_TYPES = ['select', 'text', 'number', 'date', 'boolean', 'never'] as const;

type DataTypeInputType = (typeof DATA_TYPE_INPUT_TYPES)[number];

/**
 * Has to cover each `DataType`: a type added to the flag table does not compile until it has an
 * input here. The inputs for numbers differ, `number` for `integer` but `text` for `float`.
 */
const DATA_TYPE_VALUE_INPUT_TYPE_MAP = {
  boolean: 'select',
  float: 'text',
  integer: 'number',
  string: 'text',
  date: 'date',
  dateIntervalSecond: 'number',
  language: 'select',
  socialNetwork: 'select',
  sentiment: 'select',
  deviceType: 'text',
  gender: 'select',
  messageProperty: 'select',
  commentType: 'select',
  conversationType: 'select',
  messageType: 'select',
  engageBrandKeyword: 'select',
  socialProfile: 'select',
  socialProfileGroup: 'select',
  spaceMember: 'select',
  tag: 'select',
  unknown: 'never',
} as const satisfies Record<DataType, DataTypeInputType>;

// Some fields name a data type that the filters do not know: they have neither flag nor input.
const FIELD_DATA_TYPE_MAP = {
  actor: 'spaceMember',
  age: 'integer',
  brandKeyword: 'engageBrandKeyword',
  channels: 'channels',
  city: 'string',
  commentType: 'commentType',
  contact: 'unknown',
  contactTag: 'tag',
  conversationAssignedTo: 'spaceMember',
  conversationPartType: 'unknown',
  conversationPriority: 'boolean',
  conversationType: 'conversationType',
  country: 'string',
  dataSources: 'dataSources',
  date: 'date',
  dayOfWeek: 'integer',
  deviceType: 'deviceType',
  facebookStoryType: 'unknown',
  gender: 'gender',
  hourOfDay: 'integer',
  industry: 'unknown',
  instagramStoryId: 'instagramStoryId',
  isBrandPost: 'boolean',
  isFirstClose: 'boolean',
  isFirstReply: 'boolean',
  isHidden: 'boolean',
  language: 'language',
  locale: 'unknown',
  message: 'string',
  messageApprovalWorkflow: 'messageApprovalWorkflow',
  messageProperty: 'messageProperty',
  messageType: 'messageType',
  month: 'integer',
  networks: 'socialNetwork',
  operatingSystem: 'unknown',
  outboundPostState: 'outboundPostState',
  post: 'unknown',
  postType: 'unknown',
  profileTab: 'unknown',
  publishCategory: 'unknown',
  publishPostLogType: 'unknown',
  publishPostRejectionReason: 'unknown',
  quarter: 'integer',
  range: 'range',
  reviewUpdatedAfterReply: 'unknown',
  searchAppearance: 'searchAppearance',
  searchKeyword: 'searchKeyword',
  sentiment: 'sentiment',
  socialNetwork: 'socialNetwork',
  socialProfile: 'socialProfile',
  sourceType: 'unknown',
  starRating: 'unknown',
  starRatingImpact: 'unknown',
  starRatingWithComment: 'unknown',
  storyType: 'storyType',
  tag: 'tag',
  users: 'spaceMember',
  week: 'integer',
  word: 'string',
  year: 'integer',
  yearMonth: 'integer',
  yearWeek: 'integer',
} as const;

/**
 * Taken from the keys of the map, so a new field needs a data type there first.
 */
type FieldName = keyof typeof FIELD_DATA_TYPE_MAP;

/**
 * `Object.keys` is typed as plain strings, hence the cast. The names come in the order in which
 * the map is written.
 */
const FIELD_NAMES = Object.keys(FIELD_DATA_TYPE_MAP) as readonly FieldName[];

/**
 * Gives each field null first and then overrides some of them. The spread has to stay on top,
 * otherwise its nulls would replace the values below: `age` ends up as 0 and `city` stays null.
 * Since 0 and false are real defaults here, compare with null to find out whether a field has one.
 * The cast keeps the field names in the type, which `Object.fromEntries` would widen to any
 * string.
 */
const FIELD_DATA_TYPE_DEFAULT = {
  ...(Object.fromEntries(FIELD_NAMES.map((name) => [name, null])) as Record<FieldName, null>),
  age: 0,
  conversationPriority: true,
  gender: 'M',
  week: 1,
  month: 1,
  dayOfWeek: 1,
  hourOfDay: 1,
  isBrandPost: false,
  isHidden: false,
} as const;

/** The vocabulary of the service's records. Values are compared and sent exactly as written. */
export const EntityConstants = {
  IDENTIFIER_KEYS: ['id'],
  SOCIAL_NETWORKS,
  ADD_CHANNEL_SUPPORTED_CHANNELS,
  CHANNELS,
  EXTERNAL_CHANNELS: SOCIAL_NETWORKS.filter((network) => network !== 'bluesky'),
  LOGIN_EXCLUDED_SOCIAL_NETWORKS: ['web', 'meta'],
  AD_ACCOUNT_NETWORKS: ['facebook', 'linkedin', 'tiktok'],
  LOGIN_CHANNELS: [...CHANNELS, 'instagram_facebook_login'],
  PRODUCTION_EXCLUDED_SOCIAL_NETWORKS: ['apple_business', 'wechat'],
  CSV_EXCLUDED_SOCIAL_NETWORKS: ['youtube', 'pinterest', 'tiktok'],
  GENDERS,
  SENTIMENTS,
  BOOLEANS,
  NETWORK_PROFILE_TYPES,
  PROFILE_TYPES: [
    ...Object.values(NETWORK_PROFILE_TYPES).flat(),
    ...OTHER_PROFILE_TYPES,
  ] as readonly ProfileType[],
  COMMENT_TYPES: [
    'fb_comment',
    'ig_ad_comment',
    'ig_comment',
    'ig_mentioned_comment',
    'li_comment',
    'yt_comment',
  ],
  CONVERSATION_TYPES,
  CONVERSATION_PART_TYPES_INTERNAL,
  CONVERSATION_PART_TYPES_EXTERNAL,
  CONVERSATION_SUB_PART_TYPES,
  CONVERSATION_PART_TYPES: [
    ...CONVERSATION_PART_TYPES_INTERNAL,
    ...CONVERSATION_PART_TYPES_EXTERNAL,
    ...CONVERSATION_SUB_PART_TYPES,
  ],
  CONVERSATION_INBOX_SOURCES: ['inbox', 'listening'],
  MESSAGE_PROPERTIES: ['hasLinks', 'hasMentions'],
  COMPARISON_OPERATORS: Object.keys(COMPARISON_OPERATORS_HAS_VALUE_MAP) as readonly ComparisonOperator[],
  COMPARISON_OPERATORS_HAS_VALUE_MAP,
  LOGICAL_OPERATORS: ['and', 'or'],
  DATA_TYPES: Object.keys(DATA_TYPE_MULTIPLE_FLAG_MAP) as readonly DataType[],
  DATA_TYPE_MULTIPLE_FLAG_MAP,
  DATA_TYPE_INPUT_TYPES,
  DATA_TYPE_VALUE_INPUT_TYPE_MAP,
  DATA_TYPE_DEFAULT_VALUES_MAP: {
    sentiment: SENTIMENTS,
    boolean: BOOLEANS,
    socialNetwork: CHANNELS,
    commentType: CONVERSATION_TYPES,
    conversationType: CONVERSATION_TYPES,
    messageType: CONVERSATION_TYPES,
  },
  FIELD_NAMES,
  FIELD_DATA_TYPE_MAP,
  FIELD_DATA_TYPE_DEFAULT,
} as const;
