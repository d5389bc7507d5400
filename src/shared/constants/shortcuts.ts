/**
 * Lists the names of the shortcuts and of their categories, and derives a union type from each
 * list.
 */
export const SHORTCUT_CATEGORIES = ['engage', 'notifications', 'others'] as const;

/**
 * A name added here widens `ShortcutType`, so a full record over that type stops compiling until
 * it has an entry for the new name.
 */
export const SHORTCUT_TYPES = [
  'macroInsert',
  'conversationAddToInbox',
  'conversationAssign',
  'conversationOpen',
  'conversationClose',
  'conversationPrev',
  'conversationNext',
  'conversationReplyCloseOrOpen',
  'conversationReply',
  'conversationDetailToggle',
  'conversationPriorityToggle',
  'conversationSentiment',
  'conversationSnooze',
  'conversationFetch',
  'noteAdd',
  'sidenavToggle',
  'shortcutsList',
  'dialogClose',
  'sidenavClose',
  'notificationNext',
  'notificationPrev',
  'notificationOpen',
  'notificationToggleRead',
  'notificationArchive',
  'notificationMarkAllRead',
  'notificationArchiveAll',
  'notificationUnreadFilter',
  'notificationSwitchTab',
  'notificationSpaceFilter',
  'notificationShortcuts',
] as const;

export type ShortcutCategory = (typeof SHORTCUT_CATEGORIES)[number];
export type ShortcutType = (typeof SHORTCUT_TYPES)[number];
