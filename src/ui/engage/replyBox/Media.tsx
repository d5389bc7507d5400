import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import type { MediaEntity } from '@/shared/records/media';
import { isUploadPlace } from '@/shared/utils/media/MediaUploadQueueItem';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FlatList } from '@/ui/shared/list/FlatList';
import { MediaGridItem } from '@/ui/shared/media/MediaGridItem';
import { TransparentOverlay } from '@/ui/shared/media/TransparentOverlay';
import type { PickedMedia } from '@/ui/shared/mediaPicker/PickedMedia';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { MediaUploadQueueBlock } from '@/ui/shared/mediaUpload/MediaUploadQueueBlock';
import { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { useUploadOwner } from '@/ui/shared/mediaUpload/useUploadOwner';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { NoticeBar } from './NoticeBar';

interface Props {
  /** Whose uploads end up here, also once the form has gone. */
  conversationId?: string;
  /** Newest first. What still goes up, or has failed to, has its place there. */
  value?: MediaEntity[];
  onChange: (medias: MediaEntity[]) => void;
  /** What other hosts hand over as soon as it was picked. */
  selectedMedia?: PickedMedia;
  /** What is on its way to the customer takes nothing more. */
  disabled?: boolean;
}

const addTo = (medias: readonly MediaEntity[], media: MediaEntity) => [
  media,
  ...medias.filter(({ id }) => id !== media.id),
];
const fillIn = (medias: readonly MediaEntity[], place: string, media: MediaEntity) =>
  medias.some(({ id }) => id === place)
    ? medias.map((one) => (one.id === place ? media : one))
    : addTo(medias, media);

const NONE: MediaEntity[] = [];
/** Nothing is drawn while the member is in another app, and uploads end all the same. */
const FOR_EVER = Number.POSITIVE_INFINITY;

const isLost = ({ id }: MediaEntity) => isUploadPlace(id) && !mediaUploadQueues.lookAtPlace(id);

/** The pictures and films of a reply, after those that still go up. */
export const Media = deepMemo((props: Props) => {
  const { value = NONE, selectedMedia, disabled } = props;
  const conversationId = useUploadOwner(props.conversationId);
  const change = useNewestValue(value, props.onChange, FOR_EVER);
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  const window = useWindowDimensions();
  const height = Math.min(window.width, window.height) / 3;
  const { events, queue, addToUploadQueue } = useMediaUploadQueueContainer(conversationId);
  const attached = value.filter(({ id }) => !isUploadPlace(id));

  // The words of the reply may speak of what went up when the app ended.
  const [isCutOff, setCutOff] = useState(() => value.some(isLost));
  useEffect(() => {
    if (isCutOff) change((medias) => medias.filter((media) => !isLost(media)));
  }, [change, isCutOff]);
  const add = useCallback(
    (media: MediaEntity) => {
      setCutOff(false);
      change((medias) => addTo(medias, media));
    },
    [change],
  );

  const hasPlaces = props.conversationId !== undefined;
  useEffect(() => {
    // For whoever uses the strip alone, only what is up is there.
    if (!hasPlaces) return;
    const places = {
      hold: (place: string) => add({ id: place } as MediaEntity),
      fill: (place: string, media: MediaEntity) => change((medias) => fillIn(medias, place, media)),
      free: (place: string) => change((medias) => medias.filter(({ id }) => id !== place)),
    };
    // The member has left before it was up.
    return mediaUploadQueues.keepPlaces(conversationId, places, (place, media) => {
      const draft = drafts.of(conversationId, 'reply');
      draft.write({ ...draft.value, medias: fillIn(draft.value?.medias ?? [], place, media) });
    });
  }, [add, change, conversationId, hasPlaces]);
  useEffect(() => {
    if (disabled) return;
    const listening = events.mediaSelected$.subscribe(add);
    return () => listening.unsubscribe();
  }, [add, disabled, events]);

  const upload = useEffectEvent(addToUploadQueue);
  useEffect(() => {
    if (selectedMedia) upload(selectedMedia);
  }, [selectedMedia]);

  const remove = (mediaId: string) => {
    change((medias) => medias.filter(({ id }) => id !== mediaId));
  };
  const drawAttached = ({ item }: { item: MediaEntity }) => (
    <View style={{ width: height }}>
      <MediaGridItem media={item} width={height} />
      <TransparentOverlay style={styles.overlay}>
        <IconButton
          icon="close"
          size={12}
          mode="contained"
          containerColor={colors.backdrop}
          accessibilityLabel={formatMessage({ id: 'mediaUploadItem.Cancel' })}
          onPress={() => remove(item.id)}
        />
      </TransparentOverlay>
    </View>
  );
  return (
    <>
      {isCutOff && <NoticeBar message={formatMessage({ id: 'media.uploadsCutOff' })} />}
      <View
        pointerEvents={disabled ? 'none' : 'auto'}
        style={[styles.strip, { height: queue.length + attached.length > 0 ? height : 0 }]}
      >
        <MediaUploadQueueBlock
          recordId={conversationId}
          style={{ width: height + 8, height, flexGrow: 0, flexShrink: 0 }}
          itemContainerStyle={styles.queued}
        />
        <FlatList
          horizontal
          data={attached}
          keyExtractor={({ id }) => id}
          renderItem={drawAttached}
          contentContainerStyle={styles.attached}
        />
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', overflow: 'hidden' },
  queued: { paddingRight: 8 },
  attached: { gap: 8 },
  overlay: { position: 'absolute', bottom: 0, left: 0, right: 0, alignItems: 'flex-end', padding: 4 },
});
