import { ApiError } from '@/api/http/ApiError';
import type { UserGroup } from '@/shared/records/userGroup';
import type { StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { isDeniedApiError, spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { userGroupsActions } from './actions';

/** Stays after the read has ended, so that its outcome can be shown. */
type GroupReadRecord = { action: StoreAction; loading: boolean; error?: ApiError };

export type UserGroupsState = EntityState<UserGroup> & {
  /** The organization whose groups these are. */
  organizationId?: string;
  /** The directory read that the slice waits for. */
  collectionRequest?: StoreAction;
  collectionError?: ApiError;
  /** By group id. */
  requests: Record<string, GroupReadRecord>;
  /** The last stored directory, in the server's order. */
  directoryIds: string[];
};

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

const withoutRequests = (state: UserGroupsState, ids: readonly string[]) => {
  const dropped = new Set(ids);
  return Object.fromEntries(Object.entries(state.requests).filter(([id]) => !dropped.has(id)));
};

/** A write is newer than what a running directory read will bring. */
const abandonDirectoryRead = (state: UserGroupsState): UserGroupsState => ({
  ...state,
  collectionRequest: undefined,
  loading: false,
});

/** Whether the slice still waits for this read of one group. */
export const isAwaitedGroup = (state: UserGroupsState, startAction: StoreAction<string>) => {
  const read = entityOf(state.requests, startAction.payload);
  return read?.action === startAction && read.loading;
};

export const createUserGroupsReducer = (initialState: UserGroupsState, adapter: EntityAdapter<UserGroup>) => {
  const remove = (state: UserGroupsState, ids: readonly string[]): UserGroupsState => ({
    ...adapter.removeMany(ids, state),
    directoryIds: state.directoryIds.filter((id) => !ids.includes(id)),
  });

  const failDirectory = (state: UserGroupsState, error: ApiError): UserGroupsState => {
    const next = { ...abandonDirectoryRead(state), collectionError: error };
    return isDeniedApiError(error)
      ? { ...adapter.removeAll(next), loaded: false, directoryIds: [], requests: {} }
      : next;
  };

  const endGroupRead = (state: UserGroupsState, action: StoreAction<string>, error?: ApiError) => ({
    ...state,
    requests: { ...state.requests, [action.payload]: { action, loading: false, error } },
  });

  const failGroup = (state: UserGroupsState, action: StoreAction<string>, error: ApiError) => {
    const next = endGroupRead(state, action, error);
    // A directory read that runs goes on: its answer is newer, and nothing would start it again.
    return isDeniedApiError(error) ? remove(next, [action.payload]) : next;
  };

  return createEntityReducer(initialState, adapter, userGroupsActions)
    .handleAction(fetchItems, (state, action) => {
      const { payload: organizationId, meta } = action;
      if (state.organizationId !== undefined && state.organizationId !== organizationId) return state;
      if ((state.loading || state.loaded) && !meta?.refetch) return state;
      return {
        ...state,
        organizationId,
        loading: true,
        collectionError: undefined,
        collectionRequest: action,
      };
    })
    .handleAction(fetchItemsSuccess, (state, { payload: groups, meta }) => {
      if (state.collectionRequest !== meta) return state;
      if (groups.some(({ organizationId }) => organizationId !== state.organizationId)) {
        return failDirectory(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      const directoryIds = [...new Set(groups.map(({ id }) => id))];
      const listed = new Set(directoryIds);
      const gone = state.directoryIds.filter((id) => !listed.has(id));
      const next: UserGroupsState = {
        ...abandonDirectoryRead(state),
        loaded: true,
        directoryIds,
        collectionError: undefined,
        requests: withoutRequests(state, [...directoryIds, ...gone]),
      };
      return adapter.upsertMany(groups, adapter.removeMany(gone, next));
    })
    .handleAction(fetchItemsFail, (state, { payload: error, meta }) =>
      state.collectionRequest === meta ? failDirectory(state, error) : state,
    )
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      if (state.organizationId === undefined) return state;
      if (entityOf(state.requests, id)?.loading && !(meta?.refetch && meta.restartPending)) return state;
      if (entityOf(state.entities, id) && !meta?.refetch) return state;
      return { ...state, requests: { ...state.requests, [id]: { action, loading: true } } };
    })
    .handleAction(fetchItemSuccess, (state, { payload: group, meta }) => {
      if (!isAwaitedGroup(state, meta)) return state;
      const isOfAnotherOrganization =
        state.organizationId && group.organizationId && state.organizationId !== group.organizationId;
      if (group.id !== meta.payload || isOfAnotherOrganization) {
        return failGroup(state, meta, new ApiError(new Error(GROUP_MISMATCH)));
      }
      return adapter.upsertOne(group, endGroupRead(state, meta));
    })
    .handleAction(fetchItemFail, (state, { payload: error, meta }) =>
      isAwaitedGroup(state, meta) ? failGroup(state, meta, error) : state,
    )
    .handleAction(removeOne, (state, { payload: { id } }) => ({
      ...remove(abandonDirectoryRead(state), [id]),
      requests: withoutRequests(state, [id]),
    }))
    .handleAction(addOne, (state, { payload: { entity } }) => {
      if (state.organizationId !== undefined && entity.organizationId !== state.organizationId) return state;
      return {
        ...adapter.addOne(entity, abandonDirectoryRead(state)),
        directoryIds: [...new Set([...state.directoryIds, entity.id])],
        requests: withoutRequests(state, [entity.id]),
      };
    })
    .handleAction(updateOne, (state, { payload }) => {
      if (!entityOf(state.entities, payload.id)) return state;
      return {
        ...adapter.updateOne(payload, abandonDirectoryRead(state)),
        requests: withoutRequests(state, [payload.id]),
      };
    })
    .handleAction(removeMany, (state, { payload }) => {
      const ids =
        typeof payload === 'function'
          ? Object.values(state.entities)
              .filter(payload)
              .map(({ id }) => id)
          : payload;
      return { ...remove(abandonDirectoryRead(state), ids), requests: withoutRequests(state, ids) };
    })
    .handleAction(setAll, (state, { payload: groups }) => ({
      ...adapter.setAll(groups, abandonDirectoryRead(state)),
      directoryIds: [...new Set(groups.map(({ id }) => id))],
      requests: {},
    }))
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : { ...initialState, organizationId: id },
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], () => initialState);
};
