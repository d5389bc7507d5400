import { StyleSheet, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** Leads from the picture of one author down to the next. */
export const JoiningLine = deepMemo(() => {
  const { colors } = useTheme();
  return <View style={[styles.line, { backgroundColor: colors.outlineVariant }]} />;
});

const styles = StyleSheet.create({
  line: { flex: 1, width: 2, marginTop: 4, alignSelf: 'center' },
});
