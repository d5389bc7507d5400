/*
 * Shows a post on Threads as one or two entries, each with the author's picture on the left and
 * the writing on the right. The first holds text, media and glyphs; the second appears only when
 * the post has a first comment, and a line then joins the two pictures.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getFirstComment } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { PostAttachments } from '../PostAttachments';
import { ContentText } from './ContentText';
import { JoiningLine } from './JoiningLine';
import { PreviewContainer } from './PreviewContainer';
import type { PreviewPost, PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';

/**
 * Drawn from left to right in this order; the names also serve as keys, so each may occur only
 * once.
 */
const GLYPHS = ['threads-like', 'threads-comment', 'threads-repost', 'threads-send'];

interface EntryProps extends Pick<PreviewPost, 'channel'> {
  /** Joins this entry to the next. */
  isJoined?: boolean;
  children: ReactNode;
}

/**
 * The row stretches both columns to the same height. The line fills what is left below the
 * picture, and so grows with the text beside it.
 */
const Entry = ({ channel, isJoined, children }: EntryProps) => (
  <View style={styles.entry}>
    <View>
      <PageIcon icon={channel?.icon} size={28} />
      {isJoined && <JoiningLine />}
    </View>
    <View style={styles.column}>
      <Text variant="titleSmall" numberOfLines={1}>
        {channel?.name}
      </Text>
      {children}
    </View>
  </View>
);

export const Threads = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  const { channel, content } = value;
  // Missing content gives a falsy value here, which turns off both the line and the second entry.
  const comment = content && getFirstComment(content);
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={channel?.network} />
      <Entry channel={channel} isJoined={!!comment}>
        <ContentText value={value} />
        <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
        <View style={styles.actions}>
          {GLYPHS.map((name) => (
            <TlWebIcon key={name} name={name} size={16} />
          ))}
        </View>
      </Entry>
      {comment ? (
        <Entry channel={channel}>
          <Text>{comment}</Text>
        </Entry>
      ) : null}
    </PreviewContainer>
  );
});

/**
 * The column takes the width left by the picture, so long texts wrap inside the frame.
 */
const styles = StyleSheet.create({
  entry: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 8 },
  actions: { flexDirection: 'row', gap: 16 },
});
