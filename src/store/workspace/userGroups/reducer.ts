import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { UserGroup } from '@/shared/records/userGroup';
import type { StoreAction } from '@/store/core/actions';
import { type EntityAdapter, entityOf } from '@/store/core/entityAdapter';
import { type ListedDirectory, listedDirectory } from '@/store/core/listedDirectory';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { userGroupsActions } from './actions';

export type UserGroupsState = ListedDirectory<UserGroup>;

const { end, endItem, forgetItems, isAwaited, isItemAwaited, start, startItem } = ownedDirectory;

const { fetchItem, fetchItems, removeAll } = userGroupsActions;

const DIRECTORY_MISMATCH = 'User group directory does not match the requested organization.';
const GROUP_MISMATCH = 'User group response does not match the requested context.';

export const createUserGroupsReducer = (initialState: UserGroupsState, adapter: EntityAdapter<UserGroup>) => {
  const { drop, handleChanges, replace } = listedDirectory<UserGroup, UserGroupsState>(adapter);

  const failDirectory = (state: UserGroupsState, error: ApiError): UserGroupsState => {
    const next = end(state, error);
    return isDeniedApiError(error)
      ? { ...adapter.removeAll(next), loaded: false, directoryIds: [], requests: {} }
      : next;
  };

  // A directory read that runs goes on: its answer is newer, and nothing would start it again.
  const failGroup = (state: UserGroupsState, action: StoreAction<string>, error: ApiError) =>
    endItem(isDeniedApiError(error) ? drop(state, [action.payload]) : state, action, error);

  return handleChanges(createEntityReducer(initialState, adapter, userGroupsActions), userGroupsActions)
    .handleAction(fetchItems, (state, action) => {
      const { payload: organizationId, meta } = action;
      if (state.organizationId !== undefined && state.organizationId !== organizationId) return state;
      if ((state.loading || state.loaded) && !meta?.refetch) return state;
      return start(state, action);
    })
    .handleAction(fetchItems.success, (state, { payload: groups, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (groups.some(({ organizationId }) => organizationId !== state.organizationId)) {
        return failDirectory(state, new ApiError(new Error(DIRECTORY_MISMATCH)));
      }
      const replaced = replace(state, groups);
      return forgetItems(replaced, replaced.directoryIds);
    })
    .handleAction(fetchItems.fail, (state, { payload: error, meta }) =>
      isAwaited(state, meta) ? failDirectory(state, error) : state,
    )
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      if (state.organizationId === undefined) return state;
      if (entityOf(state.requests, id)?.loading && !(meta?.refetch && meta.restartPending)) return state;
      if (entityOf(state.entities, id) && !meta?.refetch) return state;
      return startItem(state, action);
    })
    .handleAnswer(fetchItem.success, (state, { payload: group, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      const isOfAnotherOrganization =
        state.organizationId && group.organizationId && state.organizationId !== group.organizationId;
      if (group.id !== meta.payload || isOfAnotherOrganization) {
        return failGroup(state, meta, new ApiError(new Error(GROUP_MISMATCH)));
      }
      return adapter.upsertOne(group, endItem(state, meta));
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) =>
      isItemAwaited(state, meta) ? failGroup(state, meta, error) : state,
    )
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : { ...initialState, organizationId: id },
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], () => initialState);
};
