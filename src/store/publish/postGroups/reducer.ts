import type { PostGroupSnapshot, StoredPostGroup } from '@/shared/records/postGroup';
import { spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { postGroupsActions } from './actions';
import { classifyPostGroupLoadFailure, type PostGroupLoadState } from './loadState';

export type PostGroupsState = EntityState<StoredPostGroup> &
  SpacelessState & { loadStateById?: Record<string, PostGroupLoadState> };

const withLoadState = (
  state: PostGroupsState,
  id: string,
  loadState: PostGroupLoadState,
): PostGroupsState => ({ ...state, loadStateById: { ...state.loadStateById, [id]: loadState } });

const countPosts = ({ channelCustomizations }: Pick<StoredPostGroup, 'channelCustomizations'>) =>
  channelCustomizations.reduce((sum, { posts }) => sum + (posts?.length ?? 0), 0);

type Customization = StoredPostGroup['channelCustomizations'][number];

const detachPostRefs = (customization: Customization, postIds: readonly string[]): Customization => ({
  ...customization,
  posts: (customization.posts ?? []).filter(({ postId }) => !postIds.includes(postId)),
});

const hasPostRefs = ({ posts }: Customization) => Boolean(posts?.length);

/** What changes in a group without these posts: channels that are left with none go too. */
const removePostRefsFromGroup = (postGroup: StoredPostGroup, postIds: readonly string[]) => {
  const channelCustomizations = postGroup.channelCustomizations
    .map((customization) => detachPostRefs(customization, postIds))
    .filter(hasPostRefs);
  const removedCount = countPosts(postGroup) - countPosts({ channelCustomizations });
  return {
    channelCustomizations,
    channelIds: channelCustomizations.map(({ channelId }) => channelId),
    totalPosts: Math.max(0, (postGroup.totalPosts ?? 0) - removedCount),
  };
};

export const createPostGroupsReducer = (
  initialState: PostGroupsState,
  adapter: EntityAdapter<StoredPostGroup>,
) => {
  /** The whole group in place of the one that is held, unless it belongs to another organization. */
  const applySnapshot = (state: PostGroupsState, { postGroup }: PostGroupSnapshot) => {
    const { id, organizationId } = postGroup;
    const isForeign = state.organizationId && organizationId && state.organizationId !== organizationId;
    if (isForeign) return state;
    return withLoadState(adapter.addOne(postGroup, adapter.removeOne(id, state)), id, { status: 'ready' });
  };

  const removePostRefs = (state: PostGroupsState, id: string, postIds: readonly string[]) => {
    const postGroup = entityOf(state.entities, id);
    if (!postGroup || postIds.length === 0) return state;
    return adapter.updateOne({ id, changes: removePostRefsFromGroup(postGroup, postIds) }, state);
  };

  const reducer = createEntityReducer(initialState, adapter, postGroupsActions)
    .handleAction(postGroupsActions.fetchItem, (state, { payload: id }) =>
      withLoadState(state, id, { status: 'loading' }),
    )
    .handleAction(
      [postGroupsActions.fetchItem.success, postGroupsActions.reconcile],
      (state, { payload: snapshot }) => applySnapshot(state, snapshot),
    )
    .handleAnswer(postGroupsActions.fetchItem.fail, (state, { payload: error, meta: { payload: id } }) => {
      const loadState = classifyPostGroupLoadFailure(error);
      const next = loadState.status === 'not-found' ? adapter.removeOne(id, state) : state;
      return withLoadState(next, id, loadState);
    })
    .handleAction(
      [
        postGroupsActions.create.success,
        postGroupsActions.update.success,
        postGroupsActions.patch.success,
        postGroupsActions.patchChannelCustomization.success,
        postGroupsActions.approve.success,
        postGroupsActions.reject.success,
        postGroupsActions.recall.success,
      ],
      (state, { payload: postGroup }) => adapter.upsertOne(postGroup, state),
    )
    .handleAction(postGroupsActions.delete.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(
      [postGroupsActions.deletePosts.success, postGroupsActions.evictPosts.success],
      (state, { payload: { postGroupId, postIds } }) => removePostRefs(state, postGroupId, postIds),
    )
    .handleAction(spaceEntityActions.setCurrentItemId, (state) => ({ ...state, currentItemId: undefined }));

  return dropWithOrganization(reducer, initialState);
};
