import type { ApiError } from '@/api/http/ApiError';
import type { EntityId, StoreAction } from './actions';
import { entityOf } from './entityAdapter';

interface ItemRead {
  action: StoreAction;
  loading: boolean;
  error?: ApiError;
}

/** What a slice adds that holds one organization's list of records, and can read single ones of them. */
export interface OwnedDirectory {
  loading?: boolean;
  /** The organization whose records these are. */
  organizationId?: EntityId;
  /** The read of the list that the slice waits for. */
  collectionRequest?: StoreAction;
  collectionError?: ApiError;
  /** The last read of each record. It stays after it has ended, so that its outcome can be shown. */
  requests?: Record<EntityId, ItemRead>;
}

/** Steps of such a slice's reducer. Its epics read `whenNotAwaited`. */
export const ownedDirectory = {
  start: <S extends OwnedDirectory>(state: S, action: StoreAction<EntityId>): S => ({
    ...state,
    organizationId: action.payload,
    loading: true,
    collectionError: undefined,
    collectionRequest: action,
  }),

  isAwaited: ({ collectionRequest }: OwnedDirectory, start: StoreAction) => collectionRequest === start,

  /** Also for a write, which is newer than what a running read of the list will bring. */
  end: <S extends OwnedDirectory>(state: S, collectionError = state.collectionError): S => ({
    ...state,
    loading: false,
    collectionRequest: undefined,
    collectionError,
  }),

  startItem: <S extends OwnedDirectory>(state: S, action: StoreAction<EntityId>): S => ({
    ...state,
    requests: { ...state.requests, [action.payload]: { action, loading: true } },
  }),

  isItemAwaited: ({ requests }: OwnedDirectory, start: StoreAction<EntityId>) => {
    const read = entityOf(requests, start.payload);
    return read?.action === start && read.loading;
  },

  endItem: <S extends OwnedDirectory>(state: S, action: StoreAction<EntityId>, error?: ApiError): S => ({
    ...state,
    requests: { ...state.requests, [action.payload]: { action, loading: false, ...(error && { error }) } },
  }),

  forgetItems: <S extends OwnedDirectory>(state: S, ids: readonly EntityId[]): S => {
    const dropped = new Set(ids);
    const requests = Object.fromEntries(
      Object.entries(state.requests ?? {}).filter(([id]) => !dropped.has(id)),
    );
    return { ...state, requests };
  },
};
