import { useEffect } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';

/** Counts what the planner shows, each time that it changes. */
export const usePlannerTracking = () => {
  const { track } = useAnalytics();
  const project = useAppSelector(projectsSelectors.currentItem);
  const view = useAppSelector(plannerViewsSelectors.currentItem);
  const shownView = project ? undefined : view;

  useEffect(() => {
    if (project) track('Planner Views Viewed', { category: 'Planner', props: { viewType: 'projects' } });
  }, [project, track]);

  useEffect(() => {
    if (!shownView) return;
    const props = { viewType: 'planner_my_views', name: shownView.name };
    track('Planner Views Viewed', { category: 'Planner', props });
  }, [shownView, track]);
};
