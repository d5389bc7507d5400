import { useVideoPlayer, VideoView } from 'expo-video';
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiHeaders } from '@/api/http/apiHeaders';
import type { Attachment } from '@/shared/records/attachment';
import { isAudio, isImage, isVideo } from '@/shared/utils/attachments';
import { Image } from '@/ui/shared/Image';

const Player = ({ uri, isInView }: { uri: string; isInView: boolean }) => {
  const { getApiHeaders } = useApiHeaders();
  const source = useMemo(() => ({ uri, headers: getApiHeaders(uri) }), [getApiHeaders, uri]);
  const player = useVideoPlayer(source);
  useEffect(() => {
    if (isInView) player.play();
    else player.pause();
  }, [isInView, player]);
  return <VideoView player={player} contentFit="contain" style={styles.fill} />;
};

/** One picture, film or recording at full size. Neighbours of the page in view stay silent. */
export const GalleryMediaItem = memo(
  ({ item, isInView = true }: { item: Attachment; isInView?: boolean }) => {
    const { media, url, title } = item;
    if (isImage(item)) {
      const uri = media?.imageSrc || url || media?.previewUrl || '';
      return (
        // Else a browser drags the picture instead of turning the page.
        <View style={[styles.fill, styles.untouchable]}>
          <Image source={{ uri }} contentFit="contain" accessibilityLabel={title} style={styles.fill} />
        </View>
      );
    }
    if ((isVideo(item) || isAudio(item)) && media?.source) {
      return <Player uri={media.source} isInView={isInView} />;
    }
    return null;
  },
);

const styles = StyleSheet.create({
  fill: { width: '100%', height: '100%' },
  untouchable: { pointerEvents: 'none' },
});
