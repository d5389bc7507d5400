import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { ProfileGroup } from '@/shared/records/profile';
import type { StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityMap, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { type OwnedDirectory, ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { profileGroupsActions } from './actions';

export type ProfileGroupsState = EntityState<ProfileGroup> & OwnedDirectory;

const { end, endItem, forgetItems, isAwaited, isItemAwaited, start, startItem } = ownedDirectory;

const { fetchItem, fetchItems, removeAll, removeOne, updateProfileGroupMembership } = profileGroupsActions;

const membershipUpdates = (
  groups: EntityMap<ProfileGroup>,
  profileId: string,
  prevGroupIds: readonly string[],
  nextGroupIds: readonly string[],
) =>
  [...new Set([...prevGroupIds, ...nextGroupIds])].flatMap((id) => {
    const group = entityOf(groups, id);
    const channels = group?.channels ?? [];
    const shouldBeIn = nextGroupIds.includes(id);
    if (!group || channels.includes(profileId) === shouldBeIn) return [];
    const left = channels.filter((channelId) => channelId !== profileId);
    return [{ id, changes: { channels: shouldBeIn ? [...channels, profileId] : left } }];
  });

export const createProfileGroupsReducer = (
  initialState: ProfileGroupsState,
  adapter: EntityAdapter<ProfileGroup>,
) => {
  const failGroup = (state: ProfileGroupsState, action: StoreAction<string>, error: ApiError) => {
    const failed = endItem(state, action, error);
    // A running read of the collection goes on: its answer is newer.
    return isDeniedApiError(error) ? adapter.removeOne(action.payload, failed) : failed;
  };

  return createEntityReducer(initialState, adapter, profileGroupsActions)
    .handleAction(fetchItems, (state, action) => {
      const isRefused =
        !isSameOrganization(state.organizationId, action.payload) ||
        state.loading ||
        (state.loaded && !action.meta?.refetch);
      if (isRefused) return state;
      return start(state, action);
    })
    .handleAction(fetchItems.success, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return {
        ...adapter.setAll(payload, end(state)),
        loaded: true,
        collectionError: undefined,
        requests: {},
      };
    })
    .handleAction(fetchItems.fail, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const failed = end(state, payload);
      return isDeniedApiError(payload)
        ? { ...adapter.removeAll(failed), loaded: false, requests: {} }
        : failed;
    })
    .handleAction(fetchItem, (state, action) => {
      const id = action.payload;
      const isReadInFull = entityOf(state.entities, id)?.roles !== undefined;
      if (entityOf(state.requests, id)?.loading || (isReadInFull && !action.meta?.refetch)) return state;
      return startItem(state, action);
    })
    .handleAnswer(fetchItem.success, (state, { payload, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      if (payload.id !== meta.payload || !isSameOrganization(state.organizationId, payload.organizationId)) {
        const mismatch = 'Profile group response does not match the requested context.';
        return failGroup(state, meta, new ApiError(new Error(mismatch)));
      }
      return adapter.upsertOne(payload, endItem(state, meta));
    })
    .handleAnswer(fetchItem.fail, (state, { payload, meta }) =>
      isItemAwaited(state, meta) ? failGroup(state, meta, payload) : state,
    )
    .handleAction(updateProfileGroupMembership, (state, { payload }) => {
      const { profileId, prevGroupIds = [], nextGroupIds = [] } = payload;
      return adapter.updateMany(
        membershipUpdates(state.entities, profileId, prevGroupIds, nextGroupIds),
        state,
      );
    })
    .handleAction(removeOne, (state, { payload: { id } }) =>
      adapter.removeOne(id, forgetItems(end(state), [id])),
    )
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      payload.id === state.organizationId ? state : { ...initialState, organizationId: payload.id },
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], () => initialState);
};
