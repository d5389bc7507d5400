import { useCallback, useEffect } from 'react';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';

/** Loads what the planner's drawer offers, and opens the first list while nothing is open. */
export const useFetchPlannerViews = () => {
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const hasViews = useAppSelector(plannerViewsSelectors.stateLoaded);
  const isLoadingViews = useAppSelector(plannerViewsSelectors.stateLoading);
  const hasProjects = useAppSelector(projectsSelectors.stateLoaded);
  const isLoadingProjects = useAppSelector(projectsSelectors.stateLoading);
  const firstViewId = useAppSelector(plannerViewsSelectors.allMyViews)[0]?.id;
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const projectId = useAppSelector(projectsSelectors.currentItemId);

  useEffect(() => {
    if (spaceId && !hasViews && !isLoadingViews) dispatch(plannerViewsActions.fetchActiveSpaceItems());
  }, [dispatch, hasViews, isLoadingViews, spaceId]);

  const askForProjects = useCallback(() => {
    if (spaceId) dispatch(projectsActions.fetchActiveSpaceItems());
  }, [dispatch, spaceId]);
  const { hasFailed } = usePersistentLoading({
    isLoaded: hasProjects,
    isLoading: isLoadingProjects,
    ask: spaceId ? askForProjects : undefined,
    askAgain: askForProjects,
  });

  // Nobody waits for their posts because the projects cannot be loaded.
  const isReady = hasViews && (hasProjects || hasFailed);
  useEffect(() => {
    if (isReady && firstViewId && !viewId && !projectId) {
      dispatch(plannerViewsActions.setCurrentItemId(firstViewId));
    }
  }, [dispatch, firstViewId, isReady, projectId, viewId]);
};
