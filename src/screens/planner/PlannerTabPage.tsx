import type { BottomTabScreenProps } from '@react-navigation/bottom-tabs';
import { createDrawerNavigator, type DrawerNavigationProp } from '@react-navigation/drawer';
import type { ParamListBase } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { useTimezone } from '@/i18n/useTimezone';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { PlannerDrawer } from '@/ui/publish/planner/PlannerDrawer';
import type { PlannerDrawerEntry } from '@/ui/publish/planner/PlannerDrawerItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ActivityIndicatorPage } from '@/ui/shared/feedback/ActivityIndicator';
import { useSnackbar } from '@/ui/shared/feedback/useSnackbar';
import { DrawerWrapper } from '@/ui/shared/page/DrawerWrapper';
import type { SpaceDashboardParamList } from '../routes';
import { usePlannerComposeRefresh } from './calendar/usePlannerComposeRefresh';
import { PlannerAppbar } from './PlannerAppbar';
import { PlannerBody } from './PlannerBody';
import { useFetchPlannerViews } from './useFetchPlannerViews';
import { usePlannerSelection } from './usePlannerSelection';
import { usePlannerTracking } from './usePlannerTracking';
import { useReadAgainOnReturn } from './useReadAgainOnReturn';
import { useSyncPlannerPosts } from './useSyncPlannerPosts';

type Props = BottomTabScreenProps<SpaceDashboardParamList, 'PlannerTab'>;

const Drawer = createDrawerNavigator();

const renderHeader = ({ navigation }: { navigation: DrawerNavigationProp<ParamListBase> }) => (
  <PlannerAppbar toggleDrawer={navigation.toggleDrawer} />
);

/** The planner: the posts of a list or of a project, and both to choose from in a drawer. */
export const PlannerTabPage = deepMemo(({ navigation, route }: Props) => {
  const { formatMessage } = useIntl();
  const hasViews = useAppSelector(plannerViewsSelectors.stateLoaded);
  const views = useAppSelector(plannerViewsSelectors.allMyViews);
  const projects = useAppSelector(projectsSelectors.all);
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const projectId = useAppSelector(projectsSelectors.currentItemId);
  const section = useAppSelector(projectsSelectors.currentSection);
  const timezone = useTimezone();

  useFetchPlannerViews();
  usePlannerTracking();
  useSyncPlannerPosts();
  useReadAgainOnReturn(route.params?.composeSuccess);
  const { selectView, selectProject } = usePlannerSelection();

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

  const entries = useMemo(
    (): PlannerDrawerEntry[] => [
      { type: 'planner_my_views', items: views },
      { type: 'projects', items: projects },
    ],
    [projects, views],
  );
  const screens = useMemo(
    () => entries.flatMap(({ type, items }) => items.map(({ id }) => ({ key: id, name: `${type}-${id}` }))),
    [entries],
  );
  const renderBody = useCallback(
    () => <PlannerBody onDateRangeChange={onDateRangeChange} />,
    [onDateRangeChange],
  );

  if (!hasViews) return <ActivityIndicatorPage />;
  return (
    <Drawer.Navigator
      screenOptions={{ header: renderHeader, overlayAccessibilityLabel: formatMessage({ id: 'kit.close' }) }}
      drawerContent={({ navigation: drawer }) => (
        <DrawerWrapper>
          <PlannerDrawer
            items={entries}
            selectedMyViewId={viewId}
            selectedProjectId={projectId}
            onSelectMyView={(id) => {
              drawer.closeDrawer();
              selectView(id);
            }}
            onSelectProject={(id) => {
              drawer.closeDrawer();
              selectProject(id);
            }}
          />
        </DrawerWrapper>
      )}
    >
      {/* What is open lies in the store; the drawer never moves between its screens. */}
      {screens.map(({ key, name }) => (
        <Drawer.Screen key={key} name={name}>
          {renderBody}
        </Drawer.Screen>
      ))}
    </Drawer.Navigator>
  );
});
