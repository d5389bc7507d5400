import { deepMemo } from '@/ui/shared/deepMemo';
import type { PlannerDrawerEntry } from './PlannerDrawerItem';
import { PlannerDrawerSection } from './PlannerDrawerSection';

interface Props {
  items: readonly PlannerDrawerEntry[];
  selectedMyViewId?: string;
  selectedProjectId?: string;
  onSelectMyView: (viewId: string) => void;
  onSelectProject: (projectId: string) => void;
}

/** All that the planner can show. */
export const PlannerDrawer = deepMemo(
  ({ items, selectedMyViewId, selectedProjectId, onSelectMyView, onSelectProject }: Props) => (
    <>
      {items.map((entry, index) => {
        const isMyViews = entry.type === 'planner_my_views';
        return (
          <PlannerDrawerSection
            key={entry.type}
            type={entry.type}
            items={entry.items}
            selectedId={isMyViews ? selectedMyViewId : selectedProjectId}
            divider={index < items.length - 1}
            onSelect={isMyViews ? onSelectMyView : onSelectProject}
          />
        );
      })}
    </>
  ),
);
