import { useCallback, useEffect, useRef } from 'react';
import { usePersistentLoading } from '@/core/hooks/usePersistentLoading';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { useIntl } from '@/i18n/useIntl';
import { useAppDispatch, useAppSelector } from '@/store/core/hooks';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';

/** Loads what the planner's drawer offers, and opens the first list while nothing is open, or no longer. */
export const useFetchPlannerViews = () => {
  const { formatMessage } = useIntl();
  const dispatch = useAppDispatch();
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const hasViews = useAppSelector(plannerViewsSelectors.stateLoaded);
  const isLoadingViews = useAppSelector(plannerViewsSelectors.stateLoading);
  const hasProjects = useAppSelector(projectsSelectors.stateLoaded);
  const isLoadingProjects = useAppSelector(projectsSelectors.stateLoading);
  const firstViewId = useAppSelector(plannerViewsSelectors.allMyViews)[0]?.id;
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const projects = useAppSelector(projectsSelectors.all);
  const projectId = useAppSelector(projectsSelectors.currentItemId);

  useEffect(() => {
    if (spaceId && !hasViews && !isLoadingViews) dispatch(plannerViewsActions.fetchActiveSpaceItems());
  }, [dispatch, hasViews, isLoadingViews, spaceId]);

  const askForProjects = useCallback(() => {
    if (spaceId) dispatch(projectsActions.fetchActiveSpaceItems());
  }, [dispatch, spaceId]);
  // What is held stays on the screen until it has been read again.
  useReturnToApp(useCallback(() => void dispatch(projectsActions.stateLoaded(false)), [dispatch]));
  const { hasFailed } = usePersistentLoading({
    isLoaded: hasProjects,
    isLoading: isLoadingProjects,
    ask: spaceId ? askForProjects : undefined,
    askAgain: askForProjects,
  });

  // Nobody waits for their posts because the projects cannot be loaded.
  const isReady = hasViews && (hasProjects || hasFailed);
  const [, tellGone] = useSnackbar(formatMessage({ id: 'planner.projectGone' }));
  const lastOpen = useRef<{ spaceId?: string; projectId?: string }>({});
  useEffect(() => {
    if (viewId || projectId) {
      lastOpen.current = { spaceId, projectId };
      return;
    }
    if (!isReady || !firstViewId) return;
    dispatch(plannerViewsActions.setCurrentItemId(firstViewId));
    const { spaceId: lastSpaceId, projectId: lastId } = lastOpen.current;
    const isGone = lastId && lastSpaceId === spaceId && !projects.some(({ id }) => id === lastId);
    if (isGone) tellGone();
  }, [dispatch, firstViewId, isReady, projectId, projects, spaceId, tellGone, viewId]);
};
