import type { ApiError } from '@/api/http/ApiError';
import type { ProfilePermissions, Space, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import { createActionFactory, createApiActionNames, type StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';

const fetchItemsNames = createApiActionNames('@spaces/fetchItems');
const fetchItemNames = createApiActionNames('@spaces/fetchItem');
const fetchMembershipNames = createApiActionNames('@spaces/fetchMembership');
const fetchPermissionsNames = createApiActionNames('@spaces/fetchPermissions');
const fetchSettingsNames = createApiActionNames('@spaces/fetchSettings');
const updateNameNames = createApiActionNames('@spaces/updateName');
const updateSettingsNames = createApiActionNames('@spaces/updateSettings');
const reorderEntitiesNames = createApiActionNames('@spaces/reorderSpaceEntities');
const updateSpacePinNames = createApiActionNames('@spaces/updateSpacePin');

type SpaceToFetch = { id: string; forceReload?: boolean; setAsCurrentItem?: boolean };
export type SpacePin = { id: string; isPinned: boolean };
type EntityOrder = { navFolderId: string; items: string[] };
export type EntityReorder = { scope: string; id: string; reorder: EntityOrder };
type SpaceSettingsChange = { spaceId: string; settings: SpaceSettings };

/** What asks for data of the current space: an own request, or the choice of a space. */
export type SpaceDataTrigger = StoreAction<{ id?: string }>;

const toId = (id?: string) => ({ id });

export const spacesActions = {
  ...spaceEntityActions,

  fetchItems: createActionFactory(fetchItemsNames.init)(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<Space[], StoreAction>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),

  fetchItem: createActionFactory(fetchItemNames.init)<SpaceToFetch>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<Space, StoreAction<SpaceToFetch>>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction<SpaceToFetch>>(),

  fetchMembership: createActionFactory(fetchMembershipNames.init, toId)(),
  fetchMembershipSuccess: createActionFactory(fetchMembershipNames.success)<
    SpaceMembership,
    SpaceDataTrigger
  >(),
  fetchMembershipFail: createActionFactory(fetchMembershipNames.fail)<ApiError, SpaceDataTrigger>(),

  fetchPermissions: createActionFactory(fetchPermissionsNames.init, toId)(),
  fetchPermissionsSuccess: createActionFactory(fetchPermissionsNames.success)<
    ProfilePermissions,
    SpaceDataTrigger
  >(),
  fetchPermissionsFail: createActionFactory(fetchPermissionsNames.fail)<ApiError, SpaceDataTrigger>(),

  fetchSettings: createActionFactory(fetchSettingsNames.init, toId)(),
  fetchSettingsSuccess: createActionFactory(fetchSettingsNames.success)<SpaceSettings, SpaceDataTrigger>(),
  fetchSettingsFail: createActionFactory(fetchSettingsNames.fail)<ApiError, SpaceDataTrigger>(),

  updateName: createActionFactory(updateNameNames.init)<{ spaceId: string; name: string }>(),
  updateNameSuccess: createActionFactory(updateNameNames.success)<Space, StoreAction>(),
  updateNameFail: createActionFactory(updateNameNames.fail)<ApiError, StoreAction>(),

  updateSettings: createActionFactory(updateSettingsNames.init)<SpaceSettingsChange>(),
  updateSettingsSuccess: createActionFactory(updateSettingsNames.success)<
    SpaceSettings,
    StoreAction<SpaceSettingsChange>
  >(),
  updateSettingsFail: createActionFactory(updateSettingsNames.fail)<
    ApiError,
    StoreAction<SpaceSettingsChange>
  >(),

  reorderEntities: createActionFactory(reorderEntitiesNames.init)<EntityReorder>(),
  reorderEntitiesSuccess: createActionFactory(reorderEntitiesNames.success)<
    EntityOrder,
    StoreAction<EntityReorder>
  >(),
  reorderEntitiesFail: createActionFactory(reorderEntitiesNames.fail)<ApiError, StoreAction<EntityReorder>>(),

  updateSpacePin: createActionFactory(updateSpacePinNames.init)<SpacePin>(),
  updateSpacePinSuccess: createActionFactory(updateSpacePinNames.success)<SpacePin, StoreAction<SpacePin>>(),
  updateSpacePinFail: createActionFactory(updateSpacePinNames.fail)<ApiError, StoreAction<SpacePin>>(),

  removeProfilePermission: createActionFactory('@spaces/removeProfilePermission')<string>(),
  syncInit: createActionFactory('@spaces/syncInit')<string | undefined>(),
  syncCancel: createActionFactory('@spaces/syncCancel')<string | undefined>(),
};
