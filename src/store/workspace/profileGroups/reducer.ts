import { ApiError } from '@/api/http/ApiError';
import type { ProfileGroup } from '@/shared/records/profile';
import type { StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityMap, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import { isDeniedApiError, spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { profileGroupsActions } from './actions';

interface GroupRequest {
  action: StoreAction;
  loading: boolean;
  error?: ApiError;
}

export type ProfileGroupsState = EntityState<ProfileGroup> & {
  organizationId?: string;
  /** The action that owns the running read of the collection. */
  collectionRequest?: StoreAction;
  collectionError?: ApiError;
  /** The last read of each group. */
  requests: EntityMap<GroupRequest>;
};

const {
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  removeAll,
  removeOne,
  updateProfileGroupMembership,
} = profileGroupsActions;

/** Whether the group still waits for the result of this very action. */
export const isGroupRequested = (state: ProfileGroupsState, action: StoreAction<string>) => {
  const request = entityOf(state.requests, action.payload);
  return request?.action === action && request.loading;
};

const withGroupRequest = (state: ProfileGroupsState, id: string, request: GroupRequest) => ({
  ...state,
  requests: { ...state.requests, [id]: request },
});

const withoutGroupRequest = (state: ProfileGroupsState, id: string) => {
  const { [id]: _ended, ...requests } = state.requests;
  return { ...state, requests };
};

const membershipUpdates = (
  groups: EntityMap<ProfileGroup>,
  profileId: string,
  prevGroupIds: readonly string[],
  nextGroupIds: readonly string[],
) =>
  [...new Set([...prevGroupIds, ...nextGroupIds])].flatMap((id) => {
    const channels = entityOf(groups, id)?.channels;
    const shouldBeIn = nextGroupIds.includes(id);
    if (!channels || channels.includes(profileId) === shouldBeIn) return [];
    const left = channels.filter((channelId) => channelId !== profileId);
    return [{ id, changes: { channels: shouldBeIn ? [...channels, profileId] : left } }];
  });

export const createProfileGroupsReducer = (
  initialState: ProfileGroupsState,
  adapter: EntityAdapter<ProfileGroup>,
) => {
  const failGroup = (state: ProfileGroupsState, action: StoreAction<string>, error: ApiError) => {
    const failed = withGroupRequest(state, action.payload, { action, loading: false, error });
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
      return {
        ...state,
        organizationId: action.payload,
        loading: true,
        collectionError: undefined,
        collectionRequest: action,
      };
    })
    .handleAction(fetchItemsSuccess, (state, { payload, meta }) => {
      if (state.collectionRequest !== meta) return state;
      return {
        ...adapter.setAll(payload, state),
        loading: false,
        loaded: true,
        collectionRequest: undefined,
        collectionError: undefined,
        requests: {},
      };
    })
    .handleAction(fetchItemsFail, (state, { payload, meta }) => {
      if (state.collectionRequest !== meta) return state;
      const failed = { ...state, loading: false, collectionRequest: undefined, collectionError: payload };
      return isDeniedApiError(payload)
        ? { ...adapter.removeAll(failed), loaded: false, requests: {} }
        : failed;
    })
    .handleAction(fetchItem, (state, action) => {
      const id = action.payload;
      const isReadInFull = entityOf(state.entities, id)?.roles !== undefined;
      if (entityOf(state.requests, id)?.loading || (isReadInFull && !action.meta?.refetch)) return state;
      return withGroupRequest(state, id, { action, loading: true });
    })
    .handleAction(fetchItemSuccess, (state, { payload, meta }) => {
      if (!isGroupRequested(state, meta)) return state;
      if (payload.id !== meta.payload || !isSameOrganization(state.organizationId, payload.organizationId)) {
        const mismatch = 'Profile group response does not match the requested context.';
        return failGroup(state, meta, new ApiError(new Error(mismatch)));
      }
      return adapter.upsertOne(
        payload,
        withGroupRequest(state, meta.payload, { action: meta, loading: false }),
      );
    })
    .handleAction(fetchItemFail, (state, { payload, meta }) =>
      isGroupRequested(state, meta) ? failGroup(state, meta, payload) : state,
    )
    .handleAction(updateProfileGroupMembership, (state, { payload }) => {
      const { profileId, prevGroupIds = [], nextGroupIds = [] } = payload;
      return adapter.updateMany(
        membershipUpdates(state.entities, profileId, prevGroupIds, nextGroupIds),
        state,
      );
    })
    .handleAction(removeOne, (state, { payload }) => ({
      ...adapter.removeOne(payload.id, withoutGroupRequest(state, payload.id)),
      loading: false,
      collectionRequest: undefined,
    }))
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      payload.id === state.organizationId ? state : { ...initialState, organizationId: payload.id },
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], () => initialState);
};
