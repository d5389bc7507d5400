import { useIntl } from '@/i18n/useIntl';
import type { PlannerMyView } from '@/shared/constants/PlannerConstants';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

const FILTERS = {
  draft: { viewFilter: 'allDrafts', label: 'planner.viewFilter.allDrafts' },
  approval: { viewFilter: 'allApprovals', label: 'planner.viewFilter.allApprovals' },
} as const;

const isFiltered = (view: PlannerMyView): view is keyof typeof FILTERS => Object.hasOwn(FILTERS, view);

interface Props {
  plannerView?: PlannerMyView;
  value?: boolean;
  onChange?: (includesAll: boolean) => void;
}

const ITEMS = ['true', 'false'];

const toKey = (item: string) => item;

/** Chooses between the posts of the whole team and the member's own, in the views that tell them apart. */
export const ViewFilter = deepMemo(({ plannerView = 'draft', value = false, onChange }: Props) => {
  const { formatMessage } = useIntl();
  if (!isFiltered(plannerView)) return null;
  const { label, viewFilter } = FILTERS[plannerView];
  const toLabel = (item: string) => formatMessage({ id: label }, { item });
  const current = String(value);
  return (
    <SelectBottomSheet<string>
      mode="button"
      base={toLabel(current)}
      bottomSheetTitle={formatMessage({ id: 'planner.viewFilter.title' }, { viewFilter })}
      items={ITEMS}
      itemKeyExtractor={toKey}
      isItemSelected={(item) => item === current}
      renderItemLabel={toLabel}
      onItemPress={(item) => onChange?.(item === 'true')}
    />
  );
});
