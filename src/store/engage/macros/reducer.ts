import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { StoredMacro } from '@/shared/records/macro';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import {
  completeRequests,
  isSameOrganization,
  type KeyedRequests,
  recordRequest,
} from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import { spacesActions } from '../../workspace/spaces/actions';
import { macrosActions } from './actions';
import {
  deleteKey,
  isAwaited,
  itemKey,
  listKey,
  macroRequestKey,
  organizationScope,
  spaceScope,
  updateKey,
} from './macroRequests';

export type MacrosState = EntityState<StoredMacro> &
  KeyedRequests & {
    organizationId?: string;
    /** The lists by what they cover: the organization, some of its spaces, or one space. */
    scopeIds: Record<string, string[]>;
    itemErrors: Record<string, ApiError>;
  };

type Macros = readonly StoredMacro[];

const {
  bulkCreateItems,
  createItem,
  deleteItem,
  fetchItem,
  fetchItems,
  fetchOrganizationItems,
  removeAll,
  removeOne,
  updateItem,
} = macrosActions;

const ORGANIZATION = organizationScope();

export const isOpen = (state: KeyedRequests | undefined, key: string) => state?.requests?.[key] !== undefined;

const idsOf = (macros: Macros) => macros.map(({ id }) => id);
const ofSpace = (macros: Macros, spaceId: string) => macros.filter((macro) => macro.spaceId === spaceId);
const addMissing = (ids: readonly string[], more: readonly string[]) => [...new Set([...ids, ...more])];

const complete = (state: MacrosState, action: StoreAction) =>
  completeRequests(state, [macroRequestKey(action)]);

const dropRequests = (state: MacrosState, isDropped: (key: string) => boolean) =>
  completeRequests(state, Object.keys(state.requests ?? {}).filter(isDropped));

const withScope = (state: MacrosState, scope: string, ids: string[]): MacrosState => ({
  ...state,
  scopeIds: { ...state.scopeIds, [scope]: ids },
});

const withoutScope = (state: MacrosState, scope: string): MacrosState => {
  const { [scope]: _gone, ...scopeIds } = state.scopeIds;
  return { ...state, scopeIds };
};

/** Lists that were asked for before a change may not know it. */
const retireReads = (state: MacrosState, ids: readonly string[]): MacrosState => {
  const items = new Set(ids.map(itemKey));
  return {
    ...dropRequests(state, (key) => key.startsWith('list:') || items.has(key)),
    loading: false,
    loaded: false,
  };
};

/** The organization's list, where there is one, names every macro that is known. */
const includeListed = (state: MacrosState, ids: readonly string[]): MacrosState => {
  const listed = state.scopeIds[ORGANIZATION];
  return listed ? withScope(state, ORGANIZATION, addMissing(listed, ids)) : state;
};

export const createMacrosReducer = (
  initialEntityState: EntityState<StoredMacro>,
  adapter: EntityAdapter<StoredMacro>,
) => {
  const initialState: MacrosState = { ...initialEntityState, requests: {}, scopeIds: {}, itemErrors: {} };

  const reset = (state: MacrosState, organizationId?: string): MacrosState => ({
    ...initialState,
    organizationId,
    revision: (state.revision ?? 0) + 1,
  });

  const evict = (state: MacrosState, ids: readonly string[]): MacrosState => {
    const gone = new Set(ids);
    const writes = new Set(ids.flatMap((id) => [updateKey(id), deleteKey(id)]));
    const retired = dropRequests(retireReads(state, ids), (key) => writes.has(key));
    const scopeIds = Object.fromEntries(
      Object.entries(state.scopeIds).map(([scope, listed]) => [scope, listed.filter((id) => !gone.has(id))]),
    );
    return adapter.removeMany(ids, { ...retired, scopeIds });
  };

  /** What a list no longer holds, although it would have to, is gone. */
  const reconcileRemoved = (
    state: MacrosState,
    scope: string,
    answered: Macros,
    spaceIds: readonly string[] = [],
  ) => {
    const present = new Set(idsOf(answered));
    const listedHere = new Set(state.scopeIds[scope]);
    const gone = [...new Set(Object.values(state.scopeIds).flat())].filter(
      (id) =>
        !present.has(id) &&
        (spaceIds.length === 0 ||
          spaceIds.includes(entityOf(state.entities, id)?.spaceId ?? '') ||
          listedHere.has(id)),
    );
    return gone.length > 0 ? evict(state, gone) : state;
  };

  const upsert = (state: MacrosState, macros: Macros) =>
    adapter.upsertMany(
      macros.map((macro) => {
        const stored = entityOf(state.entities, macro.id);
        return {
          ...macro,
          spaceId: macro.spaceId ?? stored?.spaceId,
          organizationId: macro.organizationId ?? stored?.organizationId,
        };
      }),
      state,
    );

  const insertMutation = (state: MacrosState, macros: Macros) => {
    const inserted = upsert(state, macros);
    return macros.reduce((listing, { id }) => {
      const scope = spaceScope(entityOf(inserted.entities, id)?.spaceId ?? '');
      const listed = listing.scopeIds[scope];
      return includeListed(listed ? withScope(listing, scope, addMissing(listed, [id])) : listing, [id]);
    }, inserted);
  };

  const changed = (state: MacrosState, action: StoreAction, macros: Macros) =>
    insertMutation(retireReads(complete(state, action), idsOf(macros)), macros);

  return createEntityReducer(initialState, adapter, macrosActions)
    .handleAction(fetchItems, (state, action) =>
      isOpen(state, macroRequestKey(action)) ||
      (state.scopeIds[spaceScope(action.payload)] && !action.meta?.refetch)
        ? state
        : recordRequest(state, macroRequestKey(action), action),
    )
    .handleAction(fetchOrganizationItems, (state, action) => {
      const { force, organizationId, spaceIds } = action.payload;
      const scope = organizationScope(spaceIds);
      const isLoaded = scope === ORGANIZATION ? state.loaded : state.scopeIds[scope] !== undefined;
      const isRefused =
        !isSameOrganization(state.organizationId, organizationId) ||
        isOpen(state, listKey(scope)) ||
        (isLoaded && !force);
      if (isRefused) return state;
      return {
        ...recordRequest(state, listKey(scope), action),
        organizationId,
        loading: scope === ORGANIZATION || state.loading,
      };
    })
    .handleAction(fetchItem, (state, action) => {
      const id = action.payload;
      const organizationId = state.organizationId ?? action.meta?.organizationId;
      const isRefused =
        !organizationId ||
        !isSameOrganization(organizationId, action.meta?.organizationId) ||
        isOpen(state, itemKey(id)) ||
        (entityOf(state.entities, id) !== undefined && !action.meta?.refetch);
      if (isRefused) return state;
      const { [id]: _earlier, ...itemErrors } = state.itemErrors;
      return { ...recordRequest(state, itemKey(id), action), organizationId, itemErrors };
    })
    .handleAction([createItem, updateItem, deleteItem, bulkCreateItems], (state, action) =>
      recordRequest(state, macroRequestKey(action), action),
    )

    .handleAnswer(fetchItems.success, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const scope = spaceScope(meta.payload);
      const reconciled = reconcileRemoved(state, scope, payload, [meta.payload]);
      const stored = upsert(complete(reconciled, meta), payload);
      return {
        ...withScope(includeListed(stored, idsOf(payload)), scope, idsOf(payload)),
        loaded: state.loaded,
        loading: isOpen(stored, listKey(ORGANIZATION)),
      };
    })
    .handleAnswer(fetchOrganizationItems.success, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const { spaceIds = [] } = meta.payload;
      const scope = organizationScope(spaceIds);
      const reconciled = reconcileRemoved(state, scope, payload, spaceIds);
      const stored = upsert(complete(reconciled, meta), payload);
      const listed = withScope(includeListed(stored, idsOf(payload)), scope, idsOf(payload));
      const spaceLists = Object.keys(listed.scopeIds).filter((other) => other.startsWith(spaceScope('')));
      const spacesTold =
        scope === ORGANIZATION ? spaceLists.map((other) => other.slice(spaceScope('').length)) : spaceIds;
      const withSpaces = spacesTold.reduce(
        (next, spaceId) => withScope(next, spaceScope(spaceId), idsOf(ofSpace(payload, spaceId))),
        listed,
      );
      return scope === ORGANIZATION
        ? {
            ...dropRequests(withSpaces, (key) => key.startsWith(listKey(spaceScope('')))),
            loading: false,
            loaded: true,
          }
        : { ...withSpaces, loaded: state.loaded, loading: isOpen(withSpaces, listKey(ORGANIZATION)) };
    })
    .handleAnswer(fetchItems.fail, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const completed = complete(state, meta);
      if (!isDeniedApiError(payload)) return completed;
      const stored = idsOf(ofSpace(Object.values(state.entities), meta.payload));
      return withoutScope(stored.length > 0 ? evict(completed, stored) : completed, spaceScope(meta.payload));
    })
    .handleAnswer(fetchOrganizationItems.fail, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (isDeniedApiError(payload)) return reset(state, state.organizationId);
      const isWhole = organizationScope(meta.payload.spaceIds) === ORGANIZATION;
      return { ...complete(state, meta), loading: isWhole ? false : state.loading };
    })
    .handleAnswer(fetchItem.success, (state, { payload, meta }) =>
      isAwaited(state, meta) && payload.id === meta.payload
        ? upsert(complete(state, meta), [payload])
        : state,
    )
    .handleAnswer(fetchItem.fail, (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const ended = isDeniedApiError(payload) ? evict(state, [meta.payload]) : complete(state, meta);
      return { ...ended, itemErrors: { ...ended.itemErrors, [meta.payload]: payload } };
    })

    .handleAnswer(createItem.success, (state, { payload, meta }) =>
      isAwaited(state, meta) ? changed(state, meta, [payload]) : state,
    )
    .handleAnswer(updateItem.success, (state, { payload, meta }) =>
      isAwaited(state, meta) && payload.id === meta.payload.id ? changed(state, meta, [payload]) : state,
    )
    .handleAnswer(bulkCreateItems.success, (state, { payload, meta }) =>
      isAwaited(state, meta) ? changed(state, meta, payload) : state,
    )
    .handleAnswer(deleteItem.success, (state, { payload, meta }) =>
      isAwaited(state, meta) && payload === meta.payload.id ? evict(complete(state, meta), [payload]) : state,
    )
    .handleAnswer([createItem.fail, bulkCreateItems.fail], (state, { meta }) =>
      isAwaited(state, meta) ? complete(state, meta) : state,
    )
    .handleAnswer([updateItem.fail, deleteItem.fail], (state, { payload, meta }) => {
      if (!isAwaited(state, meta)) return state;
      return isDeniedApiError(payload) ? evict(state, [meta.payload.id]) : complete(state, meta);
    })

    .handleAction(removeOne, (state, { payload }) => evict(state, [payload.id]))
    .handleAction(spacesActions.reorderEntities, (state, { payload: { id, reorder, scope } }) => {
      const listed = state.scopeIds[spaceScope(id)];
      if (scope !== 'space' || reorder.navFolderId !== 'macro' || !listed) return state;
      return withScope(state, spaceScope(id), addMissing(reorder.items, listed));
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
      payload.id === state.organizationId ? state : reset(state, payload.id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));
};
