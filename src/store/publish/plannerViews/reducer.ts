import { isUnavailableApiError } from '@/api/http/ApiError';
import {
  PlannerConstants,
  type PlannerMyView,
  type PlannerSortOption,
} from '@/shared/constants/PlannerConstants';
import type { PlannerView, PlannerViewFilter } from '@/shared/records/plannerView';
import type { PublishPostOf } from '@/shared/records/publishPost';
import { isGroupedPost, resolvePostGroupCapabilities } from '@/shared/utils/posts/postGroups';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { plannerPostsActions } from '../plannerPosts/actions';
import { postGroupsActions } from '../postGroups/actions';
import { type AllPostsRequest, plannerViewsActions } from './actions';

/** Which posts "all" was last asked for, and where the next page begins. */
export type PlannerAllPostsPaging = {
  request: AllPostsRequest | null;
  nextCursor: string | null;
  loadingMore: boolean;
};

export type PlannerViewsState = EntityState<PlannerView> & {
  sortOptions: Record<string, PlannerSortOption>;
  /** One for the whole slice. */
  viewFilter: PlannerViewFilter | null;
  filters: unknown[] | null;
  allPostsPaging: PlannerAllPostsPaging;
};

type AnyPost = PublishPostOf<unknown>;

const { PLANNER_ALL_POSTS_PAGING_DEFAULT, PLANNER_MY_VIEWS } = PlannerConstants;

const {
  fetchAllPosts,
  fetchItems,
  fetchMoreAllPosts,
  fetchPostsSuccess,
  removePostFromViews,
  setAllPostsPaging,
  setViewError,
  setViewLoading,
  updateFilters,
  updateSortOption,
  updateViewFilter,
} = plannerViewsActions;

const APPROVAL: PlannerMyView = 'approval';

/** After each of them a post may no longer wait for an approval. */
export const POST_DECISIONS = [
  plannerPostsActions.approveItem.success,
  plannerPostsActions.rejectItem.success,
  plannerPostsActions.recallItem.success,
  plannerPostsActions.sendNowItem.success,
  plannerPostsActions.fetchItem.success,
];

export const createPlannerViewsReducer = (
  initialState: PlannerViewsState,
  adapter: EntityAdapter<PlannerView>,
) => {
  const changeView = (state: PlannerViewsState, id: string, changes: Partial<PlannerView>) =>
    adapter.updateOne({ id, changes }, state);

  const empty = { postIds: [], loaded: false };

  const withoutPosts = (state: PlannerViewsState, viewIds: readonly string[], postIds: readonly string[]) => {
    const gone = new Set(postIds);
    const updates = entitiesOf(state.entities, viewIds)
      .map((view) => ({ view, left: view.postIds.filter((id) => !gone.has(id)) }))
      .filter(({ view, left }) => left.length < view.postIds.length)
      .map(({ view, left }) => ({ id: view.id, changes: { postIds: left } }));
    return adapter.updateMany(updates, state);
  };

  /** The list of approvals holds what waits for one, and only the member's own unless all are asked for. */
  const pruneApprovals = (
    state: PlannerViewsState,
    posts: readonly AnyPost[],
    mayApprove: (post: AnyPost) => boolean,
  ) => {
    const isGone = (post: AnyPost) =>
      post.state !== 'APPROVAL' || (!state.viewFilter?.includeAllApprovals && !mayApprove(post));
    return withoutPosts(
      state,
      [APPROVAL],
      posts.filter(isGone).map(({ id }) => id),
    );
  };

  /** A post of a group is approved through the group, whose own answer tells whether the member may. */
  const mayApproveAlone = (post: AnyPost) => isGroupedPost(post) || post.permission?.canApprove === true;

  const startAllPosts = (state: PlannerViewsState, request: AllPostsRequest): PlannerViewsState => ({
    ...state,
    allPostsPaging: { ...PLANNER_ALL_POSTS_PAGING_DEFAULT, request },
  });

  return (
    createEntityReducer(initialState, adapter, plannerViewsActions)
      .handleAction(fetchItems.success, (state, { payload: views }) => ({
        ...adapter.setAll(views, state),
        loading: false,
        loaded: true,
      }))
      .handleAction(setViewLoading, (state, { payload: { viewId, loading } }) =>
        changeView(state, viewId, { loading }),
      )
      .handleAction(setViewError, (state, { payload: { viewId, error } }) =>
        changeView(state, viewId, { error }),
      )
      .handleAction(updateSortOption, (state, { payload: { viewId, sortOption } }) =>
        changeView({ ...state, sortOptions: { ...state.sortOptions, [viewId]: sortOption } }, viewId, empty),
      )
      .handleAction(updateViewFilter, (state, { payload: { viewFilter } }) => {
        const next = { ...state, viewFilter };
        return state.currentItemId ? changeView(next, state.currentItemId, empty) : next;
      })
      .handleAction(updateFilters, (state, { payload: request }) => ({
        ...startAllPosts(state, request),
        filters: request.params.filters ?? null,
      }))
      .handleAction(fetchAllPosts, (state, { payload: request }) => startAllPosts(state, request))
      .handleAction(fetchMoreAllPosts, (state) => {
        const { request, nextCursor } = state.allPostsPaging;
        if (!request || !nextCursor) return state;
        return { ...state, allPostsPaging: { ...state.allPostsPaging, loadingMore: true } };
      })
      .handleAction(setAllPostsPaging, (state, { payload: { nextCursor } }) => ({
        ...state,
        allPostsPaging: { ...state.allPostsPaging, nextCursor, loadingMore: false },
      }))
      .handleAction(fetchMoreAllPosts.fail, (state) => ({
        ...state,
        allPostsPaging: { ...state.allPostsPaging, loadingMore: false },
      }))
      .handleAction(fetchPostsSuccess, (state, { payload: { viewId, postIds, append, loaded } }) => {
        const before = append ? (entityOf(state.entities, viewId)?.postIds ?? []) : [];
        const all = append ? [...before, ...postIds] : postIds;
        return changeView(state, viewId, {
          postIds: append && viewId === 'all' ? [...new Set(all)] : all,
          loaded: Boolean(loaded),
          error: false,
        });
      })
      .handleAction(removePostFromViews, (state, { payload: { postId } }) =>
        withoutPosts(state, PLANNER_MY_VIEWS, [postId]),
      )
      .handleAction(plannerPostsActions.deleteItem.success, (state, { payload: id }) =>
        withoutPosts(state, PLANNER_MY_VIEWS, [id]),
      )
      // Gone, or no longer this member's to see.
      .handleAction(plannerPostsActions.fetchItem.fail, (state, { payload: error, meta }) =>
        isUnavailableApiError(error) ? withoutPosts(state, PLANNER_MY_VIEWS, [meta.payload]) : state,
      )
      .handleAction(
        [plannerPostsActions.bulkDelete.success, plannerPostsActions.groupDelete.success],
        (state, { payload: ids }) => withoutPosts(state, PLANNER_MY_VIEWS, ids),
      )
      .handleAction(postGroupsActions.deletePosts.success, (state, { payload: { postIds } }) =>
        withoutPosts(state, PLANNER_MY_VIEWS, postIds),
      )
      .handleAction(POST_DECISIONS, (state, { payload: post }) =>
        pruneApprovals(state, [post], mayApproveAlone),
      )
      .handleAction(plannerPostsActions.bulkApprove.success, (state, { payload: posts }) =>
        pruneApprovals(state, posts, mayApproveAlone),
      )
      .handleAction(
        [postGroupsActions.fetchItem.success, postGroupsActions.reconcile],
        (state, { payload: { postGroup, posts } }) => {
          const { canApprove } = resolvePostGroupCapabilities(postGroup);
          return pruneApprovals(state, posts, () => canApprove);
        },
      )
      .handleAction(spaceEndActions, () => initialState)
  );
};
