import type { PostGroup, PostGroupSnapshot, StoredPostGroup } from '@/shared/records/postGroup';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type PostsOfGroup = { postGroupId: string; postIds: string[] };

/** The payload is the group's id where no other is given. Successes carry the group as the store keeps it. */
export const postGroupsActions = {
  ...entityActionsBuilder('@postGroups')<StoredPostGroup>(),

  /** What the service holds now, in place of what is held here. */
  reconcile: createActionFactory('@postGroups/reconcile')<PostGroupSnapshot>(),
  invalidateInsights: createActionFactory('@postGroups/invalidateInsights')<string>(),

  ...requestActions('@postGroups/fetchItem')<string, PostGroupSnapshot>(),
  ...requestActions('@postGroups/create')<{ spaceId: string; postGroup: object }, StoredPostGroup>(),
  ...requestActions('@postGroups/preview')<{ spaceId: string; postGroup: object }, unknown>(),
  ...requestActions('@postGroups/update')<{ id: string; postGroup: object }, StoredPostGroup>(),
  ...requestActions('@postGroups/patch')<{ id: string; patch: Partial<PostGroup> }, StoredPostGroup>(),
  ...requestActions('@postGroups/updateTags')<{ id: string; tags: string[] }, StoredPostGroup>(),
  ...requestActions('@postGroups/patchChannelCustomization')<
    { id: string; channelAccessId: string; patch: object },
    StoredPostGroup
  >(),
  ...requestActions('@postGroups/delete')<string, string>(),
  ...requestActions('@postGroups/approve')<string, StoredPostGroup>(),
  ...requestActions('@postGroups/reject')<{ id: string; body: object }, StoredPostGroup>(),
  ...requestActions('@postGroups/recall')<string, StoredPostGroup>(),
  ...requestActions('@postGroups/deletePosts')<PostsOfGroup, PostsOfGroup>(),
  ...requestActions('@postGroups/evictPosts')<PostsOfGroup, PostsOfGroup>(),
};

export default postGroupsActions;
