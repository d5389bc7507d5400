import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';
import { useOpenAddress } from './useOpenAddress';

interface Props extends Omit<TextProps, 'style'> {
  url?: string;
  style?: StyleProp<TextStyle>;
}

/** A text link to an address, which shows in place of a text that is missing. */
export const LinkButton = deepMemo(({ url, style, children, ...rest }: Props) => {
  const { colors } = useTheme();
  const openAddress = useOpenAddress();
  return (
    <Text
      {...rest}
      accessibilityRole="link"
      onPress={() => url && openAddress(url)}
      style={[styles.link, { color: colors.primary }, style]}
    >
      {children || url}
    </Text>
  );
});

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline', paddingVertical: 12, minWidth: 44 },
});
