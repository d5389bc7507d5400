import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';
import { MediaAttachmentItem } from './MediaAttachmentItem';

interface Props {
  attachments: Attachment[];
  onPress?: () => void;
  onLongPress?: () => void;
}

/** The first medium as a tile, with a count of the others. */
export const MediaAttachments = memo(({ attachments, onPress, onLongPress }: Props) => {
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  const intl = useIntl();
  const [first, ...others] = attachments;
  if (!first) return null;
  return (
    <Touchable
      accessibilityRole={onPress ? 'button' : 'image'}
      accessibilityLabel={first.title || intl.formatMessage({ id: 'kit.openMedia' })}
      onPress={onPress}
      onLongPress={onLongPress}
      disabled={!onPress}
      style={[styles.tile, { height: height / 4, backgroundColor: colors.surface }]}
    >
      <MediaAttachmentItem attachment={first} resizeMode="cover" mediaStyle={styles.fill} />
      {others.length > 0 && (
        <View style={styles.band}>
          <View style={[styles.veil, { backgroundColor: colors.shadow }]} />
          <Text variant="labelMedium" style={styles.more}>
            {intl.formatMessage({ id: 'mediaAttachments.more' }, { val: others.length })}
          </Text>
        </View>
      )}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  tile: { borderRadius: 4, overflow: 'hidden' },
  fill: { width: '100%', height: '100%' },
  band: { position: 'absolute', bottom: 0, left: 0, right: 0, padding: 8 },
  veil: { position: 'absolute', inset: 0, opacity: 0.5 },
  more: { color: '#ffffff', textAlign: 'right' },
});
