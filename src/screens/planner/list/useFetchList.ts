import { useCallback, useEffect, useRef } from 'react';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/core/hooks';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';

const { fetchPostsByView, fetchPostsSuccess } = plannerViewsActions;

/** Reads the open list from its beginning whenever another one is opened, and when the member asks for it. */
export const useFetchList = () => {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const isReady = useAppSelector(plannerViewsSelectors.stateLoaded);
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const view = useAppSelector(plannerViewsSelectors.currentItem);
  const isEmpty = useAppSelector(plannerViewsSelectors.currentViewPostIds).length === 0;

  const asked = useRef<typeof view>(undefined);

  const fetchPostsForced = useCallback(() => {
    const current = plannerViewsSelectors.currentItem(store.getState());
    dispatch(plannerPostsActions.clearSelectedItem());
    if (current) {
      dispatch(fetchPostsSuccess({ viewId: current.id, postIds: [], loaded: false, append: false }));
    }
    // A request that still waits, perhaps for ever, would turn a plain one away.
    dispatch(fetchPostsByView(current?.loading ? { force: true } : {}));
    asked.current = plannerViewsSelectors.currentItem(store.getState());
  }, [dispatch, store]);

  useEffect(() => {
    if (isReady && viewId) fetchPostsForced();
  }, [fetchPostsForced, isReady, viewId]);

  // The page that was asked for was given up, or the list was emptied from elsewhere.
  const isForgotten = view && !view.loading && !view.loaded && !view.error && isEmpty;
  useEffect(() => {
    // What was drawn may be older than the request that has just gone out.
    const current = plannerViewsSelectors.currentItem(store.getState());
    if (isForgotten && !current?.loading && current !== asked.current) dispatch(fetchPostsByView({}));
  }, [dispatch, isForgotten, store]);

  return { fetchPostsForced };
};
