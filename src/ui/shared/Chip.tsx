import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { type IconSlot, renderIconSlot } from './icon/IconSlot';
import { TlWebIcon } from './icon/TlWebIcon';
import { Text, type TextProps } from './Text';
import { Touchable, type TouchableProps } from './Touchable';
import { useTheme } from './theme/useTheme';

interface ChipProps extends Omit<TouchableProps, 'children' | 'style'> {
  children?: ReactNode;
  /** Shows a control that removes the chip. */
  onClose?: () => void;
  icon?: IconSlot;
  avatar?: ReactNode;
  /** Behind the label, and never cut with it. */
  right?: ReactNode;
  mode?: 'flat' | 'outlined';
  compact?: boolean;
  textStyle?: StyleProp<TextStyle>;
  ellipsizeMode?: TextProps['ellipsizeMode'];
  style?: StyleProp<ViewStyle>;
}

/** A compact rounded label. */
export const Chip = ({
  children,
  onClose,
  icon,
  avatar,
  right,
  mode = 'flat',
  compact,
  textStyle,
  ellipsizeMode = 'tail',
  style,
  ...rest
}: ChipProps) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const color = (StyleSheet.flatten(textStyle)?.color as string | undefined) ?? colors.onSurfaceVariant;
  return (
    <Touchable
      {...rest}
      // As one element it would hide the control inside.
      {...(onClose && !rest.onPress && { accessible: false })}
      hitSlop={6}
      style={[
        styles.chip,
        compact && styles.compact,
        mode === 'outlined'
          ? { borderColor: colors.outline }
          : { backgroundColor: colors.secondaryContainer, borderColor: 'transparent' },
        style,
      ]}
    >
      {rest.onPress && <View style={styles.reach} />}
      {avatar}
      {renderIconSlot(icon, { size: 18, color })}
      <Text
        variant="labelLarge"
        numberOfLines={1}
        ellipsizeMode={ellipsizeMode}
        style={[styles.label, { color }, textStyle]}
      >
        {children}
      </Text>
      {right}
      {onClose && (
        <Touchable
          accessibilityRole="button"
          accessibilityLabel={intl.formatMessage({ id: 'delete' })}
          onPress={onClose}
          hitSlop={12}
          style={styles.close}
        >
          <View style={styles.reach} />
          <TlWebIcon name="close" size={16} color={color} />
        </Touchable>
      )}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    maxWidth: '100%',
    minHeight: 32,
    paddingHorizontal: 12,
    borderRadius: 8,
    borderWidth: 1,
  },
  compact: { minHeight: 24, paddingHorizontal: 8, gap: 4 },
  label: { flexShrink: 1 },
  close: { padding: 4, marginRight: -6 },
  reach: { position: 'absolute', inset: -10 },
});
