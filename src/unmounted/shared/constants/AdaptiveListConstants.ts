/** Limits of the lists that put a member's frequently used items first. */
export const AdaptiveListConstants = {
  FREQUENTLY_USED_LIST_DISPLAY_MAX_ITEMS: 5,
  FREQUENTLY_USED_ORIGINAL_ITEMS_THRESHOLD: 3,
  FREQUENTLY_USED_ITEMS_USE_THRESHOLD: 3,
  SUGGESTIONS_LIMIT: 5,
} as const;
