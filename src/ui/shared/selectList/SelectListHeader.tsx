import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { Button, type ButtonProps } from '../buttons/Button';
import { deepMemo } from '../deepMemo';

export interface SelectListHeaderProps {
  onSelectAll?: () => void;
  onClearAll?: () => void;
  selectAllProps?: ButtonProps;
  clearAllProps?: ButtonProps;
  disabled?: boolean;
}

/** Buttons that select and clear everything. What "everything" means is the caller's business. */
export const SelectListHeader = deepMemo(
  ({ onSelectAll, onClearAll, selectAllProps, clearAllProps, disabled }: SelectListHeaderProps) => {
    const intl = useIntl();
    return (
      <View style={styles.row}>
        <View>
          {onSelectAll && (
            <Button {...selectAllProps} disabled={disabled || selectAllProps?.disabled} onPress={onSelectAll}>
              {intl.formatMessage({ id: 'selectAll' })}
            </Button>
          )}
        </View>
        {onClearAll && (
          <Button {...clearAllProps} disabled={disabled || clearAllProps?.disabled} onPress={onClearAll}>
            {intl.formatMessage({ id: 'clearAll' })}
          </Button>
        )}
      </View>
    );
  },
);

/** The header, or nothing when there is neither of the two functions. */
export const useSelectListHeader = (props: SelectListHeaderProps) =>
  props.onSelectAll || props.onClearAll ? <SelectListHeader {...props} /> : null;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 12 },
});
