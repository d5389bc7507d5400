import { useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { type ComposeFormInnerValue, POST_MEDIA_INITIAL_VALUE } from '@/shared/compose/formConverters';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { MediaEntity } from '@/shared/records/media';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { MediaHelper } from '@/shared/utils/media/MediaHelper';
import { useAppDispatch, useSelectorFor } from '@/store/core/hooks';
import { mediasActions } from '@/store/publish/medias/actions';
import { normalizeMedias } from '@/store/publish/medias/mediasUtils';
import { mediasSelectors } from '@/store/publish/medias/slice';
import { useMediaSession } from '@/store/publish/medias/useMediaSession';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { deepMemo } from '@/ui/shared/deepMemo';
import { EmptyState } from '@/ui/shared/feedback/EmptyState';
import { MediaPickerBottomSheet } from '@/ui/shared/mediaPicker/MediaPickerBottomSheet';
import { MediaUploadQueueBlock } from '@/ui/shared/mediaUpload/MediaUploadQueueBlock';
import { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
import { useUploadOwner } from '@/ui/shared/mediaUpload/useUploadOwner';
import { DRAWING_MS } from '@/ui/shared/selectList/Ticks';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { MediaStrip } from './MediaStrip';
import { moveMedia, removeMedia } from './mediaOrder';
import { VideoExtras } from './VideoExtras';

type PostMedia = ComposeFormInnerValue['postMedia'];

interface Props extends ComposeFieldProps<PostMedia> {
  /** Whose uploads end up here, also when the member has moved on. */
  recordId?: string;
  spaceId: string;
  socialNetwork?: SocialNetwork;
  /** The post's link, whose pictures are offered. */
  link?: string | null;
}

/** The pictures and films of a post in their order, after which those follow that still go up. */
export const Media = deepMemo(
  ({ value, onChange, recordId: givenId, spaceId, socialNetwork, link, disabled }: Props) => {
    const { formatMessage } = useIntl();
    const dispatch = useAppDispatch();
    const postMedia = value ?? POST_MEDIA_INITIAL_VALUE;
    // Several files can be chosen at once, whichever way.
    const change = useNewestValue(postMedia, onChange, DRAWING_MS);
    const records = useSelectorFor(() => mediasSelectors.mediaByIds(postMedia.medias), [postMedia.medias]);
    const recordId = useUploadOwner(givenId);
    const { events, queue, addToUploadQueue } = useMediaUploadQueueContainer(recordId);

    const takeSession = useMediaSession();
    const session = useMemo(() => takeSession(), [takeSession]);

    /** The titles were written for the media as they were. */
    const rearrange = useCallback(
      (arrange: (ids: string[]) => string[]) => {
        if (!session.isCurrent()) return;
        change((before) => {
          const arranged = arrange(before.medias);
          // A long press is told as a move that ends where it began.
          if (isDeepEqual(arranged, before.medias)) return before;
          return { medias: arranged, videoExtras: {}, docExtras: {} };
        });
      },
      [change, session],
    );
    const move = useCallback(
      (dragged: string, keys: readonly string[]) => rearrange((ids) => moveMedia(ids, dragged, keys)),
      [rearrange],
    );
    const remove = useCallback((key: string) => rearrange((ids) => removeMedia(ids, key)), [rearrange]);
    const update = useCallback(
      (media: MediaEntity) => {
        if (session.isCurrent()) dispatch(mediasActions.upsertMany(normalizeMedias([media])));
      },
      [dispatch, session],
    );

    useEffect(() => {
      // What is on its way to the service takes nothing more.
      if (disabled) return;
      const listening = events.mediaSelected$.subscribe((media) => {
        if (!session.isCurrent()) return;
        dispatch(mediasActions.addMany(normalizeMedias([media])));
        change((before) => ({ ...before, medias: [...before.medias, media.id] }));
      });
      return () => listening.unsubscribe();
    }, [change, disabled, dispatch, events, session]);

    return (
      <View style={styles.column}>
        <MediaPickerBottomSheet
          spaceId={spaceId}
          recordId={recordId}
          mediaTypes={MediaHelper.pickerMediaTypes(records, socialNetwork)}
          link={link}
          onSelected={addToUploadQueue}
          anchor={({ onPress }) => (
            <BlockTitle
              left="image"
              title={formatMessage({ id: 'compose.media.title' })}
              right={disabled ? undefined : formatMessage({ id: 'compose.media.addMedia' })}
              onRightAction={onPress}
            />
          )}
        />
        {records.length > 0 ? (
          <MediaStrip
            value={records}
            spaceId={spaceId}
            socialNetwork={socialNetwork}
            disabled={disabled}
            onMove={move}
            onRemove={remove}
            onItemChange={update}
          />
        ) : (
          queue.length === 0 && <EmptyState />
        )}
        <MediaUploadQueueBlock recordId={recordId} style={styles.queue} itemContainerStyle={styles.queued} />
        {MediaHelper.showVideoExtras(records, socialNetwork) && (
          <VideoExtras
            value={postMedia.videoExtras}
            // A film and a document share one stored title: the old one must not come back.
            onChange={(videoExtras) =>
              change((before) => ({ ...before, videoExtras, docExtras: { title: null } }))
            }
            disabled={disabled}
          />
        )}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  column: { gap: 8, paddingBottom: 16 },
  queue: { flexGrow: 0, paddingHorizontal: 16 },
  queued: { paddingRight: 8 },
});
