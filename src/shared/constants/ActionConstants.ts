/**
 * Names the automatic actions in small literal tuples and joins them into groups, a union type, an
 * icon table and the lists that the app picks from. Everything is derived from the tuples, so a
 * name added to one reaches its group, `ActionType` and each list that spreads that tuple. A new
 * tuple must be spread by hand into a group and into `ACTIONS_WITH_DATA` or
 * `MACRO_ALLOWED_ACTIONS` where it belongs there. `MACRO_ALLOWED_ACTIONS` spells out
 * `privateReply` instead of spreading this tuple, so a new reply action does not become available
 * to macros by itself.
 */
const REPLY_ACTIONS = ['privateReply', 'publicReply'] as const;
const COMMENT_ACTIONS = ['commentHide', 'commentUnhide', 'commentDelete'] as const;
/**
 * `ACTIONS_WITH_DATA` spreads this narrower tuple, so `conversationPriority`, which is added only
 * in the next one, does not count as an action with data.
 */
const CONVERSATION_ACTIONS_WITH_DATA = [
  'conversationAssign',
  'conversationState',
  'watcherAdd',
  'engageInboxMove',
] as const;
const CONVERSATION_ACTIONS = [...CONVERSATION_ACTIONS_WITH_DATA, 'conversationPriority'] as const;
const SENTIMENT_ACTIONS_WITH_DATA = ['sentimentSet'] as const;
/**
 * The same array under a second name, not a copy. A sentiment action without data would need a
 * spread here, as the conversation actions have.
 */
const SENTIMENT_ACTIONS = SENTIMENT_ACTIONS_WITH_DATA;
const POST_ACTIONS = ['postReject', 'postApprovalAdd', 'iconSet'] as const;
const TAG_ACTIONS = ['tagAdd', 'tagRemove'] as const;
const CONTACT_TAG_ACTIONS = ['contactTagAdd', 'contactTagRemove'] as const;
const NOTIFICATION_ACTIONS = [
  'slackNotify',
  'pushNotify',
  'emailNotify',
  'externalEmailNotify',
  'msTeamConnectorNotify',
] as const;
const ENGAGE_CUSTOM_FIELD_ACTIONS = ['conversationCustomFieldUpdate', 'contactCustomFieldUpdate'] as const;
const PUBLISH_CUSTOM_FIELD_ACTIONS = ['postCustomFieldUpdate'] as const;

/**
 * The order of the keys matters: `ACTIONS` flattens the values in this order, so replies come
 * first and custom fields last, 26 names in all.
 */
const ACTION_GROUPS = {
  reply: REPLY_ACTIONS,
  comment: COMMENT_ACTIONS,
  conversation: CONVERSATION_ACTIONS,
  sentiment: SENTIMENT_ACTIONS,
  post: POST_ACTIONS,
  tag: [...TAG_ACTIONS, ...CONTACT_TAG_ACTIONS],
  notification: NOTIFICATION_ACTIONS,
  customField: [...PUBLISH_CUSTOM_FIELD_ACTIONS, ...ENGAGE_CUSTOM_FIELD_ACTIONS],
} as const;

/**
 * Indexes first by group and then by position, which gives the union of all names in the groups. A
 * tuple that no group holds adds nothing to it.
 */
export type ActionType = (typeof ACTION_GROUPS)[keyof typeof ACTION_GROUPS][number];

/**
 * `satisfies` rejects a missing or a surplus action while each icon keeps its literal type. Icons
 * are not unique: `tagRemove` and `contactTagRemove` share `remove-tag`, so an icon cannot be
 * traced back to its action.
 */
const ACTION_ICONS = {
  privateReply: 'reply-privately',
  publicReply: 'reply',
  commentHide: 'hide-comment',
  commentUnhide: 'show-comment',
  commentDelete: 'delete',
  conversationAssign: 'assigned-to',
  conversationState: 'close-conversation',
  watcherAdd: 'notifications',
  engageInboxMove: 'engage',
  conversationPriority: 'priority-filled',
  sentimentSet: 'sentiment',
  postReject: 'rejection-reason',
  postApprovalAdd: 'approver-is',
  iconSet: 'post-status-type',
  tagAdd: 'tag',
  tagRemove: 'remove-tag',
  contactTagAdd: 'add-tag-to-contact',
  contactTagRemove: 'remove-tag',
  slackNotify: 'slack',
  pushNotify: 'notifications',
  emailNotify: 'tag-user',
  externalEmailNotify: 'tag-user',
  msTeamConnectorNotify: 'microsoft-teams-blk',
  postCustomFieldUpdate: 'custom-field',
  conversationCustomFieldUpdate: 'custom-field',
  contactCustomFieldUpdate: 'custom-field',
} as const satisfies Record<ActionType, string>;

/** What rules and saved replies do by themselves. The lists keep the order in which screens show them. */
export const ActionConstants = {
  REPLY_ACTIONS,
  COMMENT_ACTIONS,
  CONVERSATION_ACTIONS_WITH_DATA,
  CONVERSATION_ACTIONS,
  SENTIMENT_ACTIONS_WITH_DATA,
  SENTIMENT_ACTIONS,
  POST_ACTIONS,
  TAG_ACTIONS,
  CONTACT_TAG_ACTIONS,
  NOTIFICATION_ACTIONS,
  ENGAGE_CUSTOM_FIELD_ACTIONS,
  PUBLISH_CUSTOM_FIELD_ACTIONS,
  ACTION_GROUPS,
  ACTIONS: Object.values(ACTION_GROUPS).flat() as readonly ActionType[],
  /** They say more than their type: whom to assign, which tags to add. */
  ACTIONS_WITH_DATA: [
    ...REPLY_ACTIONS,
    ...CONVERSATION_ACTIONS_WITH_DATA,
    ...SENTIMENT_ACTIONS_WITH_DATA,
    ...POST_ACTIONS,
    ...TAG_ACTIONS,
    ...CONTACT_TAG_ACTIONS,
    ...NOTIFICATION_ACTIONS,
    ...PUBLISH_CUSTOM_FIELD_ACTIONS,
    ...ENGAGE_CUSTOM_FIELD_ACTIONS,
  ],
  MACRO_ALLOWED_ACTIONS: [
    'privateReply',
    ...COMMENT_ACTIONS,
    ...CONVERSATION_ACTIONS,
    ...TAG_ACTIONS,
    ...CONTACT_TAG_ACTIONS,
    ...NOTIFICATION_ACTIONS,
    ...ENGAGE_CUSTOM_FIELD_ACTIONS,
  ],
  ACTION_ICONS,
  /** A reply is written beforehand, or by the assistant. */
  REPLY_ACTION_MODES: ['preset', 'ai'],
  /** How many earlier messages the assistant reads. */
  REPLY_AI_HISTORY_MESSAGE_COUNT_DEFAULT: 15,
  REPLY_AI_HISTORY_MESSAGE_COUNT_MIN: 1,
  REPLY_AI_HISTORY_MESSAGE_COUNT_MAX: 50,
} as const;
