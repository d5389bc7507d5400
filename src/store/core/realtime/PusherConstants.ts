/** Names of the events that travel on the realtime channels. */
export const PusherConstants = {
  PUSHER_SUBSCRIPTION_SUCCESS: 'pusher:subscription_succeeded',
  PUSHER_MEMBER_ADDED: 'pusher:member_added',
  PUSHER_MEMBER_REMOVED: 'pusher:member_removed',
  MEMBER_STATUS_UPDATED: 'memberStatusUpdated',
  WATCHERS_UPDATED_EVENT_NAME: 'watchersUpdated',
  TAGGING_UPDATED_EVENT_NAME: 'taggingsUpdated',
  /** Sent by the app itself. */
  PUSHER_COLLISION_EVENT_NAME: 'client-collision-update',
  CONVERSATION_UPDATED_PUSHER_EVENT: 'engageConversationUpdated',
  CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT: 'messageUpdated',
  CONVERSATION_MESSAGE_DELETED_PUSHER_EVENT: 'messageDeleted',
  STORY_CREATED_EVENT_NAME: 'storyCreated',
  STORY_DELETED_EVENT_NAME: 'storyDeleted',
  STORY_UPDATED_EVENT_NAME: 'storyUpdated',
  PUSHER_ASSET_UPDATED_EVENT_NAME: 'assetUpdated',
  PUSHER_ASSET_CREATED_EVENT_NAME: 'assetCreated',
  PUBLISH_POST_UPDATED_PUSHER_EVENT: 'postUpdated',
  PUBLISH_POST_DELETED_PUSHER_EVENT: 'postDeleted',
} as const;
