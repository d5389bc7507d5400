import { memo } from 'react';
import { useIntl } from '@/i18n/useIntl';
import { EngageConstants } from '@/shared/constants/EngageConstants';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

type SortOption = (typeof EngageConstants.CONVERSATION_SORT_OPTIONS)[number];

interface Props {
  sortDir: string;
  sortBy: string;
  onItemSelect: (option: SortOption) => void;
}

const toKey = ({ sortBy, sortDir }: Pick<Props, 'sortBy' | 'sortDir'>) => `${sortBy}_${sortDir}`;

/** Chooses which conversations come first. */
export const SortToggle = memo(({ sortDir, sortBy, onItemSelect }: Props) => {
  const { formatMessage } = useIntl();
  const current = toKey({ sortBy, sortDir });
  return (
    <SelectBottomSheet<SortOption>
      mode="button"
      base={formatMessage({ id: 'conversation.dir' }, { sort: current })}
      bottomSheetTitle={formatMessage({ id: 'engage.conversationList.sortToggle.title' })}
      items={EngageConstants.CONVERSATION_SORT_OPTIONS}
      itemKeyExtractor={toKey}
      isItemSelected={(option) => toKey(option) === current}
      renderItemLabel={(option) => formatMessage({ id: 'conversation.dir' }, { sort: toKey(option) })}
      onItemPress={onItemSelect}
    />
  );
});
