import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { deepMemo } from './deepMemo';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

/** A count in a small pill. */
export const Badge = deepMemo(({ value, size = 'sm' }: { value?: ReactNode; size?: 'sm' | 'md' }) => {
  const { colors } = useTheme();
  const [height, fontSize] = size === 'sm' ? [16, 12] : [20, 14];
  return (
    <View
      style={[
        styles.pill,
        { height, minWidth: height, borderRadius: height / 2, backgroundColor: colors.primary },
      ]}
    >
      <Text
        variant={size === 'sm' ? 'bodySmall' : 'bodyMedium'}
        allowFontScaling={false}
        style={{ color: colors.onPrimary, fontSize, lineHeight: height }}
      >
        {value}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  pill: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
});
