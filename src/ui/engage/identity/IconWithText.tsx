import { StyleSheet, View, type ViewProps } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon, type TlWebIconProps } from '@/ui/shared/icon/TlWebIcon';
import { Text, type TextProps } from '@/ui/shared/Text';

interface Props extends ViewProps {
  iconProps: Omit<TlWebIconProps, 'color'>;
  textProps: TextProps;
  color?: string;
}

/** A glyph and a text in one colour. */
export const IconWithText = deepMemo(({ iconProps, textProps, color, style, ...rest }: Props) => (
  <View {...rest} style={[styles.row, style]}>
    <TlWebIcon {...iconProps} color={color} />
    <Text {...textProps} style={[styles.text, textProps.style, { color }]} />
  </View>
));

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  text: { flexShrink: 1 },
});
