import { useIntl } from '@/i18n/useIntl';
import { fillIn } from '@/shared/compose/fillIn';
import type { PublishCategory } from '@/shared/records/publishCategory';
import { getColorOb } from '@/shared/utils/appColors';
import { Dot } from '@/ui/shared/Dot';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { useCorrection } from '../../controls/useCorrection';

interface Props {
  /** The id of a category. */
  value?: string | null;
  onChange: (id: string) => void;
  disabled?: boolean;
  data: readonly PublishCategory[];
}

const drawDot = ({ color }: PublishCategory) => <Dot size={16} color={getColorOb(color).color} />;

/** The category whose posting times the post waits for: the first one until the member chooses another. */
export const CategorySelect = deepMemo(({ value, onChange, disabled, data }: Props) => {
  const { formatMessage } = useIntl();
  const first = data.find(({ isActive }) => isActive);
  useCorrection(!value && !!first, () => fillIn(() => first && onChange(first.id)));
  const title = formatMessage({ id: 'compose.scheduler.categorySelect.label' });
  const chosen = data.find(({ id }) => id === value);
  return (
    <SelectBottomSheet<PublishCategory>
      mode="select"
      base={chosen?.name}
      baseProps={{ label: title, left: chosen && drawDot(chosen) }}
      bottomSheetTitle={title}
      bottomSheetScrollable
      items={data}
      itemKeyExtractor={({ id }) => id}
      renderItemLabel={({ name }) => name}
      itemLeft={drawDot}
      isItemSelected={({ id }) => id === value}
      onItemPress={({ id }) => onChange(id)}
      disabled={disabled}
    />
  );
});
