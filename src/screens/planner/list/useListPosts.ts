import { useCallback, useMemo } from 'react';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import { hasPlannerViewToggles, isPlannerMyView } from '@/shared/utils/posts/plannerViews';
import { entitiesOf } from '@/store/core/entityAdapter';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import type { PlannerListing } from '@/ui/publish/planner/PlannerActionbar';
import type { PlannerListSection } from '@/ui/publish/planner/PlannerList';
import { useOpenPost } from '../useOpenPost';
import { useFetchList } from './useFetchList';

const { fetchPostsByView, readAgain, setViewError, updateSortOption, updateViewFilter } = plannerViewsActions;

/** The open list of posts, and what the member can do with it. */
export const useListPosts = () => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { fetchPostsForced } = useFetchList();
  const posts = useAppSelector(plannerPostsSelectors.entities);
  const postIds = useAppSelector(plannerViewsSelectors.currentViewPostIds);
  const view = useAppSelector(plannerViewsSelectors.currentItem);
  const viewId = view?.id;

  const plannerSections = useMemo((): PlannerListSection[] => {
    // The service may have named a post twice, when others moved between two pages.
    const data = entitiesOf(posts, [...new Set(postIds)]);
    return data.length > 0 ? [{ date: new Date(), data }] : [];
  }, [postIds, posts]);

  const actionBarVisible = isPlannerMyView(viewId) && viewId !== 'all' && hasPlannerViewToggles(viewId);

  const onPlannerActionbarUpdate = useCallback(
    ({ sortOption, viewFilter }: PlannerListing) => {
      if (!actionBarVisible) return;
      const state = store.getState();
      if (sortOption) {
        const { orderBy = 'updatedAt', orderDir = 'DESC' } = {
          ...plannerViewsSelectors.currentViewSortOption(state),
          ...sortOption,
        };
        dispatch(updateSortOption({ viewId, sortOption: { orderBy, orderDir } }));
      }
      if (viewFilter) {
        const none = Object.fromEntries(PlannerConstants.VIEW_FILTERS.map((name) => [name, false]));
        const current = plannerViewsSelectors.currentViewFilter(state);
        const next = { ...none, ...current, ...viewFilter } as NonNullable<typeof current>;
        dispatch(updateViewFilter({ viewId, viewFilter: next }));
      }
    },
    [actionBarVisible, dispatch, store, viewId],
  );

  const onLoadMore = useCallback(() => {
    if (!plannerViewsSelectors.currentItem(store.getState())?.loaded) dispatch(fetchPostsByView({}));
  }, [dispatch, store]);

  const tryAgain = useCallback(() => {
    const current = plannerViewsSelectors.currentItem(store.getState());
    if (!current) return;
    dispatch(setViewError({ viewId: current.id, error: false }));
    // A list that is whole is read again only when it is forced.
    dispatch(fetchPostsByView(current.loaded ? { force: true } : {}));
    // What was refused may have been to show a new post among those that are there.
    if (!current.loaded && current.postIds.length > 0) dispatch(readAgain());
  }, [dispatch, store]);

  const openPostDetails = useOpenPost();

  const isEmpty = plannerSections.length === 0;
  return {
    plannerSections,
    plannerPostsLoading: Boolean(view?.loading),
    // Until the service has said that there are none.
    isExpecting: Boolean(isEmpty && view && !view.loaded && !view.error),
    failedLoad:
      view?.error && !view.loading ? (isEmpty ? ('refresh' as const) : ('more' as const)) : undefined,
    actionBarVisible,
    currentPlannerViewId: viewId,
    sortOption: useAppSelector(plannerViewsSelectors.currentViewSortOption),
    viewFilter: useAppSelector(plannerViewsSelectors.currentViewFilter),
    fetchPostsForced,
    onPlannerActionbarUpdate,
    onLoadMore,
    tryAgain,
    openPostDetails,
  };
};
