/*
 * Draws a pressable row with a mark on one side and a label and description beside it. The caller
 * decides the role, the checked state and the mark; the row keeps no state and hands these to
 * `Touchable`, which takes the press and tells screen readers.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text, type TextVariant } from './Text';
import { Touchable } from './Touchable';
import { useTheme } from './theme/useTheme';

export interface ChoiceRowProps {
  /**
   * A string gets `labelVariant` and the row's colour. Another node is drawn untouched, so it has
   * to dim itself when the row is disabled.
   */
  label?: ReactNode;
  description?: ReactNode;
  labelVariant?: TextVariant;
  /**
   * Without it the row is still announced as a control, because a role is set, but `Touchable`
   * takes no press.
   */
  onPress?: () => void;
  onBlur?: () => void;
  disabled?: boolean;
  /**
   * The mark comes first among the children; `trailing` reverses the flex row, which puts it after
   * the texts.
   */
  position?: 'leading' | 'trailing';
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}

interface Props extends ChoiceRowProps {
  role: 'checkbox' | 'radio';
  checked: boolean | 'mixed';
  mark: ReactNode;
}

/** The row of a checkbox or a radio button: the whole row is the control. */
export const ChoiceRow = ({
  label,
  description,
  labelVariant = 'bodyLarge',
  onPress,
  onBlur,
  disabled,
  position = 'leading',
  accessibilityLabel,
  style,
  role,
  checked,
  mark,
}: Props) => {
  const { colors } = useTheme();
  const color = disabled ? colors.onSurfaceDisabled : colors.onSurface;
  return (
    <Touchable
      accessibilityRole={role}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ checked, disabled: !!disabled }}
      aria-checked={checked}
      onPress={onPress}
      onBlur={onBlur}
      disabled={disabled}
      style={[styles.row, position === 'trailing' && styles.trailing, style]}
    >
      {mark}
      <View style={styles.texts}>
        {typeof label === 'string' ? (
          <Text variant={labelVariant} style={{ color }}>
            {label}
          </Text>
        ) : (
          label
        )}
        {typeof description === 'string' ? (
          <Text variant="bodySmall" style={{ color: disabled ? color : colors.onSurfaceVariant }}>
            {description}
          </Text>
        ) : (
          description
        )}
      </View>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 48,
    paddingVertical: 8,
    paddingHorizontal: 16,
  },
  trailing: { flexDirection: 'row-reverse' },
  texts: { flex: 1 },
});
