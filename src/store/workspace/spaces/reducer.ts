import type { ProfilePermissions, Space, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import type { EntityId, StoreAction } from '@/store/core/actions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type EntityReorder, type SpaceDataTrigger, type SpacePin, spacesActions } from './actions';

export type SpacesState = EntityState<Space> & {
  /** The next four hold for the current space only. */
  membership?: SpaceMembership;
  settings?: SpaceSettings;
  profilePermissions?: ProfilePermissions;
  profilePermissionsFailed?: boolean;
  /** The last new order, so that it can be taken back when the server refuses it. */
  lastReorder?: { action: StoreAction; before: EntityId[]; after: EntityId[] };
};

type SpacesAdapter = EntityAdapter<Space>;

const {
  fetchItemSuccess,
  fetchItemsSuccess,
  fetchMembershipSuccess,
  fetchPermissions,
  fetchPermissionsFail,
  fetchPermissionsSuccess,
  fetchSettingsSuccess,
  removeProfilePermission,
  reorderEntities,
  reorderEntitiesFail,
  setCurrentItemId,
  updateNameSuccess,
  updateSettingsSuccess,
  updateSpacePin,
  updateSpacePinFail,
} = spacesActions;

/** An answer about another space than the current one must not become the current one's rights. */
const concernsCurrentSpace = (state: SpacesState, trigger: SpaceDataTrigger) => {
  const id = trigger.payload?.id;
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
  return lastReorder?.action === action && lastReorder.after === state.ids
    ? { ...state, ids: lastReorder.before, lastReorder: undefined }
    : state;
};

const setPin = (state: SpacesState, adapter: SpacesAdapter, { id, isPinned }: SpacePin) =>
  adapter.updateOne({ id, changes: { isPinned } }, state);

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
    .handleAction(fetchItemsSuccess, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction([fetchItemSuccess, updateNameSuccess], (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(fetchMembershipSuccess, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, membership: payload } : state,
    )
    .handleAction(fetchSettingsSuccess, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, settings: payload } : state,
    )
    .handleAction(updateSettingsSuccess, (state, { payload, meta }) =>
      meta.payload.spaceId === state.currentItemId ? { ...state, settings: payload } : state,
    )
    .handleAction(fetchPermissions, (state, action) =>
      concernsCurrentSpace(state, action) ? { ...state, profilePermissionsFailed: false } : state,
    )
    .handleAction(fetchPermissionsSuccess, (state, { payload, meta }) =>
      concernsCurrentSpace(state, meta)
        ? { ...state, profilePermissions: payload, profilePermissionsFailed: false }
        : state,
    )
    .handleAction(fetchPermissionsFail, (state, { meta }) =>
      concernsCurrentSpace(state, meta) ? { ...state, profilePermissionsFailed: true } : state,
    )
    .handleAction(removeProfilePermission, (state, { payload: channelId }) => {
      if (!state.profilePermissions || !Object.hasOwn(state.profilePermissions, channelId)) return state;
      const { [channelId]: _removed, ...profilePermissions } = state.profilePermissions;
      return { ...state, profilePermissions };
    })
    .handleAction(updateSpacePin, (state, { payload }) => setPin(state, adapter, payload))
    .handleAction(updateSpacePinFail, (state, { meta: { payload } }) =>
      // Only while the refused wish still stands: a later swipe wins.
      state.entities[payload.id]?.isPinned === payload.isPinned
        ? setPin(state, adapter, { id: payload.id, isPinned: !payload.isPinned })
        : state,
    )
    .handleAction(reorderEntities, moveToEnd)
    .handleAction(reorderEntitiesFail, (state, { meta }) => takeBackReorder(state, meta));
