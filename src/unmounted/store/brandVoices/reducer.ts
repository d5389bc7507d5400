import { ApiError } from '@/api/http/ApiError';
import type { BrandVoice } from '@/shared/records/brandVoice';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { withRestart } from '@/store/core/directoryRestart';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import {
  createRecordedReducer,
  finishMutation,
  forgetMutations,
  isAwaitedMutation,
  isOfDirectory,
  type RecordedDirectory,
} from '../recordedDirectory';
import { brandVoicesActions } from './actions';

export type BrandVoicesState = EntityState<BrandVoice> & RecordedDirectory;

export const DIRECTORY_MISMATCH = 'Brand voice directory does not match the requested organization.';

const { end, forgetItems, isAwaited } = ownedDirectory;

const { createItem, fetchItems, updateItem } = brandVoicesActions;

export const createBrandVoicesReducer = (
  initialState: BrandVoicesState,
  adapter: EntityAdapter<BrandVoice>,
) => {
  const retireReads = (state: BrandVoicesState, id: EntityId) => forgetItems(end(state), [id]);

  const evict = (state: BrandVoicesState, id: EntityId): BrandVoicesState => ({
    ...adapter.removeOne(id, forgetMutations(retireReads(state, id), [id])),
    loaded: false,
    collectionIds: (state.collectionIds ?? []).filter((listed) => listed !== id),
  });

  const reduce = createRecordedReducer(initialState, adapter, brandVoicesActions, {
    evict,
    put: adapter.upsertOne,
  })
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
    .handleAction(
      [createItem.success, updateItem.success],
      (state, { payload: voice, meta }: StoreAction<BrandVoice, StoreAction>) => {
        if (!isAwaitedMutation(state, meta) || !isOfDirectory(state, voice)) return state;
        const collectionIds = [...new Set([...(state.collectionIds ?? state.ids), voice.id])];
        return {
          ...adapter.upsertOne(voice, retireReads(finishMutation(state, meta), voice.id)),
          collectionIds,
        };
      },
    );

  // A refetch that is cut short is not made up for: the list that it was to renew is still there.
  return withRestart<BrandVoicesState>(
    reduce,
    (before, after) =>
      !before.loaded && !after.loaded && !after.collectionError && before.revision === after.revision,
  );
};
