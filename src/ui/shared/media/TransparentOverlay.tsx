/*
 * Wraps its children in a theme of the opposite mode and lays a half-transparent ground beneath
 * them, so that they stand out from what is behind.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { deepMemo } from '../deepMemo';
import { ThemeProvider } from '../theme/ThemeProvider';
import { useTheme } from '../theme/useTheme';
import { useTlTheme } from '../theme/useTlTheme';

interface Props {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  overlayStyle?: StyleProp<ViewStyle>;
}

/** Controls over a picture: in the colours of the opposite mode, on a veil of that mode's ground. */
export const TransparentOverlay = deepMemo(({ children, style, overlayStyle }: Props) => {
  const { dark } = useTheme();
  const theme = useTlTheme(!dark);
  return (
    <ThemeProvider theme={theme}>
      <View style={[styles.container, style]}>
        <View style={[styles.veil, { backgroundColor: theme.colors.background }, overlayStyle]} />
        <View>{children}</View>
      </View>
    </ThemeProvider>
  );
});

/**
 * The veil is a separate view drawn before the children: opacity on the container would fade the
 * controls as well. With flex-start the container hugs its content instead of stretching.
 */
const styles = StyleSheet.create({
  container: { alignSelf: 'flex-start' },
  veil: { ...StyleSheet.absoluteFill, opacity: 0.5 },
});
