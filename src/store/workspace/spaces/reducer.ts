import type { ProfilePermissions, Space, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { type EntityAdapter, type EntityMap, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type EntityReorder, type SpaceDataTrigger, type SpacePin, spacesActions } from './actions';

export type SpacesState = EntityState<Space> & {
  /** The next four hold for the current space only. */
  membership?: SpaceMembership;
  settings?: SpaceSettings;
  profilePermissions?: ProfilePermissions;
  profilePermissionsFailed?: boolean;
  /** What the service last confirmed of each pin that is being changed, and the last wish. */
  pinWishes?: EntityMap<{ wish: StoreAction; confirmed: boolean }>;
  /** The last new order, so that it can be taken back when the server refuses it. */
  lastReorder?: { action: StoreAction; before: EntityId[]; after: EntityId[] };
};

type SpacesAdapter = EntityAdapter<Space>;

const {
  fetchItem,
  fetchItems,
  fetchMembership,
  fetchPermissions,
  fetchSettings,
  removeProfilePermission,
  reorderEntities,
  setCurrentItemId,
  updateName,
  updateSettings,
  updateSpacePin,
} = spacesActions;

/** An answer about another space than the current one must not become the current one's rights. */
const concernsCurrentSpace = (state: SpacesState, trigger?: SpaceDataTrigger) => {
  const id = trigger?.payload?.id;
  return id === undefined || id === state.currentItemId;
};

const moveToEnd = (state: SpacesState, action: StoreAction<EntityReorder>): SpacesState => {
  const { navFolderId, items } = action.payload.reorder;
  // Other folder names order the records of other slices.
  if (navFolderId !== 'spaces') return state;
  const moved = [...new Set(items)].filter((id) => state.ids.includes(id));
  if (moved.length === 0) return state;
  const after = [...state.ids.filter((id) => !moved.includes(id)), ...moved];
  return { ...state, ids: after, lastReorder: { action, before: state.ids, after } };
};

const takeBackReorder = (state: SpacesState, action: StoreAction): SpacesState => {
  const { lastReorder } = state;
  return lastReorder && lastReorder.action === action && lastReorder.after === state.ids
    ? { ...state, ids: lastReorder.before, lastReorder: undefined }
    : state;
};

const setPin = (state: SpacesState, adapter: SpacesAdapter, { id, isPinned }: SpacePin) =>
  adapter.updateOne({ id, changes: { isPinned } }, state);

const wishForPin = (state: SpacesState, adapter: SpacesAdapter, wish: StoreAction<SpacePin>) => {
  const { id } = wish.payload;
  const space = entityOf(state.entities, id);
  if (!space) return state;
  const confirmed = entityOf(state.pinWishes, id)?.confirmed ?? space.isPinned ?? false;
  const pinWishes = { ...state.pinWishes, [id]: { wish, confirmed } };
  return setPin({ ...state, pinWishes }, adapter, wish.payload);
};

/** The service has answered one wish. Unless it was the last one, the member sees what they wished for since. */
const settlePin = (
  state: SpacesState,
  adapter: SpacesAdapter,
  wish: StoreAction<SpacePin> | undefined,
  isDone: boolean,
) => {
  if (!wish) return state;
  const { id, isPinned } = wish.payload;
  if (!state.pinWishes) {
    // Other hosts may hand in an answer whose start was never told here.
    const isShown = entityOf(state.entities, id)?.isPinned === isPinned;
    return isShown && !isDone ? setPin(state, adapter, { id, isPinned: !isPinned }) : state;
  }
  const { [id]: open, ...others } = state.pinWishes;
  if (!open) return state;
  const confirmed = isDone ? isPinned : open.confirmed;
  return open.wish === wish
    ? setPin({ ...state, pinWishes: others }, adapter, { id, isPinned: confirmed })
    : { ...state, pinWishes: { ...others, [id]: { ...open, confirmed } } };
};

export const createSpacesReducer = (initialState: SpacesState, adapter: SpacesAdapter) =>
  createEntityReducer(initialState, adapter, spacesActions)
    .handleAction(setCurrentItemId, (state, { payload }) => ({
      ...state,
      currentItemId: payload.id,
      membership: undefined,
      settings: undefined,
      profilePermissions: undefined,
      profilePermissionsFailed: undefined,
    }))
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction([fetchItem.success, updateName.success], (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(fetchMembership.success, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, membership: payload } : state,
    )
    .handleAction(fetchSettings.success, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, settings: payload } : state,
    )
    .handleAction(updateSettings.success, (state, { payload, meta }) =>
      !meta || meta.payload.spaceId === state.currentItemId ? { ...state, settings: payload } : state,
    )
    .handleAction(fetchPermissions, (state, action) =>
      concernsCurrentSpace(state, action) ? { ...state, profilePermissionsFailed: false } : state,
    )
    .handleAction(fetchPermissions.success, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta)
        ? { ...state, profilePermissions: payload, profilePermissionsFailed: false }
        : state,
    )
    .handleAction(fetchPermissions.fail, (state, { meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, profilePermissionsFailed: true } : state,
    )
    .handleAction(removeProfilePermission, (state, { payload: channelId }) => {
      if (!state.profilePermissions || !Object.hasOwn(state.profilePermissions, channelId)) return state;
      const { [channelId]: _removed, ...profilePermissions } = state.profilePermissions;
      return { ...state, profilePermissions };
    })
    .handleAction(updateSpacePin, (state, wish) => wishForPin(state, adapter, wish))
    .handleAction(updateSpacePin.success, (state, { meta }) => settlePin(state, adapter, meta, true))
    .handleAction(updateSpacePin.fail, (state, { meta }) => settlePin(state, adapter, meta, false))
    .handleAction(reorderEntities, moveToEnd)
    .handleAction(reorderEntities.fail, (state, { meta }) => takeBackReorder(state, meta));
