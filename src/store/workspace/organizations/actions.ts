import type { Organization, OrganizationSettings } from '@/shared/records/organization';
import { requestActions, type StoreAction } from '@/store/core/actions';
import { organizationEntityActions } from '@/store/core/contextActions';

type OrganizationChange = { id: string; item: Partial<Organization> };
type OrganizationSettingsChange = { id: string; settings: OrganizationSettings };

/** What asks for the current organization's settings: an own request, or the choice of an organization. */
export type OrganizationSettingsTrigger = StoreAction<{ id?: string } | undefined>;

export const organizationsActions = {
  ...organizationEntityActions,
  ...requestActions('@organizations/fetchItem')<{ id: string }, Organization>(),
  ...requestActions('@organizations/fetchItems')<void, Organization[]>(),
  ...requestActions('@organizations/updateItem')<OrganizationChange, Organization>(),
  ...requestActions('@organizations/fetchSettings')<
    undefined,
    OrganizationSettings,
    { trigger: OrganizationSettingsTrigger }
  >(),
  ...requestActions('@organizations/updateSettings')<OrganizationSettingsChange, OrganizationSettings>(),
};
