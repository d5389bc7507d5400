import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getMediaAttachments } from '@/shared/utils/attachments';
import { StoryAttachment } from '@/ui/shared/attachments/StoryAttachment';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PostAttachments } from '../PostAttachments';
import type { PreviewPost } from './previewPost';

interface Props {
  value: PreviewPost;
  hideMarkers?: boolean;
  /** What the network writes over the media. */
  children: ReactNode;
  overlayStyle: StyleProp<ViewStyle>;
}

/** Media that fill a phone's screen, one after the other. */
export const StoryFrame = deepMemo(({ value, hideMarkers, children, overlayStyle }: Props) => {
  const { colors } = useTheme();
  const attachments = value.content?.attachments ?? [];
  const media = getMediaAttachments(attachments);
  return (
    <>
      <View>
        {media.length > 0 ? (
          <StoryAttachment attachments={media} hideStoryMarkers={hideMarkers} />
        ) : (
          <View style={[styles.empty, { backgroundColor: colors.shadow }]} />
        )}
        {/* A tap goes through to the media, and shows the next one. */}
        <View pointerEvents="none" style={[styles.overlay, overlayStyle]}>
          {children}
        </View>
      </View>
      {/* A link, place or file has no room below the writing. */}
      <PostAttachments attachments={attachments.filter((one) => getMediaAttachments([one]).length === 0)} />
    </>
  );
});

const styles = StyleSheet.create({
  empty: { aspectRatio: 9 / 16, borderRadius: 4 },
  overlay: { position: 'absolute', left: 0, right: 0 },
});

export const storyStyles = StyleSheet.create({
  /** White on a light picture. */
  legible: {
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 0, height: 0 },
    textShadowRadius: 4,
  },
});
