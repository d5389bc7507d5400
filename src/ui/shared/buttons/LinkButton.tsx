import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';
import { useOpenWebPage } from './useOpenWebPage';

interface Props extends Omit<TextProps, 'style'> {
  url?: string;
  style?: StyleProp<TextStyle>;
}

/** A text link to a web address. */
export const LinkButton = deepMemo(({ url, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const openWebPage = useOpenWebPage();
  return (
    <Text
      {...rest}
      accessibilityRole="link"
      onPress={() => url && openWebPage(url)}
      style={[styles.link, { color: colors.primary }, style]}
    />
  );
});

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline', paddingVertical: 12, minWidth: 44 },
});
