import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';

export interface SelectBaseProps {
  label?: string;
  /** The text shown; empty: the placeholder. */
  value?: string;
  placeholder?: string;
  numberOfLines?: number;
  onPress?: () => void;
  disabled?: boolean;
  error?: boolean;
  /** An adornment before the text. */
  left?: ReactNode;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
}

/** A read-only field in the text-field look: the trigger of every picker. */
export const SelectBase = ({
  label,
  value,
  placeholder,
  numberOfLines = 1,
  onPress,
  disabled,
  error,
  left,
  accessibilityLabel,
  style,
}: SelectBaseProps) => {
  const { colors, roundness } = useTheme();
  const shown = value || placeholder || '';
  const quiet = disabled ? colors.onSurfaceDisabled : colors.onSurfaceVariant;
  const textColor = disabled || !value ? quiet : colors.onSurface;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel ?? [label, shown].filter(Boolean).join(', ')}
      accessibilityState={{ disabled: !!disabled }}
      onPress={onPress}
      disabled={disabled}
      style={[
        styles.field,
        {
          backgroundColor: colors.surfaceVariant,
          borderBottomColor: error ? colors.error : quiet,
          borderTopLeftRadius: roundness,
          borderTopRightRadius: roundness,
        },
        error && styles.strongLine,
        style,
      ]}
    >
      {left}
      <View style={styles.texts}>
        {label ? (
          <Text
            variant={shown ? 'bodySmall' : 'bodyLarge'}
            numberOfLines={1}
            style={{ color: error ? colors.error : quiet }}
          >
            {label}
          </Text>
        ) : null}
        {shown || !label ? (
          <Text variant="bodyLarge" numberOfLines={numberOfLines} style={{ color: textColor }}>
            {shown}
          </Text>
        ) : null}
      </View>
      <TlWebIcon name="menu-down" color={quiet} allowFontScaling={false} />
    </Touchable>
  );
};

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 56,
    paddingVertical: 6,
    paddingLeft: 16,
    paddingRight: 8,
    borderBottomWidth: 1,
  },
  strongLine: { borderBottomWidth: 2 },
  texts: { flex: 1 },
});
