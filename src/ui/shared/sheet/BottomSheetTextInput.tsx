import { StyleSheet } from 'react-native';
import { PlainTextInput, type PlainTextInputProps } from '../textInput/PlainTextInput';
import { useTheme } from '../theme/useTheme';

/** A bare text input for use inside a sheet. The sheet keeps it above the keyboard. */
export const BottomSheetTextInput = ({ style, accessibilityLabel, ...rest }: PlainTextInputProps) => {
  const { colors, fonts } = useTheme();
  return (
    <PlainTextInput
      placeholderTextColor={colors.onSurfaceVariant}
      accessibilityLabel={accessibilityLabel ?? rest.placeholder}
      {...rest}
      style={[fonts.bodyLarge, styles.input, { color: colors.onSurface }, style]}
    />
  );
};

// A line height shifts the text of a single line on iOS. The frame around the input shows the focus.
const styles = StyleSheet.create({
  input: { minHeight: 44, lineHeight: undefined, outlineWidth: 0, outlineStyle: 'solid' },
});
