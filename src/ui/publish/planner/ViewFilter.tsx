import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

const MESSAGES = {
  draft: { viewFilter: 'allDrafts', label: 'planner.viewFilter.allDrafts' },
  approval: { viewFilter: 'allApprovals', label: 'planner.viewFilter.allApprovals' },
} as const;

export type FilteredView = keyof typeof MESSAGES;

interface Props {
  plannerView?: FilteredView;
  value?: boolean;
  onChange?: (includesAll: boolean) => void;
}

const ITEMS = ['true', 'false'];

const toKey = (item: string) => item;

/** Chooses between the posts of the whole team and the member's own. */
export const ViewFilter = deepMemo(({ plannerView = 'draft', value = false, onChange }: Props) => {
  const { formatMessage } = useIntl();
  const { label, viewFilter } = MESSAGES[plannerView];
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
