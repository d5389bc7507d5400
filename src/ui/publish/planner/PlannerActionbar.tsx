import { ScrollView, StyleSheet } from 'react-native';
import {
  PlannerConstants,
  type PlannerMyView,
  type PlannerSortOption,
} from '@/shared/constants/PlannerConstants';
import type { PlannerViewFilter } from '@/shared/records/plannerView';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SortToggle } from './SortToggle';
import { ViewFilter } from './ViewFilter';

/** One of the two. */
export type PlannerListing = {
  sortOption?: Partial<PlannerSortOption>;
  viewFilter?: Partial<PlannerViewFilter> | null;
};

interface Props {
  plannerView: PlannerMyView;
  value: PlannerListing;
  onUpdate: (change: PlannerListing) => void;
}

/** Chooses the order of a list of posts, and whose posts it shows. */
export const PlannerActionbar = deepMemo(({ plannerView, value, onUpdate }: Props) => {
  const { filter } = PlannerConstants.PLANNER_VIEW_FILTERS[plannerView];
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      <SortToggle
        plannerView={plannerView}
        value={value.sortOption}
        onChange={(sortOption) => onUpdate({ sortOption })}
      />
      {filter && (
        <ViewFilter
          plannerView={plannerView}
          value={value.viewFilter?.[filter] ?? false}
          onChange={(includesAll) => onUpdate({ viewFilter: { [filter]: includesAll } })}
        />
      )}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0 },
  content: { gap: 16, paddingHorizontal: 16, paddingVertical: 8 },
});
