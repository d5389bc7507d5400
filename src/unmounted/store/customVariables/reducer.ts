import { ApiError } from '@/api/http/ApiError';
import type { CustomVariable } from '@/shared/records/customVariable';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { withRestart } from '@/store/core/directoryRestart';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import {
  createRecordedReducer,
  finishMutation,
  isAwaitedMutation,
  isOfDirectory,
  type RecordedDirectory,
} from '../recordedDirectory';
import { customVariablesActions } from './actions';

export type CustomVariablesState = EntityState<CustomVariable> & RecordedDirectory;

export const DIRECTORY_MISMATCH = 'Custom variables do not match the requested organization.';

const { end, forgetItems, isAwaited } = ownedDirectory;

const { addChannelValue, bulkUpdateChannelValues, createItem, fetchItems, updateItem } =
  customVariablesActions;

const directoryIds = ({ collectionIds, ids }: CustomVariablesState) => collectionIds ?? ids;

export const createCustomVariablesReducer = (
  initialState: CustomVariablesState,
  adapter: EntityAdapter<CustomVariable>,
) => {
  const retireReads = (state: CustomVariablesState, id: EntityId) => forgetItems(end(state), [id]);

  const evict = (state: CustomVariablesState, id: EntityId): CustomVariablesState => ({
    ...adapter.removeOne(id, retireReads(state, id)),
    collectionIds: (state.collectionIds ?? []).filter((listed) => listed !== id),
  });

  // An answer is the whole variable: what it lacks is gone.
  const keep = (state: CustomVariablesState, variable: CustomVariable): CustomVariablesState => ({
    ...adapter.setOne(variable, retireReads(state, variable.id)),
    collectionIds: [...new Set([...directoryIds(state), variable.id])],
  });

  const reduce = createRecordedReducer(initialState, adapter, customVariablesActions, {
    evict,
    put: adapter.setOne,
  })
    .handleAnswer(fetchItems.success, (state, { payload: variables, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (variables.some(({ organizationId }) => organizationId !== meta.payload)) {
        return end(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      const collectionIds = [...new Set(variables.map(({ id }) => id))];
      const stale = directoryIds(state).filter((id) => !collectionIds.includes(id));
      const left = adapter.removeMany(stale, forgetItems(end(state), stale));
      return { ...adapter.setMany(variables, left), collectionIds, loaded: true, collectionError: undefined };
    })
    .handleAction(createItem.success, (state, { payload: variable, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      return isOfDirectory(state, variable) ? keep(next, variable) : next;
    })
    .handleAction(updateItem.success, (state, { payload: variable, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      // One that has gone meanwhile does not come back.
      return isOfDirectory(state, variable) && entityOf(state.entities, variable.id)
        ? keep(next, variable)
        : next;
    })
    .handleAction(addChannelValue.success, (state, { payload: { id, channelValues } }) =>
      entityOf(state.entities, id)
        ? adapter.updateOne({ id, changes: { channelValues } }, retireReads(state, id))
        : state,
    )
    .handleAction(bulkUpdateChannelValues.success, (state, { payload: { items } }) => {
      const changed = items.filter((item) => entityOf(state.entities, item.id) && isOfDirectory(state, item));
      return adapter.updateMany(
        changed.map(({ id, channelValues }) => ({ id, changes: { channelValues } })),
        { ...state, loading: false, collectionRequest: undefined },
      );
    });

  const endsByItself = [fetchItems.success.type, fetchItems.fail.type];
  return withRestart<CustomVariablesState>(
    reduce,
    (before, after, { type }: StoreAction) =>
      !endsByItself.includes(type) && before.revision === after.revision,
  );
};
