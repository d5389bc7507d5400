const PUBLISH_NOTIFICATION_KEYS = [
  'approversPublishPost',
  'publishPostPublished',
  'publishPostApproved',
  'publishPostFailed',
  'publishPostRejected',
  'publishPostSuggestion',
] as const;
const APPROVAL_NOTIFICATION_KEYS = ['approvalRequiredUrgent', 'approvalExpiredReminder'] as const;
const ENGAGE_NOTIFICATION_KEYS = ['engageAssignedToMe', 'conversationAddedToInbox'] as const;
const COLLAB_NOTIFICATION_KEYS = ['watchers'] as const;
const ACTIVITY_NOTIFICATION_KEYS = ['mentions', 'automationRules', 'sharedLinkActivity'] as const;
const ACCOUNT_CHANNELS_NOTIFICATION_KEYS = ['channelAlerts'] as const;

const GUEST_PUBLISH_NOTIFICATION_KEYS = ['approversPublishPost'] as const;
const GUEST_APPROVAL_NOTIFICATION_KEYS = ['approvalRequiredUrgent', 'approvalExpiredReminder'] as const;
const GUEST_ENGAGE_NOTIFICATION_KEYS = [] as const;
const GUEST_COLLAB_NOTIFICATION_KEYS = ['watchers'] as const;
const GUEST_ACTIVITY_NOTIFICATION_KEYS = [] as const;
const GUEST_ACCOUNT_CHANNELS_NOTIFICATION_KEYS = [] as const;

/** The keys of a member's notification settings by section, and the subsets that guests have. */
export const NotificationConstants = {
  PUBLISH_NOTIFICATION_KEYS,
  APPROVAL_NOTIFICATION_KEYS,
  ENGAGE_NOTIFICATION_KEYS,
  COLLAB_NOTIFICATION_KEYS,
  ACTIVITY_NOTIFICATION_KEYS,
  ACCOUNT_CHANNELS_NOTIFICATION_KEYS,
  NOTIFICATION_KEYS: [
    ...PUBLISH_NOTIFICATION_KEYS,
    ...APPROVAL_NOTIFICATION_KEYS,
    ...ENGAGE_NOTIFICATION_KEYS,
    ...COLLAB_NOTIFICATION_KEYS,
    ...ACTIVITY_NOTIFICATION_KEYS,
    ...ACCOUNT_CHANNELS_NOTIFICATION_KEYS,
  ],
  NOTIFICATION_TYPES: ['mobile', 'toast', 'email'],
  NOTIFICATION_SECTIONS: ['publish', 'approval', 'engage', 'collab', 'activity', 'accountChannels'],
  GUEST_PUBLISH_NOTIFICATION_KEYS,
  GUEST_APPROVAL_NOTIFICATION_KEYS,
  GUEST_ENGAGE_NOTIFICATION_KEYS,
  GUEST_COLLAB_NOTIFICATION_KEYS,
  GUEST_ACTIVITY_NOTIFICATION_KEYS,
  GUEST_ACCOUNT_CHANNELS_NOTIFICATION_KEYS,
  GUEST_NOTIFICATION_KEYS: [
    ...GUEST_PUBLISH_NOTIFICATION_KEYS,
    ...GUEST_APPROVAL_NOTIFICATION_KEYS,
    ...GUEST_ENGAGE_NOTIFICATION_KEYS,
    ...GUEST_COLLAB_NOTIFICATION_KEYS,
    ...GUEST_ACTIVITY_NOTIFICATION_KEYS,
    ...GUEST_ACCOUNT_CHANNELS_NOTIFICATION_KEYS,
  ],
  GUEST_NOTIFICATION_TYPES: ['email'],
} as const;

export const NOTIFICATION_ITEM_STATES = ['read', 'unread', 'cleared'] as const;
export const NOTIFICATION_ITEM_UPDATE_REASONS = [
  'created',
  'storyAdded',
  'statusChanged',
  'approvalSettled',
] as const;
export const NOTIFICATION_ITEM_BULK_OPERATIONS = ['markAllRead', 'clearAll'] as const;
