import type { ApiError } from '@/api/http/ApiError';
import type { Organization, OrganizationSettings } from '@/shared/records/organization';
import { createActionFactory, createApiActionNames, type StoreAction } from '@/store/core/actions';
import { organizationEntityActions } from '@/store/core/contextActions';

const fetchItemNames = createApiActionNames('@organizations/fetchItem');
const fetchItemsNames = createApiActionNames('@organizations/fetchItems');
const updateItemNames = createApiActionNames('@organizations/updateItem');
const fetchSettingsNames = createApiActionNames('@organizations/fetchSettings');
const updateSettingsNames = createApiActionNames('@organizations/updateSettings');

type OrganizationChange = { id: string; item: Partial<Organization> };
type OrganizationSettingsChange = { id: string; settings: OrganizationSettings };

/** What asks for the current organization's settings: an own request, or the choice of an organization. */
export type OrganizationSettingsTrigger = StoreAction<{ id?: string } | undefined>;

export const organizationsActions = {
  ...organizationEntityActions,

  fetchItem: createActionFactory(fetchItemNames.init)<{ id: string }>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<Organization, StoreAction>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction>(),

  fetchItems: createActionFactory(fetchItemsNames.init)(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<Organization[], StoreAction>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),

  updateItem: createActionFactory(updateItemNames.init)<OrganizationChange>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<Organization, StoreAction>(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction>(),

  fetchSettings: createActionFactory(fetchSettingsNames.init)<undefined>(),
  fetchSettingsSuccess: createActionFactory(fetchSettingsNames.success)<
    OrganizationSettings,
    OrganizationSettingsTrigger
  >(),
  fetchSettingsFail: createActionFactory(fetchSettingsNames.fail)<ApiError, OrganizationSettingsTrigger>(),

  updateSettings: createActionFactory(updateSettingsNames.init)<OrganizationSettingsChange>(),
  updateSettingsSuccess: createActionFactory(updateSettingsNames.success)<
    OrganizationSettings,
    StoreAction<OrganizationSettingsChange>
  >(),
  updateSettingsFail: createActionFactory(updateSettingsNames.fail)<
    ApiError,
    StoreAction<OrganizationSettingsChange>
  >(),
};
