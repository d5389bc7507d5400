import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { finalize, switchMap, throwError } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { FileUploaderApiService, MediaApiService } from '@/api/mediaServices';
import { useAnalytics } from '@/core/analytics/useAnalytics';
import { useLogger } from '@/core/logger/logger';
import { stayAwake } from '@/platform/awake';
import { dropPickedFile } from '@/platform/mediaPicker/pickedFiles';
import type { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
import { useAppSelector, useAppStore } from '@/store/core/hooks';
import { startMediaSession, useMediaSession } from '@/store/publish/medias/useMediaSession';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { PickedMedia } from '../mediaPicker/PickedMedia';
import { mediaUploadQueues, type UploadServices } from './MediaUploadQueue';
import type { MediaUploadQueueEvents } from './MediaUploadQueueEvents';
import { useUploadOwner } from './useUploadOwner';

export interface MediaUploadQueueContainer {
  /** Queues and uploads it; a medium that the service has already is handed on at once. */
  addToUploadQueue: (picked: PickedMedia) => void;
  cancelUpload: (item: MediaUploadQueueItem) => void;
  retryUpload: (item: MediaUploadQueueItem) => void;
  events: MediaUploadQueueEvents;
  queue: readonly MediaUploadQueueItem[];
}

const useUploadServices = () => {
  const logger = useLogger();
  const store = useAppStore();
  const { captureException } = useAnalytics();
  const mediaApi = useApiService(MediaApiService);
  const uploader = useApiService(FileUploaderApiService);
  return (): UploadServices => ({
    upload: (item, spaceId) => {
      const { data } = item;
      if (!spaceId) return throwError(() => new Error('Cannot upload media without an active space'));
      if ('url' in data) return mediaApi.uploadMediaByUrl(spaceId, data.url);
      if (!('asset' in data)) return throwError(() => new Error('Only files of the device can be uploaded'));
      const onProgress = (percent: number) => {
        item.progress = percent;
      };
      return uploader.uploadAsset(spaceId, data.asset, onProgress).pipe(
        switchMap((credentials) => mediaApi.registerMedia(spaceId, credentials)),
        finalize(stayAwake()),
      );
    },
    startSession: () => startMediaSession(store),
    drop: ({ data }) => 'asset' in data && data.asset.uri && dropPickedFile(data.asset.uri),
    report: (item, error) => {
      logger.error('Media Upload Error', item, error);
      captureException(error);
    },
  });
};

/** The upload queue of a record, such as a conversation's reply or one form of a post, or else of the calling component. */
export const useMediaUploadQueueContainer = (recordId?: string): MediaUploadQueueContainer => {
  const uploads = mediaUploadQueues.of(useUploadOwner(recordId), useUploadServices());
  const spaceId = useAppSelector(spacesSelectors.currentItemId);
  const takeSession = useMediaSession();
  const operations = useMemo(() => {
    const session = takeSession();
    return {
      events: uploads.events,
      addToUploadQueue: (picked: PickedMedia) => {
        // What was picked before the member changed the organization belongs to the one they left.
        if (session.isCurrent()) uploads.add(picked, spaceId);
      },
      cancelUpload: (item: MediaUploadQueueItem) => uploads.cancel(item),
      retryUpload: (item: MediaUploadQueueItem) => uploads.retry(item, spaceId),
    };
  }, [spaceId, takeSession, uploads]);
  const watch = useCallback(
    (onChange: () => void) => {
      const watching = uploads.events.queue$.subscribe(onChange);
      return () => watching.unsubscribe();
    },
    [uploads],
  );
  const queue = useSyncExternalStore(watch, () => uploads.items);
  return useMemo(() => ({ ...operations, queue }), [operations, queue]);
};
