import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { getInsightsItems } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

/** How a published post is doing. A count that its network does not know is null or `{}`, and left out. */
export const Insights = deepMemo(({ value: { insights } }: { value: PublishPost }) => {
  const { formatMessage, formatNumber } = useIntl();
  const { colors } = useTheme();
  if (!insights) return null;
  return (
    <View style={styles.column}>
      <Text variant="titleMedium" accessibilityRole="header">
        {formatMessage({ id: 'publish.postDetail.insights.title' })}
      </Text>
      <View style={styles.cells}>
        {getInsightsItems
          .filter((type) => typeof insights[type] !== 'object')
          .map((type) => (
            <View key={type} accessible style={styles.cell}>
              <Text variant="bodySmall" style={{ color: colors.onSurfaceVariant }}>
                {formatMessage({ id: 'publish.postDetail.insights.item' }, { type })}
              </Text>
              <Text variant="titleMedium">{formatNumber(insights[type] ?? 0)}</Text>
            </View>
          ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { gap: 8 },
  cells: { flexDirection: 'row', flexWrap: 'wrap', columnGap: '5%', rowGap: 12 },
  cell: { width: '30%' },
});
