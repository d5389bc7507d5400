import { useCallback } from 'react';
import { entityOf } from '@/store/core/entityAdapter';
import { useAppStore } from '@/store/core/hooks';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { getMobileSections } from './projectSections';

/** Opens a list or a project in place of what was open. */
export const usePlannerSelection = () => {
  const store = useAppStore();

  const selectView = useCallback(
    (viewId: string) => {
      store.dispatch(plannerViewsActions.setCurrentItemId(viewId));
      store.dispatch(projectsActions.setCurrentItemId(undefined));
    },
    [store],
  );

  const selectProject = useCallback(
    (projectId: string) => {
      const state = store.getState();
      const project = entityOf(projectsSelectors.entities(state), projectId);
      const remembered = entityOf(projectsSelectors.currentSectionMap(state), projectId);
      const sectionId = remembered ?? getMobileSections(project)[0]?.id;
      store.dispatch(projectsActions.setCurrentItemId(projectId));
      store.dispatch(plannerViewsActions.setCurrentItemId(undefined));
      if (sectionId) store.dispatch(projectsActions.setCurrentSection({ id: projectId, sectionId }));
    },
    [store],
  );

  return { selectView, selectProject };
};
