import { useIntl } from '@/i18n/useIntl';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props {
  /** The words of the chosen reason. */
  value?: string | null;
  onChange: (text: string) => void;
  disabled?: boolean;
  rejectionReasons: readonly PublishRejectionReason[];
}

/** Picks one of the reasons that the space has for turning a post down. */
export const RejectionReason = deepMemo(({ value, onChange, disabled, rejectionReasons }: Props) => {
  const { formatMessage } = useIntl();
  const label = formatMessage({ id: 'postDetail.rejectPost.rejectionReason.label' });
  return (
    <SelectBottomSheet<PublishRejectionReason>
      mode="select"
      baseProps={{
        label,
        placeholder: formatMessage({ id: 'postDetail.rejectPost.rejectionReason.placeholder' }),
      }}
      base={value ?? undefined}
      disabled={disabled}
      bottomSheetTitle={label}
      bottomSheetScrollable
      items={rejectionReasons}
      itemKeyExtractor={({ id }) => id}
      renderItemLabel={({ text }) => text}
      isItemSelected={({ text }) => text === value}
      onItemPress={({ text }) => onChange(text)}
    />
  );
});
