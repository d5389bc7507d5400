/*
 * Shows a post on TikTok as media with the writing laid over their lower edge. StoryFrame draws
 * the media and places the overlay; the children given to it are a column of glyphs and, below
 * that, the author, text and first comment.
 */
import { StyleSheet, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { FirstCommentRow } from './FirstCommentRow';
import { PreviewContainer } from './PreviewContainer';
import { contentText, type PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';
import { StoryFrame, storyStyles } from './StoryFrame';

/** The network shows less before a tap. All of a long text would cover the media, and what is above them. */
const TEXT_LINES = 4;

/**
 * Drawn from top to bottom, at the end side of the media.
 */
const GLYPHS = ['avatar', 'ig-like-filled', 'li-comment', 'fb-share'];

export const Tiktok = deepMemo(({ value }: PreviewProps) => {
  const { colors } = useTheme();
  // Glyphs and texts share the colour that the theme pairs with shadow, because shadow is what the
  // veil is made of.
  const color = colors.onShadow;
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={value.channel?.network} />
      <StoryFrame value={value} hideMarkers overlayStyle={styles.overlay}>
        <View style={styles.glyphs}>
          {GLYPHS.map((name) => (
            <TlWebIcon
              key={name}
              name={name}
              size={30}
              color={color}
              allowFontScaling={false}
              style={storyStyles.legible}
            />
          ))}
        </View>
        <View style={styles.texts}>
          <View style={[styles.veil, { backgroundColor: colors.shadow }]} />
          <Text variant="titleSmall" numberOfLines={1} style={{ color }}>
            {value.channel?.name}
          </Text>
          <Text variant="titleSmall" numberOfLines={TEXT_LINES} style={{ color }}>
            {contentText(value.content)}
          </Text>
          <FirstCommentRow value={value} textStyle={{ color }} numberOfLines={3} />
        </View>
      </StoryFrame>
    </PreviewContainer>
  );
});

/**
 * StoryFrame already sets the overlay's position, left and right; bottom pins it to the lower
 * edge, so more text grows upwards. The veil is a separate View, drawn before the texts, so that
 * its opacity of 0.4 does not fade them.
 */
const styles = StyleSheet.create({
  overlay: { bottom: 0 },
  glyphs: { alignItems: 'flex-end', gap: 16, padding: 12 },
  texts: { gap: 8, paddingTop: 8, paddingHorizontal: 12, paddingBottom: 24 },
  veil: { position: 'absolute', inset: 0, opacity: 0.4, borderRadius: 4 },
});
