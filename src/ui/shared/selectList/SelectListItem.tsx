import { StyleSheet } from 'react-native';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { ListItem, type ListItemProps } from '../list/ListItem';
import { useTheme } from '../theme/useTheme';

export interface SelectListItemProps extends ListItemProps {
  isChecked?: boolean;
}

// The chosen row of a single list cannot be pressed, and is still a control for screen readers.
const CHOSEN = { accessibilityRole: 'button', 'aria-pressed': true } as const;

/** The standard row of pickers and action sheets. */
export const SelectListItem = deepMemo(
  ({ isChecked = false, right, style, ...rest }: SelectListItemProps) => {
    const { colors } = useTheme();
    return (
      <ListItem
        borderless
        accessibilityState={{ selected: isChecked, disabled: !!rest.disabled }}
        // In large text, the name of an action needs a second line.
        titleNumberOfLines={2}
        {...(isChecked && !rest.accessibilityRole && CHOSEN)}
        {...rest}
        right={
          right ??
          (isChecked
            ? () => <TlWebIcon name="close-conversation" size={18} color={colors.primary} />
            : undefined)
        }
        style={[styles.row, isChecked && { backgroundColor: colors.surface2 }, style]}
      />
    );
  },
);

const styles = StyleSheet.create({ row: { borderRadius: 36 } });
