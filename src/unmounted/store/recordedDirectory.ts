import type { Observable } from 'rxjs';
import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { EntityActions, EntityId, RequestCreator, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type RestartableDirectory, startDirectory } from '@/store/core/directoryRestart';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { whenNotAwaited } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { readEach, writeAwaited } from '@/store/core/requests';
import { expectContext } from './expectContext';

// For slices that hold one organization's list, and note each of their writes until it has its answer.

/** The writes that a slice has on their way, each known by the action that started it. */
interface MutationRecords {
  /** `id` is absent for a record that is being made. */
  mutations?: { action: StoreAction; id?: EntityId }[];
}

export const isAwaitedMutation = ({ mutations = [] }: MutationRecords, start: StoreAction) =>
  mutations.some(({ action }) => action === start);

const recordMutation = <S extends MutationRecords>(state: S, action: StoreAction, id?: EntityId): S => ({
  ...state,
  mutations: [...(state.mutations ?? []), id === undefined ? { action } : { action, id }],
});

export const finishMutation = <S extends MutationRecords>(state: S, start: StoreAction): S => ({
  ...state,
  mutations: state.mutations?.filter(({ action }) => action !== start),
});

/** For records that are gone: whatever was on its way for them is forgotten. */
export const forgetMutations = <S extends MutationRecords>(state: S, ids: readonly EntityId[]): S => ({
  ...state,
  mutations: state.mutations?.filter(({ id }) => id === undefined || !ids.includes(id)),
});

export type RecordedDirectory = RestartableDirectory &
  MutationRecords & {
    /** Raised whenever everything is dropped. */
    revision?: number;
    /** The order of the list. */
    collectionIds?: EntityId[];
  };

/** Empties the slice, and forgets whatever is on its way. */
const resetRecorded = <S extends RecordedDirectory>(
  state: S,
  initialState: S,
  organizationId?: EntityId,
): S => ({
  ...initialState,
  organizationId,
  revision: (state.revision ?? 0) + 1,
  collectionIds: [],
  requests: {},
  mutations: [],
  collectionRequest: undefined,
  collectionRestart: undefined,
  collectionError: undefined,
});

interface DirectoryRecord {
  id: EntityId;
  organizationId?: EntityId;
}

interface RecordRequests<T> {
  fetchItem: RequestCreator<T>;
  updateItem: RequestCreator<T>;
  deleteItem: RequestCreator<EntityId>;
}

type DirectoryActions<T> = EntityActions<T> &
  RecordRequests<T> & { fetchItems: RequestCreator<T[]>; createItem: RequestCreator<T> };

export const isOfDirectory = ({ organizationId }: RecordedDirectory, record: DirectoryRecord) =>
  !organizationId || record.organizationId === organizationId;

/** All that does not depend on what the records are. The slice adds what follows from a list and from a write. */
export const createRecordedReducer = <
  T extends DirectoryRecord,
  S extends EntityState<T> & RecordedDirectory,
>(
  initialState: S,
  adapter: EntityAdapter<T>,
  actions: DirectoryActions<T>,
  {
    evict,
    put,
  }: {
    /** Drops a record that is gone. */
    evict: (state: S, id: EntityId) => S;
    put: (record: T, state: S) => S;
  },
) => {
  const { createItem, deleteItem, fetchItem, fetchItems, removeAll, removeOne, updateItem } = actions;
  const { end, endItem, isAwaited, isItemAwaited, startItem } = ownedDirectory;
  const reset = (state: S, organizationId?: EntityId) => resetRecorded(state, initialState, organizationId);
  return createEntityReducer(initialState, adapter, actions)
    .handleAction(fetchItems, (state, action) =>
      startDirectory(state, action, {
        refetch: action.meta?.refetch,
        restart: action.meta?.collectionRestart ?? action.meta?.restart,
      }),
    )
    .handleAction(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(error)
        ? { ...reset(state, state.organizationId), collectionError: error }
        : end(state, error);
    })
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      const isHeld = entityOf(state.entities, id) && !meta?.refetch;
      return isHeld || entityOf(state.requests, id)?.loading ? state : startItem(state, action);
    })
    .handleAnswer(fetchItem.success, (state, { payload: record, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const next = endItem(state, meta);
      return record.id === meta.payload && isOfDirectory(state, record) ? put(record, next) : next;
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      return endItem(isDeniedApiError(error) ? evict(state, meta.payload) : state, meta, error);
    })
    .handleAction(createItem, (state, action) => recordMutation(state, action))
    .handleAction(updateItem, (state, action) => recordMutation(state, action, action.payload.id))
    .handleAction(deleteItem, (state, action) => recordMutation(state, action, action.payload))
    .handleAction(deleteItem.success, (state, { payload: id, meta }) =>
      isAwaitedMutation(state, meta) ? evict(finishMutation(state, meta), id) : state,
    )
    .handleAction(createItem.fail, (state, { meta }) =>
      isAwaitedMutation(state, meta) ? finishMutation(state, meta) : state,
    )
    .handleAction(
      [updateItem.fail, deleteItem.fail],
      (state, { payload: error, meta }: StoreAction<ApiError, StoreAction>) => {
        if (!isAwaitedMutation(state, meta)) return state;
        const id = typeof meta.payload === 'string' ? meta.payload : meta.payload.id;
        const next = finishMutation(state, meta);
        return isDeniedApiError(error) ? evict(next, id) : next;
      },
    )
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, id))
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));
};

interface RecordApi<T> {
  getById: (id: EntityId) => Observable<T>;
  update: (id: EntityId, item: object) => Observable<T>;
  delete: (id: EntityId) => Observable<unknown>;
}

/** The epics of single records. The messages tell that an answer is another record than the one asked for. */
export const recordEpics = <T extends DirectoryRecord>(
  { deleteItem, fetchItem, updateItem }: RecordRequests<T>,
  mismatch: { read: string; update: string },
) => ({
  fetchItem: (action$: Action$, state$: Observable<RecordedDirectory>, api: RecordApi<T>) =>
    readEach(
      action$,
      fetchItem,
      ({ payload: id }) =>
        expectContext(state$, api.getById(id), mismatch.read, (record) => record.id === id),
      { until: whenNotAwaited(state$, ownedDirectory.isItemAwaited) },
    ),

  updateItem: (action$: Action$, state$: Observable<RecordedDirectory>, api: RecordApi<T>) =>
    writeAwaited(action$, updateItem, state$, isAwaitedMutation, ({ payload: { id, item } }) =>
      expectContext(state$, api.update(id, item), mismatch.update, (record) => record.id === id),
    ),

  deleteItem: (action$: Action$, state$: Observable<RecordedDirectory>, api: RecordApi<T>) =>
    writeAwaited(
      action$,
      deleteItem,
      state$,
      isAwaitedMutation,
      ({ payload: id }) => api.delete(id),
      (_answer, succeed, { payload: id }) => [succeed(id)],
    ),
});
