import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { StoredProfile } from '@/shared/records/profile';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import {
  completeRequests,
  isCurrentResult,
  isSameOrganization,
  type KeyedRequests,
  recordRequest,
} from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { profilesActions } from './actions';

export type ProfilesState = EntityState<StoredProfile> &
  KeyedRequests & {
    organizationId?: string;
    /** The failures of the last reads of single channels. */
    itemErrors?: Record<string, ApiError>;
  };

const LIST_REQUEST = 'list';
const ITEM_REQUEST = 'item:';

/** The names under which the slice waits for results. */
export const profileRequestKeys = {
  list: () => LIST_REQUEST,
  item: (id: string) => `${ITEM_REQUEST}${id}`,
  update: (id: string) => `update:${id}`,
  remove: (id: string) => `remove:${id}`,
  add: (spaceId: string) => `add:${spaceId}`,
};
const { item, update, remove, add } = profileRequestKeys;

const without = <V>(record: Record<string, V> | undefined, key: string) => {
  const { [key]: _left, ...rest } = record ?? {};
  return rest;
};

export const createProfilesReducer = (initialState: ProfilesState, adapter: EntityAdapter<StoredProfile>) => {
  const reset = (state: ProfilesState, organizationId?: string): ProfilesState => ({
    ...initialState,
    organizationId,
    revision: (state.revision ?? 0) + 1,
    requests: {},
    itemErrors: {},
  });

  // A running list read goes on: its answer is newer than what was known of the one channel.
  const dropChannel = (state: ProfilesState, id: string) =>
    adapter.removeOne(id, completeRequests(state, [item(id), update(id), remove(id)]));

  const evict = (state: ProfilesState, id: string): ProfilesState => ({
    ...completeRequests(dropChannel(state, id), [LIST_REQUEST]),
    loading: false,
  });

  /** Some answers leave these fields out; that doesn't mean that the channel lost them. */
  const retainMetadata = (state: ProfilesState, profile: StoredProfile): StoredProfile => {
    const stored = entityOf(state.entities, profile.id);
    if (!stored) return profile;
    return {
      ...profile,
      spaceId: profile.spaceId ?? stored.spaceId,
      organizationId: profile.organizationId ?? stored.organizationId,
      createdBy: profile.createdBy ?? stored.createdBy,
    };
  };

  const storeAnswer = (state: ProfilesState, profile: StoredProfile, id: string, key: string) =>
    profile.id === id && isSameOrganization(state.organizationId, profile.organizationId)
      ? adapter.upsertOne(retainMetadata(state, profile), completeRequests(state, [key]))
      : state;

  return createEntityReducer(initialState, adapter, profilesActions)
    .handleAction(profilesActions.requestStarted, (state, { payload }) => {
      const { key, action, revision, organizationId } = payload;
      if (revision !== (state.revision ?? 0) || !isSameOrganization(state.organizationId, organizationId)) {
        return state;
      }
      return {
        ...recordRequest(state, key, action),
        organizationId: state.organizationId ?? organizationId,
        loading: key === LIST_REQUEST || state.loading,
        itemErrors: key.startsWith(ITEM_REQUEST)
          ? without(state.itemErrors, key.slice(ITEM_REQUEST.length))
          : state.itemErrors,
      };
    })
    .handleAnswer(profilesActions.fetchItems.success, (state, { payload, meta }) => {
      if (!isCurrentResult(state, LIST_REQUEST, meta)) return state;
      const singleReads = Object.keys(state.requests ?? {}).filter((key) => key.startsWith(ITEM_REQUEST));
      const profiles = payload.data.map((profile) => retainMetadata(state, profile));
      return {
        ...adapter.setAll(profiles, completeRequests(state, [LIST_REQUEST, ...singleReads])),
        loading: false,
        loaded: true,
        itemErrors: {},
      };
    })
    .handleAnswer(profilesActions.fetchItems.fail, (state, { payload, meta }) => {
      if (!isCurrentResult(state, LIST_REQUEST, meta)) return state;
      return isDeniedApiError(payload)
        ? reset(state, state.organizationId)
        : { ...completeRequests(state, [LIST_REQUEST]), loading: false };
    })
    .handleAnswer(profilesActions.fetchItem.success, (state, { payload, meta }) => {
      const key = item(meta.payload);
      return isCurrentResult(state, key, meta) ? storeAnswer(state, payload, meta.payload, key) : state;
    })
    .handleAnswer(profilesActions.fetchItem.fail, (state, { payload, meta }) => {
      const id = meta.payload;
      if (!isCurrentResult(state, item(id), meta)) return state;
      return {
        ...(isDeniedApiError(payload) ? dropChannel(state, id) : completeRequests(state, [item(id)])),
        itemErrors: { ...state.itemErrors, [id]: payload },
      };
    })
    .handleAnswer(profilesActions.updateItem.success, (state, { payload, meta }) => {
      const key = update(meta.payload.id);
      return isCurrentResult(state, key, meta) ? storeAnswer(state, payload, meta.payload.id, key) : state;
    })
    .handleAnswer(profilesActions.updateItem.fail, (state, { meta }) => {
      const key = update(meta.payload.id);
      return isCurrentResult(state, key, meta) ? completeRequests(state, [key]) : state;
    })
    .handleAnswer(profilesActions.removeProfile.success, (state, { payload, meta }) =>
      isCurrentResult(state, remove(meta.payload), meta) && payload.id === meta.payload
        ? evict(state, payload.id)
        : state,
    )
    .handleAnswer(profilesActions.removeProfile.fail, (state, { meta }) => {
      const key = remove(meta.payload);
      return isCurrentResult(state, key, meta) ? completeRequests(state, [key]) : state;
    })
    .handleAnswer(
      [profilesActions.addProfiles.success, profilesActions.addProfiles.fail],
      (state, { meta }) => {
        const key = add(meta.payload.spaceId);
        return isCurrentResult(state, key, meta) ? completeRequests(state, [key]) : state;
      },
    )
    .handleAction(profilesActions.removeOne, (state, { payload }) => evict(state, payload.id))
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      payload.id === state.organizationId ? state : reset(state, payload.id),
    )
    .handleAction([...spacelessLifetimeEndActions, profilesActions.removeAll], (state) => reset(state));
};
