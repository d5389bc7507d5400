/** What another member does on a conversation. The numbers travel between the apps. */
export enum CollisionType {
  View = 0,
  Note = 1,
  Reply = 2,
}

const UPDATED_AT_SORT_OPTIONS = [
  { sortDir: 'DESC', sortBy: 'updatedAt' },
  { sortDir: 'ASC', sortBy: 'updatedAt' },
] as const;
const LAST_REPLIED_SORT_OPTIONS = [{ sortDir: 'DESC', sortBy: 'lastRepliedAt' }] as const;
const WAITING_SINCE_SORT_OPTIONS = [{ sortDir: 'ASC', sortBy: 'waitingSince' }] as const;
const PRIORITY_SORT_OPTIONS = [{ sortDir: 'DESC', sortBy: 'priority' }] as const;

const EDITABLE_ENGAGE_FOLDER_TYPES = [
  'engage_inbox_views',
  'engage_inboxes',
  'engage_brand_keywords',
] as const;
const ENGAGE_FOLDER_TYPES = ['engage_my_views', ...EDITABLE_ENGAGE_FOLDER_TYPES] as const;

/** The vocabulary of the shared inbox. */
export const EngageConstants = {
  UNKNOWN_INBOX: '<Unknown>',
  INBOX_NAME_MAX_LENGTH: 32,
  UPDATED_AT_SORT_OPTIONS,
  LAST_REPLIED_SORT_OPTIONS,
  WAITING_SINCE_SORT_OPTIONS,
  PRIORITY_SORT_OPTIONS,
  CONVERSATION_SORT_OPTIONS: [
    ...UPDATED_AT_SORT_OPTIONS,
    ...LAST_REPLIED_SORT_OPTIONS,
    ...WAITING_SINCE_SORT_OPTIONS,
    ...PRIORITY_SORT_OPTIONS,
  ],
  CONVERSATION_STATES: ['OPEN', 'CLOSE', 'SNOOZED'],
  DEFAULT_CONVERSATION_STATE: 'CLOSE',
  EDITABLE_ENGAGE_FOLDER_TYPES,
  /** They also name the endpoints of the folders' entries. */
  ENGAGE_FOLDER_TYPES,
  COLLISION_TYPES: CollisionType,
  /** Which entries of a conversation's history are shown. */
  STORIES: ['none', 'allLogs', 'comments', 'externalComments'],
  /** Protected health information, personal information, the customer's wish, others. */
  PURGE_REASON_CODES: ['phi', 'pii', 'userRequested', 'other'],
  /** Written by the service when a message has gone from its network. */
  SYSTEM_DELETE_REASON_CODES: ['network_reported_deleted'],
  MESSAGE_REACTIONS: [
    'LIKE',
    'PRAISE',
    'EMPATHY',
    'INTEREST',
    'APPRECIATION',
    'ENTERTAINMENT',
    'LOVE',
    'WOW',
    'HAHA',
    'SORRY',
    'ANGRY',
  ],
  BRAND_KEYWORD_TYPES: [
    'tw_keyword',
    'ig_hashtag',
    'reddit_search',
    'yt_search',
    'web_search',
    'rss_feed',
    'threads_keyword',
  ],
} as const;

export type EngageFolderType = (typeof ENGAGE_FOLDER_TYPES)[number];
