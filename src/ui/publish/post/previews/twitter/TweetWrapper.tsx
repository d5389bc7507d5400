/*
 * Decides which posts surround one tweet. A repeated post takes the place of the own one;
 * otherwise an answered post goes above it and a quoted one inside it. The related posts are first
 * turned into the shape of a preview, so Tweet can draw them like any other.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { getProxyPostPreview } from '@/shared/compose/postBodies';
import { getTwitterOptions } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import type { PreviewProps } from '../previewPost';
import { Tweet } from './Tweet';

interface Props extends PreviewProps {
  /** Another post of the same thread follows. */
  isThreaded?: boolean;
}

/** A post together with the one that it repeats, answers or quotes. */
export const TweetWrapper = deepMemo(({ value, isThreaded, onMediaPreviewOpen }: Props) => {
  const intl = useIntl();
  const options = getTwitterOptions(value.content ?? {});
  const repeated = getProxyPostPreview(options?.retweetTweet);
  const answered = getProxyPostPreview(options?.replyTweet);
  // Comes before the other cases: with 'Own', a repeat 'Hers' and a quote 'No', only 'Hers' is
  // shown, under a label naming the channel that repeats it.
  if (repeated) {
    return (
      <View style={styles.column}>
        <View style={styles.repeats}>
          <TlWebIcon name="tw-retweet" size={16} />
          <Text variant="labelMedium" numberOfLines={1} style={styles.label}>
            {intl.formatMessage(
              { id: 'publish.postPreview.twitter.retweetdBy' },
              { name: value.channel?.name ?? '' },
            )}
          </Text>
        </View>
        <Tweet value={repeated} onMediaPreviewOpen={onMediaPreviewOpen} />
      </View>
    );
  }
  // The answered post has a line down to the own one, which has a line itself only when the thread
  // goes on. With an answer to 'First' and a quote of 'Last', the order is 'First', 'Own', 'Last'.
  return (
    <View style={styles.column}>
      {answered && <Tweet value={answered} isReplyTweet onMediaPreviewOpen={onMediaPreviewOpen} />}
      <Tweet
        value={value}
        isReplyTweet={isThreaded}
        quotedTweet={getProxyPostPreview(options?.quotedTweet)}
        onMediaPreviewOpen={onMediaPreviewOpen}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  column: { gap: 8 },
  repeats: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { flexShrink: 1 },
});
