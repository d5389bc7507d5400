import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { CustomVariable } from '@/shared/records/customVariable';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { startDirectory, withRestart } from '@/store/core/directoryRestart';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import {
  finishMutation,
  isAwaitedMutation,
  type RecordedDirectory,
  recordMutation,
  resetRecorded,
} from '../mutationRecords';
import { customVariablesActions } from './actions';

export type CustomVariablesState = EntityState<CustomVariable> & RecordedDirectory;

export const DIRECTORY_MISMATCH = 'Custom variables do not match the requested organization.';

const { end, endItem, forgetItems, isAwaited, isItemAwaited, startItem } = ownedDirectory;

const {
  addChannelValue,
  bulkUpdateChannelValues,
  createItem,
  deleteItem,
  fetchItem,
  fetchItems,
  removeAll,
  removeOne,
  updateItem,
} = customVariablesActions;

const directoryIds = ({ collectionIds, ids }: CustomVariablesState) => collectionIds ?? ids;

const sameOrganization = ({ organizationId }: CustomVariablesState, variable: CustomVariable) =>
  !organizationId || variable.organizationId === organizationId;

export const createCustomVariablesReducer = (
  initialState: CustomVariablesState,
  adapter: EntityAdapter<CustomVariable>,
) => {
  const reset = (state: CustomVariablesState, organizationId?: EntityId) =>
    resetRecorded(state, initialState, organizationId);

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

  const reduce = createEntityReducer(initialState, adapter, customVariablesActions)
    .handleAction(fetchItems, (state, action) =>
      startDirectory(state, action, {
        refetch: action.meta?.refetch,
        restart: action.meta?.restart,
      }),
    )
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
    .handleAnswer(fetchItem.success, (state, { payload: variable, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const next = endItem(state, meta);
      return variable.id === meta.payload && sameOrganization(state, variable)
        ? adapter.setOne(variable, next)
        : next;
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      return endItem(isDeniedApiError(error) ? evict(state, meta.payload) : state, meta, error);
    })
    .handleAction(createItem, (state, action) => recordMutation(state, action))
    .handleAction(updateItem, (state, action) => recordMutation(state, action, action.payload.id))
    .handleAction(deleteItem, (state, action) => recordMutation(state, action, action.payload))
    .handleAction(createItem.success, (state, { payload: variable, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      return sameOrganization(state, variable) ? keep(next, variable) : next;
    })
    .handleAction(updateItem.success, (state, { payload: variable, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const next = finishMutation(state, meta);
      // One that has gone meanwhile does not come back.
      return sameOrganization(state, variable) && entityOf(state.entities, variable.id)
        ? keep(next, variable)
        : next;
    })
    .handleAction(deleteItem.success, (state, { payload: id, meta }) =>
      isAwaitedMutation(state, meta) ? evict(finishMutation(state, meta), id) : state,
    )
    .handleAction(createItem.fail, (state, { meta }) =>
      isAwaitedMutation(state, meta) ? finishMutation(state, meta) : state,
    )
    .handleAction([updateItem.fail, deleteItem.fail], (state, { payload: error, meta }) => {
      if (!isAwaitedMutation(state, meta)) return state;
      const id = typeof meta.payload === 'string' ? meta.payload : meta.payload.id;
      const next = finishMutation(state, meta);
      return isDeniedApiError(error) ? evict(next, id) : next;
    })
    .handleAction(addChannelValue.success, (state, { payload: { id, channelValues } }) =>
      entityOf(state.entities, id)
        ? adapter.updateOne({ id, changes: { channelValues } }, retireReads(state, id))
        : state,
    )
    .handleAction(bulkUpdateChannelValues.success, (state, { payload: { items } }) => {
      const changed = items.filter(
        (item) => entityOf(state.entities, item.id) && sameOrganization(state, item),
      );
      return adapter.updateMany(
        changed.map(({ id, channelValues }) => ({ id, changes: { channelValues } })),
        { ...state, loading: false, collectionRequest: undefined },
      );
    })
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, id))
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));

  const endsByItself = [fetchItems.success.type, fetchItems.fail.type];
  return withRestart<CustomVariablesState>(
    reduce,
    (before, after, { type }: StoreAction) =>
      !endsByItself.includes(type) && before.revision === after.revision,
  );
};
