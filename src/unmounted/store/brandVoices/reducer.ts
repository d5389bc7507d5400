import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { BrandVoice } from '@/shared/records/brandVoice';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { startDirectory, withRestart } from '@/store/core/directoryRestart';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import {
  finishMutation,
  forgetMutations,
  isAwaitedMutation,
  type RecordedDirectory,
  recordMutation,
  resetRecorded,
} from '../mutationRecords';
import { brandVoicesActions } from './actions';

export type BrandVoicesState = EntityState<BrandVoice> & RecordedDirectory;

export const DIRECTORY_MISMATCH = 'Brand voice directory does not match the requested organization.';

const { end, endItem, forgetItems, isAwaited, isItemAwaited, startItem } = ownedDirectory;

const { createItem, deleteItem, fetchItem, fetchItems, removeAll, removeOne, updateItem } =
  brandVoicesActions;

export const createBrandVoicesReducer = (
  initialState: BrandVoicesState,
  adapter: EntityAdapter<BrandVoice>,
) => {
  const reset = (state: BrandVoicesState, organizationId?: EntityId) =>
    resetRecorded(state, initialState, organizationId);

  const retireReads = (state: BrandVoicesState, id: EntityId) => forgetItems(end(state), [id]);

  const evict = (state: BrandVoicesState, id: EntityId): BrandVoicesState => ({
    ...adapter.removeOne(id, forgetMutations(retireReads(state, id), [id])),
    loaded: false,
    collectionIds: (state.collectionIds ?? []).filter((listed) => listed !== id),
  });

  const isForeign = ({ organizationId }: BrandVoicesState, voice: BrandVoice) =>
    !!organizationId && voice.organizationId !== organizationId;

  const reduce = createEntityReducer(initialState, adapter, brandVoicesActions)
    .handleAction(fetchItems, (state, action) =>
      startDirectory(state, action, {
        refetch: action.meta?.refetch,
        restart: action.meta?.collectionRestart,
      }),
    )
    .handleAnswer(fetchItems.success, (state, { payload: voices, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (voices.some(({ organizationId }) => organizationId !== meta.payload)) {
        return end(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      const collectionIds = [...new Set(voices.map(({ id }) => id))];
      const stale = (state.collectionIds ?? []).filter((id) => !collectionIds.includes(id));
      const left = adapter.removeMany(stale, forgetMutations(forgetItems(end(state), stale), stale));
      return { ...adapter.upsertMany(voices, left), collectionIds, loaded: true, collectionError: undefined };
    })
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
    .handleAnswer(fetchItem.success, (state, { payload: voice, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const next = endItem(state, meta);
      return voice.id !== meta.payload || isForeign(state, voice) ? next : adapter.upsertOne(voice, next);
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      return endItem(isDeniedApiError(error) ? evict(state, meta.payload) : state, meta, error);
    })
    .handleAction(createItem, (state, action) => recordMutation(state, action))
    .handleAction(updateItem, (state, action) => recordMutation(state, action, action.payload.id))
    .handleAction(deleteItem, (state, action) => recordMutation(state, action, action.payload))
    .handleAction(
      [createItem.success, updateItem.success],
      (state, { payload: voice, meta }: StoreAction<BrandVoice, StoreAction>) => {
        if (!isAwaitedMutation(state, meta) || isForeign(state, voice)) return state;
        const collectionIds = [...new Set([...(state.collectionIds ?? state.ids), voice.id])];
        return {
          ...adapter.upsertOne(voice, retireReads(finishMutation(state, meta), voice.id)),
          collectionIds,
        };
      },
    )
    .handleAction(deleteItem.success, (state, { payload: id, meta }) =>
      isAwaitedMutation(state, meta) ? evict(state, id) : state,
    )
    .handleAction(createItem.fail, (state, { meta }) =>
      isAwaitedMutation(state, meta) ? finishMutation(state, meta) : state,
    )
    .handleAction([updateItem.fail, deleteItem.fail], (state, { payload: error, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const id = typeof meta.payload === 'string' ? meta.payload : meta.payload.id;
      return isDeniedApiError(error) ? evict(state, id) : finishMutation(state, meta);
    })
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, id))
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));

  // A refetch that is cut short is not made up for: the list that it was to renew is still there.
  return withRestart<BrandVoicesState>(
    reduce,
    (before, after) =>
      !before.loaded && !after.loaded && !after.collectionError && before.revision === after.revision,
  );
};
