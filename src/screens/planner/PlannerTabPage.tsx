import type { BottomTabScreenProps } from '@react-navigation/bottom-tabs';
import { useCallback } from 'react';
import { onPage } from '@/core/hooks/page';
import { useDeviceTimezone } from '@/i18n/useDeviceTimezone';
import { useIntl } from '@/i18n/useIntl';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import type { SpaceDashboardParamList } from '../routes';
import { usePlannerComposeRefresh } from './calendar/usePlannerComposeRefresh';
import { PlannerPages } from './PlannerPages';
import { useFetchPlannerViews } from './useFetchPlannerViews';
import { usePlannerTracking } from './usePlannerTracking';
import { useReadAgainOnReturn } from './useReadAgainOnReturn';
import { useSyncPlannerPosts } from './useSyncPlannerPosts';

type Props = BottomTabScreenProps<SpaceDashboardParamList, 'PlannerTab'>;

/** The planner: the posts of a list or of a project, and both to choose from in a drawer. */
export const PlannerTabPage = onPage(
  deepMemo(({ navigation, route }: Props) => {
    const { formatMessage } = useIntl();
    const hasViews = useAppSelector(plannerViewsSelectors.stateLoaded);
    const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
    const projectId = useAppSelector(projectsSelectors.currentItemId);
    const section = useAppSelector(projectsSelectors.currentSection);
    const timezone = useDeviceTimezone();

    useFetchPlannerViews();
    usePlannerTracking();
    useSyncPlannerPosts();
    useReadAgainOnReturn(route.params?.composeSuccess);

    const [, sayCreated] = useSnackbar(formatMessage({ id: 'plannerTab.composeSuccess' }));
    const onComposeAcknowledged = useCallback(() => {
      sayCreated();
      navigation.setParams({ composeSuccess: false });
    }, [navigation, sayCreated]);
    const { onDateRangeChange } = usePlannerComposeRefresh({
      composeSuccess: route.params?.composeSuccess,
      currentMyViewId: viewId,
      currentProjectId: projectId,
      currentSectionId: section?.id,
      currentSectionType: section?.type,
      spaceId: useAppSelector(spacesSelectors.currentItemId),
      timezone,
      onComposeAcknowledged,
    });

    if (!hasViews) return <ActivityIndicatorPage />;
    return <PlannerPages onDateRangeChange={onDateRangeChange} />;
  }),
);
