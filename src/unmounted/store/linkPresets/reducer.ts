import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { LinkPreset } from '@/shared/records/linkPreset';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type RestartableDirectory, startDirectory, withRestart } from '@/store/core/directoryRestart';
import { chosenIds, type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { createEntityReducer } from '@/store/core/reducers';
import { linkPresetsActions } from './actions';

export type LinkPresetsState = EntityState<LinkPreset> &
  RestartableDirectory & {
    /** The order of the list. */
    directoryIds: EntityId[];
    /** The newest update and the newest change of the default of each preset, by `mutationKey`. */
    mutations: Record<string, StoreAction>;
    createRequests: StoreAction[];
    /** Raised whenever everything is dropped. */
    sessionRevision: number;
  };

const FOREIGN_LIST = 'Link preset collection does not match its organization.';
const PRESET_MISMATCH = 'Link preset response does not match the requested context.';

const { end, endItem, forgetItems, isAwaited, isItemAwaited, startItem } = ownedDirectory;

const {
  createItem,
  fetchItem,
  fetchItems,
  removeAll,
  removeMany,
  removeOne,
  setAll,
  setAsDefault,
  updateItem,
} = linkPresetsActions;

const mutationKey = ({ type, payload }: StoreAction<{ id: EntityId }>) =>
  `${type === updateItem.type ? 'update' : 'default'}:${payload.id}`;

export const isAwaitedMutation = ({ mutations }: LinkPresetsState, action: StoreAction<{ id: EntityId }>) =>
  entityOf(mutations, mutationKey(action)) === action;

export const isAwaitedCreation = ({ createRequests }: LinkPresetsState, action: StoreAction) =>
  createRequests.includes(action);

const dropMutations = (state: LinkPresetsState, keys: readonly string[]): LinkPresetsState => ({
  ...state,
  mutations: Object.fromEntries(Object.entries(state.mutations).filter(([key]) => !keys.includes(key))),
});

const completeMutation = (state: LinkPresetsState, action: StoreAction<{ id: EntityId }>) =>
  dropMutations(state, [mutationKey(action)]);

const completeCreate = (state: LinkPresetsState, action: StoreAction): LinkPresetsState => ({
  ...state,
  createRequests: state.createRequests.filter((other) => other !== action),
});

const retireReads = (state: LinkPresetsState, ids: readonly EntityId[]) => forgetItems(end(state), ids);

const matchesOrg = ({ organizationId }: LinkPresetsState, preset: LinkPreset) =>
  !organizationId || preset.organizationId === organizationId;

export const createLinkPresetsReducer = (
  givenState: EntityState<LinkPreset> & Partial<LinkPresetsState>,
  adapter: EntityAdapter<LinkPreset>,
) => {
  const initialState: LinkPresetsState = {
    ...givenState,
    directoryIds: givenState.directoryIds ?? [...givenState.ids],
    requests: givenState.requests ?? {},
    mutations: givenState.mutations ?? {},
    createRequests: [],
    sessionRevision: givenState.sessionRevision ?? 0,
    collectionRestart: undefined,
  };

  const reset = ({ sessionRevision }: LinkPresetsState, organizationId?: EntityId): LinkPresetsState => ({
    ...initialState,
    organizationId,
    sessionRevision: sessionRevision + 1,
  });

  const evict = (state: LinkPresetsState, ids: readonly EntityId[]): LinkPresetsState => {
    if (ids.length === 0) return state;
    const keys = ids.flatMap((id) => [`update:${id}`, `default:${id}`]);
    const left = adapter.removeMany(ids, dropMutations(retireReads(state, ids), keys));
    const { currentItemId } = state;
    return {
      ...left,
      loaded: false,
      currentItemId: currentItemId && ids.includes(currentItemId) ? undefined : currentItemId,
      directoryIds: state.directoryIds.filter((id) => !ids.includes(id)),
    };
  };

  const reduce = createEntityReducer(initialState, adapter, linkPresetsActions)
    .handleAction(fetchItems, (state, action) =>
      startDirectory(state, action, {
        refetch: action.meta?.refetch,
        restart: action.meta?.collectionRestart,
      }),
    )
    .handleAction(fetchItems.success, (state, { payload: presets, meta }) => {
      if (!isAwaited(state, meta)) return state;
      if (!presets.every((preset) => matchesOrg(state, preset))) {
        return end(state, new ApiError(new Error(FOREIGN_LIST)));
      }
      const directoryIds = [...new Set(presets.map(({ id }) => id))];
      const gone = state.directoryIds.filter((id) => !directoryIds.includes(id));
      const left = end(evict(state, gone));
      return { ...adapter.upsertMany(presets, left), directoryIds, loaded: true, collectionError: undefined };
    })
    .handleAction(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isAwaited(state, meta)) return state;
      const failed = end(state, error);
      if (!isDeniedApiError(error)) return failed;
      return {
        ...adapter.removeAll(failed),
        loaded: false,
        directoryIds: [],
        requests: {},
        mutations: {},
        createRequests: [],
        currentItemId: undefined,
        sessionRevision: state.sessionRevision + 1,
      };
    })
    .handleAction(fetchItem, (state, action) => {
      const { payload: id, meta } = action;
      const isHeld = entityOf(state.entities, id) && !meta?.refetch;
      return isHeld || entityOf(state.requests, id)?.loading ? state : startItem(state, action);
    })
    .handleAnswer(fetchItem.success, (state, { payload: preset, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      if (preset.id !== meta.payload || !matchesOrg(state, preset)) {
        return endItem(evict(state, [meta.payload]), meta, new ApiError(new Error(PRESET_MISMATCH)));
      }
      const next = adapter.upsertOne(preset, endItem(state, meta));
      return { ...next, organizationId: state.organizationId ?? preset.organizationId };
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      if (!isItemAwaited(state, meta)) return state;
      return endItem(isDeniedApiError(error) ? evict(state, [meta.payload]) : state, meta, error);
    })
    .handleAction(createItem, (state, action) =>
      state.organizationId ? { ...state, createRequests: [...state.createRequests, action] } : state,
    )
    .handleAction([updateItem, setAsDefault], (state, action: StoreAction<{ id: EntityId }>) =>
      state.organizationId && entityOf(state.entities, action.payload.id)
        ? { ...state, mutations: { ...state.mutations, [mutationKey(action)]: action } }
        : state,
    )
    .handleAction(createItem.success, (state, { payload: preset, meta }) => {
      if (!isAwaitedCreation(state, meta)) return state;
      const next = completeCreate(state, meta);
      if (!matchesOrg(state, preset) || preset.spaceId !== meta.payload.spaceId) return next;
      return {
        ...adapter.upsertOne(preset, retireReads(next, [preset.id])),
        directoryIds: [...new Set([...state.directoryIds, preset.id])],
      };
    })
    .handleAnswer(updateItem.success, (state, { payload: preset, meta }) => {
      const isExpected = preset.id === meta.payload.id && matchesOrg(state, preset);
      if (!isAwaitedMutation(state, meta) || !isExpected) return state;
      return adapter.upsertOne(preset, retireReads(completeMutation(state, meta), [preset.id]));
    })
    .handleAnswer(setAsDefault.success, (state, { meta }) => {
      const { id, isDefault } = meta.payload;
      const chosen = entityOf(state.entities, id);
      if (!chosen || !isAwaitedMutation(state, meta)) return state;
      const ofSpace = Object.values(state.entities).filter(({ spaceId }) => spaceId === chosen.spaceId);
      const changes = ofSpace.map((preset) => ({
        id: preset.id,
        changes: { isDefault: preset.id === id ? isDefault : !isDefault && preset.isDefault },
      }));
      const next = completeMutation(state, meta);
      return adapter.updateMany(
        changes,
        retireReads(
          next,
          ofSpace.map((preset) => preset.id),
        ),
      );
    })
    .handleAction(createItem.fail, (state, { meta }) =>
      isAwaitedCreation(state, meta) ? completeCreate(state, meta) : state,
    )
    .handleAnswer(
      [updateItem.fail, setAsDefault.fail],
      (state, { payload: error, meta }: StoreAction<ApiError, StoreAction<{ id: EntityId }>>) => {
        if (!isAwaitedMutation(state, meta)) return state;
        return isDeniedApiError(error) ? evict(state, [meta.payload.id]) : completeMutation(state, meta);
      },
    )
    .handleAction(setAll, (state, { payload: presets }) => ({
      ...adapter.setAll(presets, end(state)),
      directoryIds: [...new Set(presets.map(({ id }) => id))],
      requests: {},
      mutations: {},
      createRequests: [],
    }))
    .handleAction(removeOne, (state, { payload: { id } }) => evict(state, [id]))
    .handleAction(removeMany, (state, { payload }) => evict(state, chosenIds(state, payload)))
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...workspaceEndActions, removeAll], (state) => reset(state));

  return withRestart<LinkPresetsState>(
    reduce,
    (before, after) =>
      !before.loaded &&
      !after.loaded &&
      !after.collectionError &&
      before.sessionRevision === after.sessionRevision,
  );
};
