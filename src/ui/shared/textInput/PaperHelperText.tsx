/*
 * Draws a line of small text in the error or the muted colour, or nothing when it is not visible.
 * Errors are also announced politely by screen readers that support live regions.
 */
import { StyleSheet } from 'react-native';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props extends TextProps {
  type?: 'info' | 'error';
  visible?: boolean;
}

/** A small line of help or error text under a field. */
export const PaperHelperText = ({ type = 'info', visible = true, style, ...rest }: Props) => {
  const { colors } = useTheme();
  // Comes after `useTheme`, since hooks must run in each render.
  if (!visible) return null;
  return (
    <Text
      variant="bodySmall"
      accessibilityLiveRegion={type === 'error' ? 'polite' : 'none'}
      {...rest}
      style={[styles.line, { color: type === 'error' ? colors.error : colors.onSurfaceVariant }, style]}
    />
  );
};

const styles = StyleSheet.create({ line: { paddingHorizontal: 16, paddingVertical: 4 } });
