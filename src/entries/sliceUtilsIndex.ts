export { conversationsUtils } from '@/store/engage/conversations/conversationsUtils';
export { macrosUtils } from '@/store/engage/macros/macrosUtils';
export { initialNavFoldersState } from '@/store/engage/navFolders/reducer';
export { denormalizeMedia, normalizeMedia, normalizeMedias } from '@/store/publish/medias/mediasUtils';
export { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
export {
  classifyPostGroupLoadFailure,
  isRetryablePostGroupLoadState,
  POST_GROUP_LOAD_STATE_IDLE,
} from '@/store/publish/postGroups/loadState';
export {
  reconcilePostGroupAggregate,
  reconcilePostGroupMutation,
  reconcileSavedPost,
} from '@/store/publish/postGroups/reconciliation';
export { profilesUtils } from '@/store/workspace/profiles/profilesUtils';
export { storiesUtils } from '@/store/workspace/stories/storiesUtils';
export { initialUserState } from '@/store/workspace/user/reducer';
export { initialAppSettingsState } from '@/unmounted/store/appSettings/reducer';
export { calendarEventsUtils } from '@/unmounted/store/calendarEvents/calendarEventsUtils';
export { calendarsUtils } from '@/unmounted/store/calendars/calendarsUtils';
export { crmIntegrationObjectFieldsEntityId } from '@/unmounted/store/crmIntegrationObjectFields/objectFields';
export {
  CrmIntegrationObjectsLoaded,
  crmIntegrationObjectsEntityId,
} from '@/unmounted/store/crmIntegrationObjects/contactObjects';
export {
  normalizeNotificationItemsFilters,
  notificationItemsFilterKey,
} from '@/unmounted/store/notificationItems/filters';
export { NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE } from '@/unmounted/store/notificationItems/state';
export { reportsUtils } from '@/unmounted/store/reports/reportsUtils';
export { sharedLinksUtils } from '@/unmounted/store/sharedLinks/sharedLinksUtils';
