/*
 * Draws an Instagram post in one of two forms below the network header. A story is a `StoryFrame`
 * with the channel's icon and name laid over it. Other posts show media, two action icons, and
 * then the text and the first comment, both through `Said`, which puts the channel's name before
 * them and returns nothing for an empty text.
 */
import { StyleSheet, View } from 'react-native';
import { getFirstComment, isStoryPost } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PostAttachments } from '../PostAttachments';
import { PreviewContainer } from './PreviewContainer';
import { contentText, type PreviewPost, type PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';
import { StoryFrame, storyStyles } from './StoryFrame';

/** What the channel says, behind its name. */
const Said = ({ channel, text }: Pick<PreviewPost, 'channel'> & { text?: string }) =>
  text ? (
    <Text>
      <Text
        variant="labelLarge"
        style={styles.username}
      >{`${channel?.username || channel?.name || ''} `}</Text>
      {text}
    </Text>
  ) : null;

/**
 * The name lies over the frame's own content, hence the `onShadow` colour and the shared `legible`
 * style instead of the ordinary text colour.
 */
const Story = ({ value }: PreviewProps) => {
  const { colors } = useTheme();
  return (
    <StoryFrame value={value} overlayStyle={styles.author}>
      <PageIcon icon={value.channel?.icon} size={28} />
      <Text numberOfLines={1} style={[styles.name, storyStyles.legible, { color: colors.onShadow }]}>
        {value.channel?.name}
      </Text>
    </StoryFrame>
  );
};

export const Instagram = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  // The type is optional: a post without one skips `isStoryPost` and is drawn in the ordinary
  // form.
  const { channel, content, type } = value;
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={channel?.network} />
      {type && isStoryPost({ type }) ? (
        <Story value={value} />
      ) : (
        <>
          <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
          <View style={styles.actions}>
            <TlWebIcon name="ig-like" size={16} />
            <TlWebIcon name="ig-comment" size={16} />
          </View>
          <Said channel={channel} text={contentText(content)} />
          <Said channel={channel} text={content ? getFirstComment(content) : undefined} />
        </>
      )}
    </PreviewContainer>
  );
});

/**
 * `author` places the overlay's row 24 from the top. `name` must be allowed to shrink, since React
 * Native items do not by default: a long name is then cut to its one line instead of running past
 * the edge beside the icon.
 */
const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 12 },
  username: { fontWeight: '600' },
  author: { top: 24, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
});
