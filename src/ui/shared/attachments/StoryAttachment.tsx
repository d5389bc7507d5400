import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import { useTheme } from '../theme/useTheme';
import { MediaAttachmentItem } from './MediaAttachmentItem';

interface Props {
  attachments: Attachment[];
  hideStoryMarkers?: boolean;
}

const PORTRAIT = 9 / 16;

/** Media one after the other, as a story shows them: a tap on either half of the box goes on or back. */
export const StoryAttachment = memo(({ attachments, hideStoryMarkers }: Props) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const [index, setIndex] = useState(0);
  const shown = Math.min(index, attachments.length - 1);
  const item = attachments[shown];
  if (!item) return null;
  return (
    <View style={[styles.box, { backgroundColor: colors.shadow }]}>
      <MediaAttachmentItem attachment={item} resizeMode="contain" mediaStyle={styles.media} />
      {!hideStoryMarkers && (
        <View style={styles.markers}>
          {attachments.map((attachment, position) => (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: the same medium can stand twice in a story
              key={`${attachment.media?.mediaId}-${position}`}
              style={[
                styles.marker,
                { backgroundColor: position <= shown ? colors.onShadow : colors.negativeRecommendation },
              ]}
            />
          ))}
        </View>
      )}
      {shown > 0 && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={intl.formatMessage({ id: 'kit.previous' })}
          onPress={() => setIndex(shown - 1)}
          style={[styles.half, { left: 0 }]}
        />
      )}
      {shown < attachments.length - 1 && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={intl.formatMessage({ id: 'kit.next' })}
          onPress={() => setIndex(shown + 1)}
          style={[styles.half, { right: 0 }]}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  box: { aspectRatio: PORTRAIT, borderRadius: 4, overflow: 'hidden' },
  media: { width: '100%', aspectRatio: PORTRAIT },
  markers: { position: 'absolute', top: 8, left: 8, right: 8, flexDirection: 'row', gap: 4 },
  marker: { flex: 1, height: 2, borderRadius: 1 },
  half: { position: 'absolute', top: 0, bottom: 0, width: '50%' },
});
