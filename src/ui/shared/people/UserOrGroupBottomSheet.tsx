import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { PickerBottomSheet, type PickerSheetProps } from '../pickers/PickerBottomSheet';
import { UserOrGroupSelectList, type UserOrGroupSelectListProps } from './UserOrGroupSelectList';

// biome-ignore lint/suspicious/noExplicitAny: one value or a list of them, as the list is used
type SheetProps = PickerSheetProps<any>;
type UserOrGroupBottomSheetProps = SheetProps & Omit<UserOrGroupSelectListProps, keyof SheetProps>;

/** The list of members and groups in a sheet. */
export const UserOrGroupBottomSheet = deepMemo(
  ({ label, children, delayedOnChange, value, onChange, disabled, ...list }: UserOrGroupBottomSheetProps) => {
    const intl = useIntl();
    return (
      <PickerBottomSheet
        label={label ?? intl.formatMessage({ id: 'users' })}
        delayedOnChange={delayedOnChange}
        value={value}
        onChange={onChange}
        disabled={disabled}
        renderList={(held) => <UserOrGroupSelectList {...list} disabled={disabled} {...held} />}
      >
        {children}
      </PickerBottomSheet>
    );
  },
);
