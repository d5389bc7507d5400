import { filter, mergeMap, type Observable, switchMap, takeUntil, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { FileUploaderApiService, MediaApiService } from '@/api/mediaServices';
import type { MediaEntity } from '@/shared/records/media';
import type { ActionOf, RequestCreator, StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, readable, write } from '@/store/core/requests';
import { mediasActions } from '@/store/publish/medias/actions';
import type { MediasState } from '@/store/publish/medias/reducer';
import { request } from './mediaRequests';

const {
  generateAltText,
  getById,
  registerThumbnailMedia,
  removeSubtitle,
  removeThumbnail,
  updateItem,
  uploadFile,
  uploadFileCancel,
  uploadMediaByUrl,
  uploadSubtitle,
} = mediasActions;

const NO_TEXT = 'No alt text was generated';

type State$ = Observable<MediasState>;

interface ServeOptions<R extends RequestCreator> {
  isWanted?: (state: MediasState, payload: ActionOf<R>['payload']) => boolean;
  /** What the failure tells, where that is not the error. */
  failure?: (error: ApiError) => unknown;
}

/** Requests run side by side, and each counts only as long as the slice waits for it. */
const serve = <R extends RequestCreator<MediaEntity>>(
  action$: Action$,
  state$: State$,
  creator: R,
  call: (payload: ActionOf<R>['payload']) => Observable<MediaEntity>,
  { isWanted = () => true, failure }: ServeOptions<R> = {},
): Observable<StoreAction> => {
  const ofMedia: RequestCreator<MediaEntity> = creator;
  const ask = ({ payload }: StoreAction) => call(payload).pipe(readable());
  const answer: (start: StoreAction) => Observable<StoreAction> =
    creator.type === getById.type
      ? read(action$, ofMedia, ask, { failure })
      : write(ofMedia, ask, { failure });
  return action$.pipe(
    isOfType(creator),
    withLatestFrom(state$),
    filter(([{ payload }, state]) => isWanted(state, payload)),
    mergeMap(([action, state]) => answer(action).pipe(request(action$, state$, state, action))),
  );
};

const isBeingRead = ({ requests = [] }: MediasState, mediaId: string) =>
  requests.some(({ action: { type, payload } }) => type === getById.type && payload.mediaId === mediaId);

const withText = (text: string | undefined) => {
  if (!text) throw new ApiError(new Error(NO_TEXT));
  return text;
};

export const mediasEpics = {
  uploadFile: (
    action$: Action$,
    mediaApi: MediaApiService,
    uploader: FileUploaderApiService,
    state$: State$,
  ) =>
    serve(
      action$,
      state$,
      uploadFile,
      ({ spaceId, file, progressCb, context, parentMedia, cancellationId }) =>
        uploader.uploadFile(spaceId, file as Blob, progressCb, context as string).pipe(
          switchMap((credentials) =>
            parentMedia
              ? mediaApi.registerThumbnailMedia(spaceId, credentials.media ?? {}, parentMedia)
              : mediaApi.registerMedia(spaceId, credentials),
          ),
          takeUntil(
            action$.pipe(
              isOfType(uploadFileCancel),
              filter(({ payload }) => cancellationId !== undefined && payload === cancellationId),
            ),
          ),
        ),
    ),

  uploadMediaByUrl: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, uploadMediaByUrl, ({ spaceId, mediaUrl }) =>
      mediaApi.uploadMediaByUrl(spaceId, mediaUrl),
    ),

  uploadSubtitle: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, uploadSubtitle, ({ spaceId, mediaId, data }) =>
      mediaApi.uploadSubtitle(spaceId, mediaId, data as object),
    ),

  registerThumbnailMedia: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, registerThumbnailMedia, ({ spaceId, credentials, parentMediaId }) =>
      mediaApi.registerThumbnailMedia(spaceId, credentials as Record<string, unknown>, parentMediaId),
    ),

  generateAltText: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(
      action$,
      state$,
      generateAltText,
      ({ spaceId, mediaId }) =>
        mediaApi
          .generateAltText(mediaId)
          .pipe(
            switchMap((answer) =>
              mediaApi.updateItem(spaceId, mediaId, { altText: withText(answer?.normal) }),
            ),
          ),
      { failure: (error) => (error.message === NO_TEXT ? { message: NO_TEXT } : error) },
    ),

  getById: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, getById, ({ mediaId }) => mediaApi.getById(mediaId), {
      isWanted: (state, { mediaId, refetch }) =>
        (refetch || !entityOf(state.entities, mediaId)) && !isBeingRead(state, mediaId),
    }),

  removeSubtitle: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, removeSubtitle, ({ spaceId, mediaId, subtitleId }) =>
      mediaApi.removeSubtitle(spaceId, mediaId, subtitleId),
    ),

  removeThumbnail: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, removeThumbnail, ({ spaceId, mediaId }) =>
      mediaApi.removeThumbnail(spaceId, mediaId),
    ),

  updateItem: (action$: Action$, mediaApi: MediaApiService, state$: State$) =>
    serve(action$, state$, updateItem, ({ spaceId, mediaId, data }) =>
      mediaApi.updateItem(spaceId, mediaId, data),
    ),
};
