/*
 * Shows the posts attached to an X post, one titled frame for each attached type. The types come
 * from `TWEET_TYPES`, which fixes the order of the frames, and each entry is turned into a preview
 * post that the ordinary `Twitter` preview can draw.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { getProxyPostPreview } from '@/shared/compose/postBodies';
import { TwitterConstants } from '@/shared/constants/TwitterConstants';
import type { TwitterExtras } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Twitter } from '../previews/twitter/Twitter';
import { OptionFrame } from './OptionFrame';

/** The posts on X that this one quotes, answers or repeats. */
export const AttachedTweetPreview = deepMemo(({ value }: { value: TwitterExtras }) => {
  // Stays above the early return, because React needs the same hooks in the same order on each
  // render.
  const intl = useIntl();
  // An empty column would still take its distance from the blocks around it.
  if (!TwitterConstants.TWEET_TYPES.some((type) => value[type])) return null;
  return (
    <View style={styles.column}>
      {TwitterConstants.TWEET_TYPES.map((type) => {
        // A type without a preview is skipped, so its frame and title do not appear either.
        const tweet = getProxyPostPreview(value[type]);
        return (
          tweet && (
            <OptionFrame
              key={type}
              icon="tw-retweet"
              title={intl.formatMessage({ id: 'publish.postItem.attachedTweet' }, { type })}
            >
              <Twitter value={tweet} />
            </OptionFrame>
          )
        );
      })}
    </View>
  );
});

const styles = StyleSheet.create({ column: { gap: 8 } });
