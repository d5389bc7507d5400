import { StyleSheet, type TextStyle } from 'react-native';
import { Text, type TextProps } from './Text';

/** A few centred lines of about the same length. */
export const CenteredText = ({ style, ...rest }: TextProps) => (
  <Text textBreakStrategy="balanced" {...rest} style={[styles.text, style]} />
);

const styles = StyleSheet.create({
  // The last one is for browsers only.
  text: { textAlign: 'center', textWrap: 'balance' } as TextStyle,
});
