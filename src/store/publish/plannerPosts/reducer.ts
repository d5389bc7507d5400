import { isNotFound } from '@/api/http/ApiError';
import type { PostSuggestion, StoredPublishPost } from '@/shared/records/publishPost';
import { spaceEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, handleIdReads, type SpacelessState } from '@/store/core/spacelessReads';
import { postGroupsActions } from '../postGroups/actions';
import { plannerPostsActions } from './actions';
import { plannerPostsUtils } from './plannerPostsUtils';
import { POST_CHANGES } from './postChanges';

export type PlannerPostsState = EntityState<StoredPublishPost> &
  SpacelessState & {
    /** Posts that were not read again since the member last chose a space, or since a list no longer had them. */
    staleIds?: Record<string, true>;
    /** Deleted by the member: an answer that was on its way still tells of them. */
    deletedIds?: Record<string, true>;
  };

/**
 * Answers can overtake each other: a page that was asked for before an approval still shows the post as it was.
 */
const isOutdated = ({ deletedIds, entities }: PlannerPostsState, { id, updatedAt }: StoredPublishPost) => {
  if (deletedIds && Object.hasOwn(deletedIds, id)) return true;
  const held = entityOf(entities, id)?.updatedAt;
  if (!held || !updatedAt || held === updatedAt) return false;
  return Date.parse(updatedAt) < Date.parse(held);
};

const toFlags = (ids: readonly string[]): Record<string, true> =>
  Object.fromEntries(ids.map((id) => [id, true]));

const newestOf = (state: PlannerPostsState, posts: readonly StoredPublishPost[]) =>
  posts.filter((post) => !isOutdated(state, post));

const markFresh = (state: PlannerPostsState, posts: readonly StoredPublishPost[]): PlannerPostsState => {
  const { staleIds } = state;
  if (!staleIds || !posts.some(({ id }) => Object.hasOwn(staleIds, id))) return state;
  const fresh = new Set(posts.map(({ id }) => id));
  return {
    ...state,
    staleIds: Object.fromEntries(Object.entries(staleIds).filter(([id]) => !fresh.has(id))),
  };
};

const asUpdate = (post: StoredPublishPost) => ({ id: post.id, changes: post });

export const createPlannerPostsReducer = (
  initialState: PlannerPostsState,
  adapter: EntityAdapter<StoredPublishPost>,
) => {
  const changeSuggestions = (
    state: PlannerPostsState,
    postId: string,
    change: (suggestions: PostSuggestion[]) => PostSuggestion[],
  ) => {
    const suggestions = change(entityOf(state.entities, postId)?.suggestions ?? []);
    return adapter.updateOne({ id: postId, changes: { suggestions } }, state);
  };

  const dropDeleted = (state: PlannerPostsState, ids: readonly string[]) => {
    const held = ids.filter((id) => entityOf(state.entities, id));
    if (held.length === 0) return state;
    return adapter.removeMany(held, { ...state, deletedIds: { ...state.deletedIds, ...toFlags(held) } });
  };

  /** What went out stays as posts of their own; the others go with their group. */
  const leaveGroup = (state: PlannerPostsState, postGroupId: string) => {
    const posts = entitiesOf(state.entities, state.ids);
    const { immutableHistoryIds, editablePostIds } = plannerPostsUtils.splitPostGroupChildIds(
      posts,
      postGroupId,
    );
    const detached = immutableHistoryIds.map((id) => ({ id, changes: { postGroupId: null } }));
    return adapter.removeMany(editablePostIds, adapter.updateMany(detached, state));
  };

  const reducer = createEntityReducer(initialState, adapter, plannerPostsActions)
    .handleAction(plannerPostsActions.upsertMany, (state, { payload: posts }) =>
      adapter.upsertMany(newestOf(state, posts), markFresh(state, posts)),
    )
    .handleAction(plannerPostsActions.markStale, (state, { payload: ids }) => ({
      ...state,
      staleIds: { ...state.staleIds, ...toFlags(ids) },
    }))
    .handleAction(plannerPostsActions.deleteItem.success, (state, { payload: id }) =>
      dropDeleted(state, [id]),
    )
    .handleAction(
      [plannerPostsActions.bulkDelete.success, plannerPostsActions.groupDelete.success],
      (state, { payload: ids }) => dropDeleted(state, ids),
    )
    .handleAction(POST_CHANGES, (state, { payload: post }) =>
      adapter.updateMany(newestOf(state, [post]).map(asUpdate), state),
    )
    .handleAction(
      [
        plannerPostsActions.bulkTag.success,
        plannerPostsActions.bulkApprove.success,
        plannerPostsActions.bulkUpdateCustomFields.success,
      ],
      (state, { payload: posts }) => adapter.updateMany(newestOf(state, posts).map(asUpdate), state),
    )
    .handleAction(plannerPostsActions.fetchItemsByGroupId.success, (state, { payload: posts }) =>
      adapter.addMany(newestOf(state, posts), state),
    )
    .handleAction(plannerPostsActions.addPostSuggestion.success, (state, { payload }) =>
      changeSuggestions(state, payload.postId, (suggestions) => [...suggestions, payload.suggestion]),
    )
    .handleAction(plannerPostsActions.rejectPostSuggestion.success, (state, { payload }) =>
      changeSuggestions(state, payload.postId, (suggestions) =>
        suggestions.filter(({ id }) => id !== payload.suggestionId),
      ),
    )
    .handleAction(plannerPostsActions.clearSelectedItem, (state) => ({ ...state, currentItemId: undefined }))
    .handleAction(
      [postGroupsActions.fetchItem.success, postGroupsActions.reconcile],
      (state, { payload: { postGroup, posts } }) => {
        const { entities } = plannerPostsUtils.extractMediasActionForPosts(posts);
        const listed = new Set(posts.map(({ id }) => id));
        const isGone = ({ id, type, postGroupId }: StoredPublishPost) =>
          type === 'post' && postGroupId === postGroup.id && !listed.has(id);
        const held = adapter.removeMany(isGone, markFresh(state, entities));
        return adapter.upsertMany(newestOf(state, entities), held);
      },
    )
    .handleAnswer(postGroupsActions.fetchItem.fail, (state, { payload: error, meta }) =>
      isNotFound(error) ? leaveGroup(state, meta.payload) : state,
    )
    .handleAction(postGroupsActions.delete.success, (state, { payload: id }) => leaveGroup(state, id))
    .handleAction(spaceEntityActions.setCurrentItemId, (state) => ({
      ...state,
      currentItemId: undefined,
      staleIds: toFlags(state.ids),
    }));

  const withReads = handleIdReads(reducer, plannerPostsActions.fetchItem, {
    idOf: ({ payload: id }) => id,
    isRestart: ({ meta }) => meta?.restart,
    store: (state, post) => {
      const next = markFresh(state, [post]);
      return isOutdated(state, post) ? next : adapter.addOne(post, adapter.removeOne(post.id, next));
    },
    remove: (state, id) => {
      const currentItemId = state.currentItemId === id ? undefined : state.currentItemId;
      return adapter.removeOne(id, { ...state, currentItemId });
    },
  });
  return dropWithOrganization(withReads, initialState);
};
