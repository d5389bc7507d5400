export { useSyncEngageFolderOpenCounts } from '@/screens/engage/inbox/useSyncEngageFolderOpenCounts';
export { useSyncEngageInboxConversations } from '@/screens/engage/inbox/useSyncEngageInboxConversations';
export { useSyncInboxCollisions } from '@/screens/engage/inbox/useSyncInboxCollisions';
export { useSyncPlannerPosts } from '@/screens/planner/useSyncPlannerPosts';
export { useSyncSpace } from '@/screens/space/useSyncSpace';
export { useSyncSpaceEntities } from '@/screens/space/useSyncSpaceEntities';
