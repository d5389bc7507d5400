import { StyleSheet, View, type ViewProps } from 'react-native';
import { deepMemo } from './deepMemo';
import { useTheme } from './theme/useTheme';

/** A frame around what belongs together. */
export const BorderedView = deepMemo(({ style, ...rest }: ViewProps) => {
  const { colors } = useTheme();
  return <View {...rest} style={[styles.frame, { borderColor: colors.outline }, style]} />;
});

const styles = StyleSheet.create({ frame: { borderWidth: 1, borderStyle: 'solid', borderRadius: 8 } });
