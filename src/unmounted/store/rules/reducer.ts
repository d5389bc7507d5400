import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { Rule } from '@/shared/records/rule';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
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
import { rulesActions } from './actions';

export type RulesState = EntityState<Rule> & KeyedDirectory;

const { createItem, deleteItem, fetchItem, fetchItems, removeAll, removeOne, reorderItems, updateItem } =
  rulesActions;

const updateKey = (id: EntityId) => `update:${id}`;
const deleteKey = (id: EntityId) => `delete:${id}`;

const KEYS: Record<string, (payload: { id: EntityId; spaceId: EntityId }) => string> = {
  [fetchItems.type]: () => LIST_KEY,
  [fetchItem.type]: ({ id }) => itemKey(id),
  [createItem.type]: ({ spaceId }) => `create:${spaceId}`,
  [updateItem.type]: ({ id }) => updateKey(id),
  [deleteItem.type]: ({ id }) => deleteKey(id),
  [reorderItems.type]: ({ spaceId }) => `reorder:${spaceId}`,
};

/** Of two writes with the same key only the newer one counts. */
const keyOf = ({ type, payload }: StoreAction) => KEYS[type]!(payload);

export const isAwaited = (state: RulesState, action: StoreAction) =>
  isCurrentResult(state, keyOf(action), action);

export const validEntity = (state: RulesState, rule: Rule | null | undefined): rule is Rule =>
  !!rule?.spaceId && !isOfAnotherOrganization(state, rule.organizationId);

const reserve = (state: RulesState, action: StoreAction) => recordRequest(state, keyOf(action), action);

const complete = (state: RulesState, action: StoreAction) => completeRequests(state, [keyOf(action)]);

const retireReads = (state: RulesState, ids: readonly EntityId[]): RulesState => ({
  ...completeRequests(state, [LIST_KEY, ...ids.map(itemKey)]),
  loading: false,
  loaded: false,
});

export const createRulesReducer = (initialState: RulesState, adapter: EntityAdapter<Rule>) => {
  const evict = (state: RulesState, ids: readonly EntityId[]): RulesState => {
    const dropped = new Set(ids);
    const running = ids.flatMap((id) => [updateKey(id), deleteKey(id)]);
    const { currentItemId } = state;
    return {
      ...adapter.removeMany(ids, completeRequests(retireReads(state, ids), running)),
      directoryIds: state.directoryIds?.filter((id) => !dropped.has(id)),
      currentItemId: currentItemId && dropped.has(currentItemId) ? undefined : currentItemId,
    };
  };

  const reducer = createEntityReducer(initialState, adapter, rulesActions)
    .handleAction(fetchItems, (state, action) => {
      const { organizationId, refetch } = action.payload;
      if (isOfAnotherOrganization(state, organizationId)) return state;
      if (!refetch && (state.loading || state.loaded)) return state;
      return { ...reserve(state, action), organizationId, loading: true };
    })
    .handleAnswer(fetchItems.success, (state, { payload: rules, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (!rules.every((rule) => validEntity(state, rule))) {
        return { ...complete(state, meta), loading: false };
      }
      const listed = new Set(rules.map(({ id }) => id));
      const gone = (state.directoryIds ?? []).filter((id) => !listed.has(id));
      return {
        ...adapter.upsertMany(rules, evict(complete(state, meta), gone)),
        directoryIds: [...listed],
        loaded: true,
        loading: false,
        itemErrors: {},
      };
    })
    .handleAnswer(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(error)
        ? resetDirectory(state, initialState, state.organizationId)
        : { ...complete(state, meta), loading: false };
    })
    .handleAction(fetchItem, (state, action) => {
      const { id, organizationId, refetch } = action.payload;
      if (isOfAnotherOrganization(state, organizationId) || entityOf(state.requests, itemKey(id)))
        return state;
      if (!refetch && entityOf(state.entities, id)) return state;
      const next = reserve(withItemError(state, id), action);
      return { ...next, organizationId, directoryIds: state.directoryIds ?? [] };
    })
    .handleAnswer(fetchItem.success, (state, { payload: rule, meta }) =>
      isAwaited(state, meta) && validEntity(state, rule) && rule.id === meta.payload.id
        ? adapter.upsertOne(rule, complete(state, meta))
        : state,
    )
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const { id } = meta.payload;
      const next = isDeniedApiError(error) ? evict(state, [id]) : complete(state, meta);
      return withItemError(next, id, error);
    })
    .handleAction([createItem, updateItem, deleteItem, reorderItems], reserve)
    .handleAnswer(createItem.success, (state, { payload: { rule }, meta }) => {
      if (!isAwaited(state, meta) || !validEntity(state, rule)) return state;
      const { directoryIds = [] } = state;
      return {
        ...adapter.upsertOne(rule, retireReads(complete(state, meta), [rule.id])),
        directoryIds: directoryIds.includes(rule.id) ? directoryIds : [...directoryIds, rule.id],
      };
    })
    .handleAnswer(updateItem.success, (state, { payload: rule, meta }) =>
      isAwaited(state, meta) && validEntity(state, rule) && rule.id === meta.payload.id
        ? adapter.upsertOne(rule, retireReads(complete(state, meta), [rule.id]))
        : state,
    )
    .handleAnswer(deleteItem.success, (state, { payload: id, meta }) =>
      isAwaited(state, meta) && id === meta.payload.id ? evict(state, [id]) : state,
    )
    .handleAnswer(reorderItems.success, (state, { payload: ids, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const ofSpace = ids.filter((id) => entityOf(state.entities, id)?.spaceId === meta.payload.spaceId);
      const changes = ofSpace.map((id, weight) => ({ id, changes: { weight } }));
      return adapter.updateMany(changes, retireReads(complete(state, meta), ids));
    })
    .handleAnswer([createItem.fail, reorderItems.fail], (state, { meta }: { meta: StoreAction }) =>
      isAwaited(state, meta) ? complete(state, meta) : state,
    )
    .handleAnswer(
      [updateItem.fail, deleteItem.fail],
      (state, { payload: error, meta }: StoreAction<ApiError, StoreAction<{ id: EntityId }>>) => {
        if (!isAwaited(state, meta)) return state;
        return isDeniedApiError(error) ? evict(state, [meta.payload.id]) : complete(state, meta);
      },
    )
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, [id]));

  return handleDirectoryEnds(reducer, removeAll, initialState);
};
