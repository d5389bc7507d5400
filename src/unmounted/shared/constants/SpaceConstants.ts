/** The vocabulary of a space's conversation options. */
export const SpaceConstants = {
  CONTACT_CONVERSATION_ORDERS: ['latest', 'open', 'priority', 'privateFirst'],
  COMMENT_CONVERSATION_STRATEGIES: ['contact_thread', 'comment'],
  PRIVATE_MESSAGE_CONVERSATION_STRATEGIES: ['contact', 'reply_gap_days', 'message'],
  PRIVATE_MESSAGE_CONVERSATION_REPLY_GAP_DAYS_DEFAULT: 7,
  PRIVATE_MESSAGE_CONVERSATION_REPLY_GAP_DAYS_MIN: 1,
  PRIVATE_MESSAGE_CONVERSATION_REPLY_GAP_DAYS_MAX: 365,
} as const;
