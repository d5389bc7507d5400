/*
 * Draws a single post on X, with the author's picture in a left column and everything else in a
 * right one. It calls itself for a quoted post, inside a frame of its own. That inner call gets no
 * quotedTweet, so quotes go one level deep.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { getTwitterOptions } from '@/shared/utils/posts/postContent';
import { Button } from '@/ui/shared/buttons/Button';
import { PicturedButton } from '@/ui/shared/buttons/PicturedButton';
import { useOpenAddress } from '@/ui/shared/buttons/useOpenAddress';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PostAttachments } from '../../PostAttachments';
import { JoiningLine } from '../JoiningLine';
import { PreviewContainer } from '../PreviewContainer';
import { contentText, type PreviewPost, type PreviewProps } from '../previewPost';
import { previewStyles } from '../previewStyles';
import { FoldedText } from './FoldedText';

interface Props extends PreviewProps {
  /** A line leads on to the next post. */
  isReplyTweet?: boolean;
  /**
   * Marks the inner post of a quote, which has neither a joining line nor a row of actions.
   */
  isQuotedTweet?: boolean;
  /**
   * Handed in by the caller; the options in value are read here for the poll alone.
   */
  quotedTweet?: PreviewPost | null;
}

/**
 * The three actions share the width equally. Aligning the first to the start and the last to the
 * end puts their glyphs flush with the edges of the text column.
 */
const ACTIONS = [
  { name: 'tw-reply', place: previewStyles.start },
  { name: 'tw-retweet', place: previewStyles.center },
  { name: 'tw-like', place: previewStyles.end },
];

/** One post on X. */
export const Tweet = deepMemo(
  ({ value, isReplyTweet, isQuotedTweet = false, quotedTweet, onMediaPreviewOpen }: Props) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const openAddress = useOpenAddress();
    const { channel, content, permalink } = value;
    // A post without content, options or a poll ends up with an empty list, so the map below draws
    // no choices.
    const choices = getTwitterOptions(content ?? {})?.poll?.options ?? [];
    return (
      <View style={styles.tweet}>
        <View>
          <PageIcon icon={channel?.icon} size={28} />
          {isReplyTweet && !isQuotedTweet && <JoiningLine />}
        </View>
        <View style={styles.column}>
          <Text variant="titleSmall" numberOfLines={1}>
            {channel?.name}
          </Text>
          {contentText(content) ? (
            <FoldedText value={value} />
          ) : (
            <View style={[styles.missingText, { backgroundColor: colors.surfaceVariant }]} />
          )}
          <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
          {choices.map((choice, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two choices may read the same
            <PicturedButton key={index}>{choice}</PicturedButton>
          ))}
          {permalink ? (
            <Button
              compact
              mode="outlined"
              icon="view-external"
              onPress={() => openAddress(permalink)}
              style={styles.permalink}
            >
              {intl.formatMessage({ id: 'publish.postPreview.twitter.viewAttachedTweet' })}
            </Button>
          ) : null}
          {quotedTweet && (
            <PreviewContainer>
              <Tweet value={quotedTweet} isQuotedTweet onMediaPreviewOpen={onMediaPreviewOpen} />
            </PreviewContainer>
          )}
          {!isQuotedTweet && (
            <View style={previewStyles.actions}>
              {ACTIONS.map(({ name, place }) => (
                <View key={name} style={[previewStyles.action, place]}>
                  <TlWebIcon name={name} size={16} />
                </View>
              ))}
            </View>
          )}
        </View>
      </View>
    );
  },
);

/**
 * The bar of missingText takes the place of a text when contentText gives an empty string, so a
 * post with nothing but media still shows where its text would go.
 */
const styles = StyleSheet.create({
  tweet: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 8 },
  missingText: { height: 18, width: '60%', borderRadius: 8 },
  permalink: { alignSelf: 'flex-start' },
});
