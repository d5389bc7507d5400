import { StyleSheet, View } from 'react-native';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { FirstCommentRow } from './FirstCommentRow';
import { PreviewContainer } from './PreviewContainer';
import { contentText, type PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';
import { StoryFrame } from './StoryFrame';

const GLYPHS = ['avatar', 'ig-like-filled', 'li-comment', 'fb-share'];

export const Tiktok = deepMemo(({ value }: PreviewProps) => {
  const { colors } = useTheme();
  const color = colors.onShadow;
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={value.channel?.network} />
      <StoryFrame value={value} hideMarkers overlayStyle={styles.overlay}>
        <View style={styles.glyphs}>
          {GLYPHS.map((name) => (
            <TlWebIcon key={name} name={name} size={30} color={color} />
          ))}
        </View>
        <Text variant="titleSmall" numberOfLines={1} style={{ color }}>
          {value.channel?.name}
        </Text>
        <Text variant="titleSmall" style={{ color }}>
          {contentText(value.content)}
        </Text>
        <FirstCommentRow value={value} color={color} numberOfLines={3} />
      </StoryFrame>
    </PreviewContainer>
  );
});

const styles = StyleSheet.create({
  overlay: { bottom: 24, gap: 8 },
  glyphs: { alignItems: 'flex-end', gap: 16 },
});
