/*
 * Draws a tag's icon and path side by side in an outlined chip whose border follows the theme. A
 * tag without an icon gets one from `pageIconRandom`, asked for during the render.
 */
import { StyleSheet, View } from 'react-native';
import type { Tag as TagRecord } from '@/shared/records/tag';
import { pageIconRandom } from '@/shared/utils/pageIcon';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

/** One tag as a small chip. */
export const Tag = deepMemo(({ value }: { value: Pick<TagRecord, 'icon' | 'path'> }) => {
  const { colors } = useTheme();
  return (
    <View style={[styles.chip, { borderColor: colors.onSurfaceVariant }]}>
      <PageIcon icon={value.icon ?? pageIconRandom()} size={18} />
      <Text variant="bodySmall" numberOfLines={1} style={styles.label}>
        {value.path}
      </Text>
    </View>
  );
});

/**
 * The chip is at most as wide as its parent, and `flexShrink` lets the label give way, so a long
 * path is shortened on its one line.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    paddingVertical: 2,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 12,
  },
  label: { flexShrink: 1 },
});
