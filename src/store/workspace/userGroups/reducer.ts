import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { UserGroup } from '@/shared/records/userGroup';
import type { StoreAction } from '@/store/core/actions';
import { chosenIds, type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { type OwnedDirectory, ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { userGroupsActions } from './actions';

export type UserGroupsState = EntityState<UserGroup> &
  OwnedDirectory & {
    /** The last stored directory, in the server's order. */
    directoryIds: string[];
  };

const { end, endItem, forgetItems, isAwaited, isItemAwaited, start, startItem } = ownedDirectory;

const {
  addOne,
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  removeAll,
  removeMany,
  removeOne,
  setAll,
  updateOne,
} = userGroupsActions;

const DIRECTORY_MISMATCH = 'User group directory does not match the requested organization.';
const GROUP_MISMATCH = 'User group response does not match the requested context.';

export const createUserGroupsReducer = (initialState: UserGroupsState, adapter: EntityAdapter<UserGroup>) => {
  const remove = (state: UserGroupsState, ids: readonly string[]): UserGroupsState => ({
    ...adapter.removeMany(ids, state),
    directoryIds: state.directoryIds.filter((id) => !ids.includes(id)),
  });

  const failDirectory = (state: UserGroupsState, error: ApiError): UserGroupsState => {
    const next = end(state, error);
    return isDeniedApiError(error)
      ? { ...adapter.removeAll(next), loaded: false, directoryIds: [], requests: {} }
      : next;
  };

  const failGroup = (state: UserGroupsState, action: StoreAction<string>, error: ApiError) => {
    const next = endItem(state, action, error);
    // A directory read that runs goes on: its answer is newer, and nothing would start it again.
    return isDeniedApiError(error) ? remove(next, [action.payload]) : next;
  };

  return createEntityReducer(initialState, adapter, userGroupsActions)
    .handleAction(fetchItems, (state, action) => {
      const { payload: organizationId, meta } = action;
      if (state.organizationId !== undefined && state.organizationId !== organizationId) return state;
      if ((state.loading || state.loaded) && !meta?.refetch) return state;
      return start(state, action);
    })
    .handleAction(fetchItemsSuccess, (state, { payload: groups, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (groups.some(({ organizationId }) => organizationId !== state.organizationId)) {
        return failDirectory(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      const directoryIds = [...new Set(groups.map(({ id }) => id))];
      const listed = new Set(directoryIds);
      const gone = state.directoryIds.filter((id) => !listed.has(id));
      const next: UserGroupsState = {
        ...forgetItems(end(state), [...directoryIds, ...gone]),
        loaded: true,
        directoryIds,
        collectionError: undefined,
      };
      return adapter.upsertMany(groups, adapter.removeMany(gone, next));
    })
    .handleAction(fetchItemsFail, (state, { payload: error, meta }) =>
      isAwaited(state, meta) ? failDirectory(state, error) : state,
    )
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      if (state.organizationId === undefined) return state;
      if (entityOf(state.requests, id)?.loading && !(meta?.refetch && meta.restartPending)) return state;
      if (entityOf(state.entities, id) && !meta?.refetch) return state;
      return startItem(state, action);
    })
    .handleAction(fetchItemSuccess, (state, { payload: group, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const isOfAnotherOrganization =
        state.organizationId && group.organizationId && state.organizationId !== group.organizationId;
      if (group.id !== meta.payload || isOfAnotherOrganization) {
        return failGroup(state, meta, new ApiError(new Error(GROUP_MISMATCH)));
      }
      return adapter.upsertOne(group, endItem(state, meta));
    })
    .handleAction(fetchItemFail, (state, { payload: error, meta }) =>
      isItemAwaited(state, meta) ? failGroup(state, meta, error) : state,
    )
    .handleAction(removeOne, (state, { payload: { id } }) => remove(forgetItems(end(state), [id]), [id]))
    .handleAction(addOne, (state, { payload: { entity } }) => {
      if (state.organizationId !== undefined && entity.organizationId !== state.organizationId) return state;
      return {
        ...adapter.addOne(entity, forgetItems(end(state), [entity.id])),
        directoryIds: [...new Set([...state.directoryIds, entity.id])],
      };
    })
    .handleAction(updateOne, (state, { payload }) => {
      if (!entityOf(state.entities, payload.id)) return state;
      return adapter.updateOne(payload, forgetItems(end(state), [payload.id]));
    })
    .handleAction(removeMany, (state, { payload }) => {
      const ids = chosenIds(state, payload);
      return remove(forgetItems(end(state), ids), ids);
    })
    .handleAction(setAll, (state, { payload: groups }) => ({
      ...adapter.setAll(groups, end(state)),
      directoryIds: [...new Set(groups.map(({ id }) => id))],
      requests: {},
    }))
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : { ...initialState, organizationId: id },
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], () => initialState);
};
