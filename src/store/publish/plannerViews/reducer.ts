import {
  PlannerConstants,
  type PlannerMyView,
  type PlannerSortOption,
} from '@/shared/constants/PlannerConstants';
import type { PlannerView, PlannerViewFilter } from '@/shared/records/plannerView';
import type { StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type AllPostsRequest, plannerViewsActions } from './actions';
import { departuresFrom, POST_DECISIONS, POST_ENDS } from './departures';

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

const { PLANNER_ALL_POSTS_PAGING_DEFAULT, PLANNER_MY_VIEWS } = PlannerConstants;

const {
  fetchAllPosts,
  fetchItems,
  fetchMoreAllPosts,
  fetchPostsSuccess,
  setAllPostsPaging,
  setViewError,
  setViewLoading,
  updateFilters,
  updateSortOption,
  updateViewFilter,
} = plannerViewsActions;

export const createPlannerViewsReducer = (
  initialState: PlannerViewsState,
  adapter: EntityAdapter<PlannerView>,
) => {
  const changeView = (state: PlannerViewsState, id: string, changes: Partial<PlannerView>) =>
    adapter.updateOne({ id, changes }, state);

  const empty = { postIds: [], loaded: false };

  const withoutDeparted =
    (...viewIds: PlannerMyView[]) =>
    (state: PlannerViewsState, news: StoreAction) =>
      adapter.updateMany(departuresFrom(entitiesOf(state.entities, viewIds), news, state.viewFilter), state);

  const startAllPosts = (state: PlannerViewsState, request: AllPostsRequest): PlannerViewsState => ({
    ...state,
    allPostsPaging: { ...PLANNER_ALL_POSTS_PAGING_DEFAULT, request },
  });

  return createEntityReducer(initialState, adapter, plannerViewsActions)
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
    .handleAction(POST_ENDS, withoutDeparted(...PLANNER_MY_VIEWS))
    .handleAction(POST_DECISIONS, withoutDeparted('approval'))
    .handleAction(spaceEndActions, () => initialState);
};
