/** The vocabulary of automation rules. */
export const RuleConstants = {
  TYPES: ['inboundOnly', 'notificationOnly', 'post'],
  KEYWORD_SET_MODES: ['contains', 'exact'],
  WATCH_CONDITION_OPERATIONS: ['changed', 'changedTo', 'becameSet', 'becameEmpty', 'added', 'removed'],
  WATCH_MATCH_MODES: ['any', 'all'],
} as const;
