import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useIntl } from '@/i18n/useIntl';
import type { MediaEntity } from '@/shared/records/media';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { FlatList } from '@/ui/shared/list/FlatList';
import { MediaGridItem } from '@/ui/shared/media/MediaGridItem';
import { TransparentOverlay } from '@/ui/shared/media/TransparentOverlay';
import { mediaUploadQueues } from '@/ui/shared/mediaUpload/MediaUploadQueue';
import { MediaUploadQueueBlock } from '@/ui/shared/mediaUpload/MediaUploadQueueBlock';
import { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { expectSecondTap, isSecondTap } from '@/ui/shared/secondTap';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  /** Whose uploads end up here. */
  conversationId: string;
  /** Newest first. */
  value: readonly MediaEntity[];
  /** Two uploads can end at once: each change starts from what the list has become. */
  onChange: (change: (medias: MediaEntity[]) => MediaEntity[]) => void;
  /** What is on its way to the customer takes nothing more. Uploads that end meanwhile wait for the next reply. */
  disabled?: boolean;
}

/** Saves a picture for a member who has left before it was up. */
const keepInDraft = (conversationId: string, media: MediaEntity) => {
  const draft = drafts.of(conversationId, 'reply');
  const isFree = draft.isReady && !draft.isSending;
  if (isFree)
    draft.write({ ...draft.value, medias: mediaUploadQueues.putInOrder(media, draft.value?.medias) });
  return isFree;
};

/** The pictures and films of a reply, after those that still go up. */
export const Media = deepMemo(({ conversationId, value, onChange, disabled }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  const window = useWindowDimensions();
  const height = Math.min(window.width, window.height) / 3;
  const { events, queue } = useMediaUploadQueueContainer(conversationId);
  const isUploading = queue.length > 0;

  useEffect(
    () => events.whenUnheard((media) => keepInDraft(conversationId, media)),
    [conversationId, events],
  );
  useEffect(() => {
    if (disabled) return;
    const listening = events.mediaSelected$.subscribe((media) =>
      onChange((medias) => mediaUploadQueues.putInOrder(media, medias)),
    );
    return () => listening.unsubscribe();
  }, [disabled, events, onChange]);

  const remove = (mediaId: string) => {
    // The next one moves under the finger.
    if (isSecondTap('picture')) return;
    expectSecondTap('picture');
    onChange((medias) => medias.filter(({ id }) => id !== mediaId));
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
    <View
      pointerEvents={disabled ? 'none' : 'auto'}
      style={[styles.strip, { height: isUploading || value.length > 0 ? height : 0 }]}
    >
      <MediaUploadQueueBlock
        recordId={conversationId}
        style={{ width: height + 8, height, flexGrow: 0, flexShrink: 0 }}
        itemContainerStyle={styles.queued}
      />
      <FlatList
        horizontal
        data={value}
        keyExtractor={({ id }) => id}
        renderItem={drawAttached}
        contentContainerStyle={styles.attached}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', overflow: 'hidden' },
  queued: { paddingRight: 8 },
  attached: { gap: 8 },
  overlay: { position: 'absolute', bottom: 0, left: 0, right: 0, alignItems: 'flex-end', padding: 4 },
});
