import type { PlannerView } from '@/shared/records/plannerView';
import type { Project } from '@/shared/records/project';
import { getPlannerMyViewIcon } from '@/shared/utils/posts/plannerViews';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerItem } from '@/ui/shared/page/DrawerItem';
import { usePlannerViewTitle } from './usePlannerViewTitle';

/** A group of the planner's drawer. */
export type PlannerDrawerEntry =
  | { type: 'planner_my_views'; items: readonly PlannerView[] }
  | { type: 'projects'; items: readonly Project[] };

interface Props {
  type: PlannerDrawerEntry['type'];
  item: PlannerView | Project;
  selected?: boolean;
  onPress?: (id: string) => void;
}

/** A list of posts, or a project. */
export const PlannerDrawerItem = deepMemo(({ type, item, selected = false, onPress }: Props) => {
  const viewTitle = usePlannerViewTitle(item.id);
  const press = () => onPress?.(item.id);
  if (type === 'planner_my_views') {
    const iconName = getPlannerMyViewIcon(item.id);
    return (
      <DrawerItem label={viewTitle} iconName={iconName} icon={item.icon} active={selected} onPress={press} />
    );
  }
  if (type !== 'projects') return null;
  return <DrawerItem label={item.name} icon={item.icon} active={selected} onPress={press} />;
});
