import { StyleSheet } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';

interface Props<Choice> {
  /** Heads the sheet, and names the field for screen readers. */
  title: string;
  /** Stands in the field, above the choice. */
  label?: string;
  placeholder?: string;
  choices: readonly Choice[];
  value: Choice | undefined;
  onChange: (choice: Choice) => void;
  toLabel: (choice: Choice) => string;
  toDescription?: (choice: Choice) => string;
  isChoiceDisabled?: (choice: Choice) => boolean;
  /** For more choices than a screen holds. */
  isLong?: boolean;
  disabled?: boolean;
}

const ChoiceSelectRoot = <Choice extends string | null>({
  title,
  label,
  placeholder,
  choices,
  value,
  onChange,
  toLabel,
  toDescription,
  isChoiceDisabled,
  isLong,
  disabled,
}: Props<Choice>) => {
  const shown = value ? toLabel(value) : '';
  return (
    <SelectBottomSheet<Choice>
      mode="select"
      base={shown}
      baseProps={{
        label,
        placeholder,
        numberOfLines: 2,
        accessibilityLabel: `${title}, ${shown || placeholder || ''}`,
        style: styles.field,
      }}
      bottomSheetTitle={title}
      bottomSheetScrollable={isLong}
      items={choices}
      renderItemLabel={toLabel}
      itemDescription={toDescription}
      isItemSelected={(choice) => choice === value}
      isItemDisabled={isChoiceDisabled}
      onItemPress={onChange}
      disabled={disabled}
    />
  );
};

/** A field that opens a sheet with a few fixed choices. */
export const ChoiceSelect = deepMemo(ChoiceSelectRoot);

const styles = StyleSheet.create({ field: { marginHorizontal: 16 } });
