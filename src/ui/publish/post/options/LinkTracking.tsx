import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PublishPost } from '@/shared/records/publishPost';
import { getTargetedLinks, showLinkTrackingOptions } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';

/** Where the shortened or tracked links of a post lead; nothing for a post without any. */
export const LinkTracking = deepMemo(({ value }: { value: PublishPost }) => {
  const intl = useIntl();
  if (!showLinkTrackingOptions(value)) return null;
  const { shortenDomain, urlParams } = value.content?.linkTrackingContext ?? {};
  const titles = [
    shortenDomain && intl.formatMessage({ id: 'publish.postItem.bitly' }),
    urlParams && intl.formatMessage({ id: 'publish.postItem.linkTracking' }),
  ];
  return (
    <OptionFrame icon="link" title={titles.filter(Boolean).join(' | ')}>
      <View style={styles.links}>
        {getTargetedLinks(value).map((link, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a post may hold the same link twice
          <Text key={index} variant="bodySmall">
            {link}
          </Text>
        ))}
      </View>
    </OptionFrame>
  );
});

const styles = StyleSheet.create({ links: { gap: 4 } });
