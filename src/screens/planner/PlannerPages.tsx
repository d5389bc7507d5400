import { createDrawerNavigator, type DrawerNavigationProp } from '@react-navigation/drawer';
import type { ParamListBase } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { PlannerView } from '@/shared/records/plannerView';
import { useAppSelector } from '@/store/core/hooks';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { PlannerDrawer } from '@/ui/publish/planner/PlannerDrawer';
import type { PlannerDrawerEntry } from '@/ui/publish/planner/PlannerDrawerItem';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerWrapper } from '@/ui/shared/page/DrawerWrapper';
import type { PlannerDisplayRange } from './calendar/plannerRange';
import { PlannerAppbar } from './PlannerAppbar';
import { PlannerBody } from './PlannerBody';
import { usePlannerSelection } from './usePlannerSelection';

const Drawer = createDrawerNavigator();

const renderHeader = ({ navigation }: { navigation: DrawerNavigationProp<ParamListBase> }) => (
  <PlannerAppbar toggleDrawer={navigation.toggleDrawer} />
);

interface MenuProps {
  entries: readonly PlannerDrawerEntry[];
  close: () => void;
}

const Menu = deepMemo(({ entries, close }: MenuProps) => {
  const viewId = useAppSelector(plannerViewsSelectors.currentItemId);
  const projectId = useAppSelector(projectsSelectors.currentItemId);
  const { selectView, selectProject } = usePlannerSelection();
  const openView = useCallback(
    (id: string) => {
      close();
      selectView(id);
    },
    [close, selectView],
  );
  const openProject = useCallback(
    (id: string) => {
      close();
      selectProject(id);
    },
    [close, selectProject],
  );
  return (
    <DrawerWrapper>
      <PlannerDrawer
        items={entries}
        selectedMyViewId={viewId}
        selectedProjectId={projectId}
        onSelectMyView={openView}
        onSelectProject={openProject}
      />
    </DrawerWrapper>
  );
});

const haveSameIds = (before: readonly PlannerView[], now: readonly PlannerView[]) =>
  before.length === now.length && before.every(({ id }, index) => id === now[index].id);

interface Props {
  onDateRangeChange: (range: PlannerDisplayRange) => void;
}

/**
 * What is open in the planner, and a drawer with all that can be. The drawer takes as long to draw as the posts, so it
 * is not drawn again for each page of them.
 */
export const PlannerPages = deepMemo(({ onDateRangeChange }: Props) => {
  const { formatMessage } = useIntl();
  const views = useAppSelector(plannerViewsSelectors.allMyViews, haveSameIds);
  const projects = useAppSelector(projectsSelectors.all);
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
  return (
    <Drawer.Navigator
      screenOptions={{ header: renderHeader, overlayAccessibilityLabel: formatMessage({ id: 'kit.close' }) }}
      drawerContent={({ navigation }) => <Menu entries={entries} close={navigation.closeDrawer} />}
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
