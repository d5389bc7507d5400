import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import { getAttachmentImageAssetUrl, isImage } from '@/shared/utils/attachments';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Image } from '../media/Image';
import { Video } from '../media/Video';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';

interface Props {
  attachment: Attachment;
  resizeMode?: 'cover' | 'contain';
  mediaStyle?: StyleProp<ImageStyle>;
}

/** A still of one picture, film or recording; a notice when it cannot be loaded. */
export const MediaAttachmentItem = deepMemo(({ attachment, resizeMode, mediaStyle }: Props) => {
  const { colors } = useTheme();
  const intl = useIntl();
  const { media, title } = attachment;
  const isPicture = isImage(attachment);
  const address = (isPicture && getAttachmentImageAssetUrl(attachment)) || media?.source;
  const [failedAddress, setFailedAddress] = useState<string>();
  const hasFailed = !!address && failedAddress === address;
  const shared = { contentFit: resizeMode, style: [styles.media, mediaStyle], accessibilityLabel: title };
  return (
    <>
      {address && !hasFailed && isPicture && (
        <Image {...shared} source={{ uri: address }} onError={() => setFailedAddress(address)} />
      )}
      {address && !hasFailed && !isPicture && (
        <Video
          {...shared}
          source={address}
          poster={media?.imageSrc}
          cacheName={media?.mediaId}
          onError={() => setFailedAddress(address)}
        />
      )}
      {!isPicture && !hasFailed && (
        <View style={styles.layer}>
          <View style={[styles.veil, { backgroundColor: colors.shadow }]} />
          <TlWebIcon name="video" size={32} color="#ffffff" />
        </View>
      )}
      {hasFailed && (
        <View style={[styles.layer, styles.notice]}>
          <View style={[styles.veil, { backgroundColor: colors.shadow }]} />
          <TlWebIcon name="warning-outline" size={16} color={colors.onShadow} />
          <Text variant="bodySmall" style={[styles.noticeText, { color: colors.onShadow }]}>
            {intl.formatMessage({ id: 'mediaAttachmets.mediaError' })}
          </Text>
        </View>
      )}
    </>
  );
});

const styles = StyleSheet.create({
  media: { borderRadius: 4 },
  layer: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  veil: { position: 'absolute', inset: 0, opacity: 0.5 },
  notice: { flexDirection: 'row', gap: 8, paddingHorizontal: 12 },
  noticeText: { flexShrink: 1 },
});
