import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { openExternalUrl } from '@/platform/links';
import type { Attachment } from '@/shared/records/attachment';
import { PicturedButton } from '../buttons/PicturedButton';
import { Image } from '../media/Image';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';

interface Props {
  attachment: Attachment;
  callToAction?: { type?: string };
  onLongPress?: () => void;
}

/** The card of a shared link. */
export const LinkAttachment = memo(({ attachment, callToAction, onLongPress }: Props) => {
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const { url, title, description, media } = attachment;
  const picture = media?.imageSrc || media?.source;
  const text = title || description;
  return (
    <Touchable
      accessibilityRole="link"
      accessibilityLabel={text || url}
      disabled={!url}
      onPress={() => void openExternalUrl(url)}
      onLongPress={onLongPress}
      style={[styles.card, { backgroundColor: colors.surfaceVariant, borderColor: colors.outlineVariant }]}
    >
      {picture ? <Image source={{ uri: picture }} contentFit="cover" style={{ height: height / 5 }} /> : null}
      <View style={styles.texts}>
        <Text
          variant="labelMedium"
          numberOfLines={3}
          style={[styles.text, { color: colors.onSurfaceVariant }]}
        >
          {text}
        </Text>
        {callToAction?.type ? <PicturedButton>{callToAction.type.toUpperCase()}</PicturedButton> : null}
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 4, overflow: 'hidden' },
  texts: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12, minHeight: 44 },
  text: { flex: 1 },
});
