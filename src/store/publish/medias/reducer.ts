import { isDeniedApiError } from '@/api/http/ApiError';
import type { MediaEntity } from '@/shared/records/media';
import type { StoreAction } from '@/store/core/actions';
import {
  organizationEntityActions,
  sessionEndActions,
  spaceEntityActions,
} from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type MediaRequest, mediasActions } from './actions';
import { invalidationsOf, normalizeMedia } from './mediasUtils';

export type MediasState = EntityState<MediaEntity> & {
  /** Raised at every reset: whoever holds ids of media sees by it that they are gone. */
  revision?: number;
  requests?: MediaRequest[];
  /** How often the service refused to show a medium that it had shown before. */
  itemInvalidations?: Record<string, number>;
  organizationId?: string;
  /** "external" for a viewer from outside, whose media belong to one space. */
  accessContext?: 'external';
};

const SUCCESSES = [
  mediasActions.updateItem.success,
  mediasActions.removeThumbnail.success,
  mediasActions.removeSubtitle.success,
  mediasActions.uploadSubtitle.success,
  mediasActions.uploadMediaByUrl.success,
  mediasActions.uploadFile.success,
  mediasActions.registerThumbnailMedia.success,
  mediasActions.generateAltText.success,
  mediasActions.getById.success,
];

const FAILURES = [
  mediasActions.updateItem.fail,
  mediasActions.removeThumbnail.fail,
  mediasActions.removeSubtitle.fail,
  mediasActions.uploadSubtitle.fail,
  mediasActions.uploadMediaByUrl.fail,
  mediasActions.uploadFile.fail,
  mediasActions.registerThumbnailMedia.fail,
  mediasActions.generateAltText.fail,
];

const revisionOf = ({ revision }: MediasState) => revision ?? 0;

const isCurrent = (state: MediasState, start: StoreAction) =>
  (state.requests ?? []).some(({ action, revision }) => action === start && revision === revisionOf(state));

const withoutRequests = (state: MediasState, test: (action: StoreAction) => boolean): MediasState => ({
  ...state,
  requests: (state.requests ?? []).filter(({ action }) => !test(action)),
});

const isAbout = ({ payload }: StoreAction, mediaId: string) =>
  [payload.mediaId, payload.parentMedia, payload.parentMediaId].includes(mediaId);

export const createMediasReducer = (initialState: MediasState, adapter: EntityAdapter<MediaEntity>) => {
  const reset = (state: MediasState, organizationId?: string): MediasState => ({
    ...initialState,
    revision: revisionOf(state) + 1,
    requests: [],
    itemInvalidations: {},
    organizationId,
  });
  const isInternal = ({ accessContext }: MediasState) => accessContext !== 'external';

  const withdraw = (state: MediasState, mediaId: string): MediasState => ({
    ...adapter.removeOne(
      mediaId,
      withoutRequests(state, (action) => isAbout(action, mediaId)),
    ),
    itemInvalidations: {
      ...state.itemInvalidations,
      [mediaId]: invalidationsOf(state.itemInvalidations, mediaId) + 1,
    },
  });

  return createEntityReducer(initialState, adapter, mediasActions)
    .handleAction(mediasActions.addMany, (state, { payload }) =>
      adapter.addMany(
        payload.filter(({ id }) => invalidationsOf(state.itemInvalidations, id) === 0),
        state,
      ),
    )
    .handleAction(mediasActions.upsertManyForSession, (state, { payload }) => {
      const { entities, revision, itemInvalidations } = payload;
      if (revision !== revisionOf(state)) return state;
      const isWithdrawn = ({ id }: MediaEntity) =>
        invalidationsOf(itemInvalidations, id) !== invalidationsOf(state.itemInvalidations, id);
      return itemInvalidations && entities.some(isWithdrawn) ? state : adapter.upsertMany(entities, state);
    })
    .handleAction(mediasActions.requestStarted, (state, { payload }) =>
      payload.revision === revisionOf(state)
        ? { ...state, requests: [...(state.requests ?? []), payload] }
        : state,
    )
    .handleAction(SUCCESSES, (state, { payload, meta }) =>
      isCurrent(state, meta)
        ? adapter.upsertMany(
            normalizeMedia(payload),
            withoutRequests(state, (action) => action === meta),
          )
        : state,
    )
    .handleAction(FAILURES, (state, { meta }) =>
      isCurrent(state, meta) ? withoutRequests(state, (action) => action === meta) : state,
    )
    .handleAction(mediasActions.getById.fail, (state, { payload: error, meta }) => {
      if (!isCurrent(state, meta)) return state;
      const ended = withoutRequests(state, (action) => action === meta);
      return isDeniedApiError(error) ? withdraw(ended, meta.payload.mediaId) : ended;
    })
    .handleAction(mediasActions.uploadFileCancel, (state, { payload: cancellationId }) =>
      withoutRequests(
        state,
        ({ type, payload }) =>
          type === mediasActions.uploadFile.type && payload.cancellationId === cancellationId,
      ),
    )
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      isInternal(state) && id !== state.organizationId ? reset(state, id) : state,
    )
    .handleAction(spaceEntityActions.setCurrentItemId, (state) => (isInternal(state) ? state : reset(state)))
    .handleAction(
      [organizationEntityActions.removeAll, sessionEndActions.logout, sessionEndActions.clearLocalStorage],
      (state) => (isInternal(state) ? reset(state) : state),
    )
    .handleAction([spaceEntityActions.removeAll, mediasActions.removeAll], (state) => reset(state));
};
