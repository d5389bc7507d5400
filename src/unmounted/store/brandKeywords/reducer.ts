import { isDeniedApiError } from '@/api/http/ApiError';
import type { BrandKeyword } from '@/shared/records/brandKeyword';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { chosenIds, type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { completeRequests, isCurrentResult, recordRequest } from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import {
  handleDirectoryEnds,
  isOfAnotherOrganization,
  itemKey,
  type KeyedDirectory,
  LIST_KEY,
  resetDirectory,
  withItemError,
} from '../keyedDirectory';
import { brandKeywordsActions } from './actions';

export type BrandKeywordsState = EntityState<BrandKeyword> &
  KeyedDirectory & {
    /** The number of the next creation: any number of them may run. */
    requestSequence?: number;
  };

const { createItem, deleteItem, fetchItem, fetchItems, removeAll, removeMany, removeOne, updateItem } =
  brandKeywordsActions;

const updateKey = (id: EntityId) => `update:${id}`;
const deleteKey = (id: EntityId) => `delete:${id}`;

const keyOf = (state: BrandKeywordsState, action: StoreAction) =>
  Object.keys(state.requests ?? {}).find((key) => isCurrentResult(state, key, action));

export const isAwaited = (state: BrandKeywordsState, action: StoreAction) =>
  keyOf(state, action) !== undefined;

const complete = (state: BrandKeywordsState, action: StoreAction) => {
  const key = keyOf(state, action);
  return key ? completeRequests(state, [key]) : state;
};

export const validEntity = (
  { organizationId }: BrandKeywordsState,
  keyword: BrandKeyword | null | undefined,
): keyword is BrandKeyword =>
  !!keyword?.spaceId && !!organizationId && keyword.organizationId === organizationId;

const retireReads = (state: BrandKeywordsState, id: EntityId): BrandKeywordsState => ({
  ...completeRequests(state, [LIST_KEY, itemKey(id)]),
  loading: false,
});

const keysOf = (id: EntityId) => [itemKey(id), updateKey(id), deleteKey(id)];

export const createBrandKeywordsReducer = (
  initialState: BrandKeywordsState,
  adapter: EntityAdapter<BrandKeyword>,
) => {
  const evict = (state: BrandKeywordsState, id: EntityId): BrandKeywordsState => ({
    ...adapter.removeOne(id, completeRequests(retireReads(state, id), keysOf(id))),
    loaded: false,
    directoryIds: state.directoryIds?.filter((other) => other !== id),
  });

  const reducer = createEntityReducer(initialState, adapter, brandKeywordsActions)
    .handleAction(fetchItems, (state, action) => {
      const { organizationId, refetch, spaceIds } = action.payload;
      if (isOfAnotherOrganization(state, organizationId) || entityOf(state.requests, LIST_KEY)) return state;
      if (!refetch && state.loaded && !spaceIds?.length) return state;
      return { ...recordRequest(state, LIST_KEY, action), organizationId, loading: true };
    })
    .handleAction(fetchItems.success, (state, { payload: keywords, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const ended = { ...complete(state, meta), loading: false };
      if (!keywords.every((keyword) => validEntity(state, keyword))) return ended;

      const { directoryIds = [], entities } = state;
      const { spaceIds = [] } = meta.payload;
      const isWhole = spaceIds.length === 0;
      const isAsked = (id: EntityId) => isWhole || spaceIds.includes(entityOf(entities, id)?.spaceId ?? '');
      const answered = new Set(keywords.map(({ id }) => id));
      const others = directoryIds.filter((id) => !answered.has(id));
      const gone = others.filter(isAsked);
      const left = adapter.removeMany(gone, completeRequests(ended, gone.flatMap(keysOf)));
      return {
        ...adapter.upsertMany(keywords, left),
        directoryIds: [...others.filter((id) => !isAsked(id)), ...answered],
        loaded: isWhole || state.loaded,
      };
    })
    .handleAction(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(error)
        ? resetDirectory(state, initialState, state.organizationId)
        : { ...complete(state, meta), loading: false };
    })
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      if (!state.organizationId || entityOf(state.requests, itemKey(id))) return state;
      if (!meta?.refetch && entityOf(state.entities, id)) return state;
      return recordRequest(withItemError(state, id), itemKey(id), action);
    })
    .handleAction(fetchItem.success, (state, { payload: keyword, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const next = complete(state, meta);
      const isMeant = validEntity(state, keyword) && keyword.id === meta.payload;
      return isMeant ? adapter.upsertOne(keyword, next) : next;
    })
    .handleAction(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const next = isDeniedApiError(error) ? evict(state, meta.payload) : complete(state, meta);
      return withItemError(next, meta.payload, error);
    })
    .handleAction(createItem, (state, action) => {
      const { requestSequence = 0 } = state;
      return {
        ...recordRequest(state, `create:${requestSequence}`, action),
        requestSequence: requestSequence + 1,
      };
    })
    .handleAction(createItem.success, (state, { payload: keyword, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const next = complete(state, meta);
      if (!validEntity(state, keyword) || keyword.spaceId !== meta.payload.spaceId) return next;
      const { directoryIds = [] } = state;
      return {
        ...adapter.upsertOne(keyword, retireReads(next, keyword.id)),
        loaded: false,
        directoryIds: [...directoryIds.filter((id) => id !== keyword.id), keyword.id],
      };
    })
    .handleAction(createItem.fail, (state, { meta }) => complete(state, meta))
    .handleAction(updateItem, (state, action) => recordRequest(state, updateKey(action.payload.id), action))
    .handleAction(updateItem.success, (state, { payload: keyword, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const next = complete(state, meta);
      const isMeant = validEntity(state, keyword) && keyword.id === meta.payload.id;
      return isMeant ? adapter.upsertOne(keyword, retireReads(next, keyword.id)) : next;
    })
    .handleAction(updateItem.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(error) ? evict(state, meta.payload.id) : complete(state, meta);
    })
    .handleAction(deleteItem, (state, action) => recordRequest(state, deleteKey(action.payload), action))
    .handleAction(deleteItem.success, (state, { meta }) =>
      isAwaited(state, meta) ? evict(state, meta.payload) : state,
    )
    .handleAction(deleteItem.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(error) ? evict(state, meta.payload) : complete(state, meta);
    })
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, id))
    .handleAction(removeMany, (state, { payload }) => chosenIds(state, payload).reduce(evict, state));

  return handleDirectoryEnds(reducer, removeAll, initialState);
};
