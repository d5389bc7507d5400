import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ActivityIndicator } from '../feedback/ActivityIndicator';
import { type IconSlot, renderIconSlot } from '../icon/IconSlot';
import { Touchable, type TouchableProps } from '../Touchable';
import { useTextScale } from '../theme/textScale';
import { useTheme } from '../theme/useTheme';

/** What a finger hits safely. */
export const TOUCH_TARGET = 44;

export interface IconButtonProps extends Omit<TouchableProps, 'children' | 'style'> {
  icon: IconSlot;
  /** Every icon button needs a name, as it shows no text. */
  accessibilityLabel?: string;
  size?: number;
  mode?: 'contained' | 'outlined';
  containerColor?: string;
  iconColor?: string;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const IconButton = ({
  icon,
  size = 24,
  mode,
  containerColor,
  iconColor,
  loading,
  disabled,
  style,
  ...rest
}: IconButtonProps) => {
  const { colors } = useTheme();
  const diameter = size * useTextScale() + 16;
  const isContained = mode === 'contained';
  const background = containerColor ?? (isContained ? colors.surfaceVariant : undefined);
  const color = disabled ? colors.onSurfaceDisabled : (iconColor ?? colors.onSurfaceVariant);
  // A small button, such as one in the corner of a picture, keeps its size and takes touches from around it.
  const isSmall = size < 20;
  const reach = isSmall ? Math.max(0, (TOUCH_TARGET - diameter) / 2) : 0;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityState={{ disabled: !!disabled, busy: !!loading }}
      hitSlop={reach}
      {...rest}
      disabled={disabled}
      style={[styles.target, !isSmall && styles.fullTarget, style]}
    >
      {isSmall && <View style={[styles.reach, { inset: -reach }]} />}
      <View
        style={[
          styles.circle,
          { width: diameter, height: diameter, borderRadius: diameter / 2, backgroundColor: background },
          mode === 'outlined' && { borderWidth: 1, borderColor: colors.outline },
        ]}
      >
        {loading ? <ActivityIndicator size={size} color={color} /> : renderIconSlot(icon, { size, color })}
      </View>
    </Touchable>
  );
};

const styles = StyleSheet.create({
  target: { alignItems: 'center', justifyContent: 'center', borderRadius: TOUCH_TARGET / 2 },
  fullTarget: { minWidth: TOUCH_TARGET, minHeight: TOUCH_TARGET },
  circle: { alignItems: 'center', justifyContent: 'center' },
  reach: { position: 'absolute' },
});
