/*
 * Joins the tag list to a picker sheet. The sheet receives the selection and its handlers,
 * `children` go through to it, and the remaining props go to the list it renders.
 */
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '../deepMemo';
import { PickerBottomSheet, type PickerSheetProps } from '../pickers/PickerBottomSheet';
import { TagSelectList, type TagSelectListProps } from './TagSelectList';

type SheetProps = PickerSheetProps<string[]>;
/**
 * Where both sides declare a prop, the sheet's type counts.
 */
type TagBottomSheetProps = SheetProps & Omit<TagSelectListProps, keyof SheetProps>;

/** The list of tags in a sheet. */
export const TagBottomSheet = deepMemo(
  ({ label, children, delayedOnChange, value, onChange, disabled, ...list }: TagBottomSheetProps) => {
    const intl = useIntl();
    // `held` is spread last, so what the sheet hands over wins over the list's own props.
    return (
      <PickerBottomSheet<string[]>
        label={label ?? intl.formatMessage({ id: 'tags' })}
        delayedOnChange={delayedOnChange}
        value={value}
        onChange={onChange}
        disabled={disabled}
        renderList={(held) => <TagSelectList {...list} disabled={disabled} {...held} />}
      >
        {children}
      </PickerBottomSheet>
    );
  },
);
