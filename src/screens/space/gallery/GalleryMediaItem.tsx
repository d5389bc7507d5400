import { useEventListener } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiHeaders } from '@/api/http/apiHeaders';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import { isImage } from '@/shared/utils/attachments';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Image } from '@/ui/shared/media/Image';
import { Text } from '@/ui/shared/Text';
import { getMediaUrl } from './getMediaUrl';

interface PlayerProps {
  uri: string;
  isInView: boolean;
  onError: () => void;
}

const Player = ({ uri, isInView, onError }: PlayerProps) => {
  const { getApiHeaders } = useApiHeaders();
  const source = useMemo(() => ({ uri, headers: getApiHeaders(uri) }), [getApiHeaders, uri]);
  const player = useVideoPlayer(source);
  useEventListener(player, 'statusChange', ({ status }) => {
    if (status === 'error') onError();
  });
  useEffect(() => {
    if (isInView) player.play();
    else player.pause();
  }, [isInView, player]);
  return <VideoView player={player} contentFit="contain" style={styles.fill} />;
};

const FailureNotice = () => {
  const { formatMessage } = useIntl();
  return (
    <View style={[styles.fill, styles.notice]}>
      <TlWebIcon name="warning-outline" color="#ffffff" />
      <Text style={styles.noticeText}>{formatMessage({ id: 'mediaAttachmets.mediaError' })}</Text>
    </View>
  );
};

interface Props {
  item: Attachment;
  /** Films and recordings beside the page in view stay silent. */
  isInView?: boolean;
}

/** One picture, film or recording at full size. */
export const GalleryMediaItem = memo(({ item, isInView = true }: Props) => {
  const uri = getMediaUrl(item);
  const [hasFailed, setFailed] = useState(false);
  const fail = () => setFailed(true);
  if (!uri) return null;
  if (hasFailed) return <FailureNotice />;
  if (isImage(item)) {
    return (
      // A picture that feels the finger is dragged by browsers, in place of the page that should turn.
      <View style={[styles.fill, styles.untouchable]}>
        <Image
          source={{ uri }}
          contentFit="contain"
          accessibilityLabel={item.title}
          style={styles.fill}
          onError={fail}
        />
      </View>
    );
  }
  return <Player uri={uri} isInView={isInView} onError={fail} />;
});

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  untouchable: { pointerEvents: 'none' },
  notice: { alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  noticeText: { color: '#ffffff', textAlign: 'center' },
});
