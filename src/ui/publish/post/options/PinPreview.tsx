import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPinterestOptionsArray } from '@/shared/utils/posts/postPreviews';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';

/** What a pin says about its picture. */
export const PinPreview = deepMemo(({ value }: { value: NonNullable<PublishPost['content']> }) => {
  const intl = useIntl();
  const rows = getPinterestOptionsArray(value);
  // An empty column would still take its distance from the blocks around it.
  if (rows.length === 0) return null;
  return (
    <View style={styles.rows}>
      {rows.map(({ key, value: text }) => (
        <Text key={key}>
          <Text variant="titleSmall">
            {intl.formatMessage({ id: 'publish.postItem.pinterestPreview' }, { type: key })}
          </Text>
          {`: ${text}`}
        </Text>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ rows: { gap: 4 } });
