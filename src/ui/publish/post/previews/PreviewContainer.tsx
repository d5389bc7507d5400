/*
 * Draws a padded View with a border in the theme's outline colour, and passes its children and
 * other props through.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** The frame in which a network shows a post. */
export const PreviewContainer = deepMemo(({ style, ...rest }: ViewProps) => {
  const { colors } = useTheme();
  // The caller's style comes last and wins over the frame.
  return <View {...rest} style={[styles.frame, { borderColor: colors.outlineVariant }, style]} />;
});

const styles = StyleSheet.create({ frame: { borderWidth: 1, borderRadius: 8, padding: 12, gap: 8 } });
