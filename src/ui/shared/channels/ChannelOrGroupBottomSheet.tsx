import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { PickerBottomSheet, type PickerSheetProps } from '../pickers/PickerBottomSheet';
import { ChannelOrGroupSelectList, type ChannelOrGroupSelectListProps } from './ChannelOrGroupSelectList';

// biome-ignore lint/suspicious/noExplicitAny: one value or a list of them, as the list is used
type Props = PickerSheetProps<any> & Omit<ChannelOrGroupSelectListProps, keyof PickerSheetProps<any>>;

/** The list of channels and groups in a sheet. */
export const ChannelOrGroupBottomSheet = deepMemo(
  ({ label, children, delayedOnChange, value, onChange, disabled, ...list }: Props) => {
    const intl = useIntl();
    return (
      <PickerBottomSheet
        label={label ?? intl.formatMessage({ id: 'profiles' })}
        delayedOnChange={delayedOnChange}
        value={value}
        onChange={onChange}
        disabled={disabled}
        renderList={(held) => <ChannelOrGroupSelectList {...list} disabled={disabled} {...held} />}
      >
        {children}
      </PickerBottomSheet>
    );
  },
);
