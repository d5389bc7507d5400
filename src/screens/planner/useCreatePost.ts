import { useCallback } from 'react';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useNavigation } from '@/core/hooks/page';
import { useAppStore } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { COMPOSE_BACK_ACTION } from './composeBackAction';
import { findSpaceStack } from './findSpaceStack';

/** Opens the composer, and returns to the planner afterwards. `from` names a page other than the planner's tab. */
export const useCreatePost = (from?: 'plannerListView') => {
  const store = useAppStore();
  const { track } = useAnalytics();
  const navigation = useNavigation();
  return useCallback(() => {
    const isProject = projectsSelectors.currentItem(store.getState()) !== undefined;
    const name = plannerViewsSelectors.currentItem(store.getState())?.name;
    findSpaceStack(navigation)?.navigate('Compose', COMPOSE_BACK_ACTION());
    track('Publish Post Create Intent', {
      category: 'Publish Post',
      props: {
        source: from ?? (isProject ? 'projects' : 'dashboard'),
        plannerView: isProject ? 'projects' : 'planner_my_views',
        ...(!isProject && { name }),
        publishComposerType: 'post',
      },
    });
  }, [from, navigation, store, track]);
};
