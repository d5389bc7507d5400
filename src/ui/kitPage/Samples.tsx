import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ScreenWrapper } from '@/ui/shared/page/ScreenWrapper';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** A scrolling page of samples. */
export const Samples = ({ children }: { children: ReactNode }) => (
  <ScreenWrapper contentContainerStyle={styles.page}>{children}</ScreenWrapper>
);

/** One component in one state, with what to look for. */
export const Sample = ({ title, row, children }: { title: string; row?: boolean; children: ReactNode }) => {
  const { colors } = useTheme();
  return (
    <View style={styles.sample}>
      <Text variant="labelMedium" style={{ color: colors.onSurfaceVariant }}>
        {title}
      </Text>
      <View style={row ? styles.row : styles.column}>{children}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { padding: 16, gap: 24 },
  sample: { gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  column: { gap: 8 },
});
