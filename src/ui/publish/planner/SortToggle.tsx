import { useIntl } from '@/i18n/useIntl';
import {
  PlannerConstants,
  type PlannerMyView,
  type PlannerSortOption,
} from '@/shared/constants/PlannerConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  plannerView?: PlannerMyView;
  value?: Partial<PlannerSortOption>;
  onChange?: (option: PlannerSortOption) => void;
}

const toKey = ({ orderBy, orderDir }: PlannerSortOption) => `${orderBy}-${orderDir}`;

const doNothing = () => {};

/** Chooses which posts come first. */
export const SortToggle = deepMemo(({ plannerView = 'all', value, onChange = doNothing }: Props) => {
  const { formatMessage } = useIntl();
  const { sortOptions } = PlannerConstants.PLANNER_VIEW_FILTERS[plannerView];
  if (sortOptions.length === 0) return null;
  const current = { ...PlannerConstants.PLANNER_VIEWS_SORT_OPTION_DEFAULT, ...value };
  const toLabel = ({ orderBy, orderDir }: PlannerSortOption) =>
    formatMessage(
      {
        id:
          orderBy === 'scheduledAt'
            ? 'planner.sortToggle.orderBy.scheduledAt'
            : 'planner.sortToggle.orderBy.updatedAt',
      },
      { orderDir },
    );
  return (
    <SelectBottomSheet<PlannerSortOption>
      mode="button"
      base={toLabel(current)}
      bottomSheetTitle={formatMessage({ id: 'planner.sortToggle.title' })}
      items={sortOptions}
      itemKeyExtractor={toKey}
      isItemSelected={(option) => toKey(option) === toKey(current)}
      renderItemLabel={toLabel}
      onItemPress={onChange}
    />
  );
});
