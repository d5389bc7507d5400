import type { ApiError } from '@/api/http/ApiError';
import type { CrmContactAssociation, CrmObjectType } from '@/shared/records/crmIntegration';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { ContactObjectsParams, CrmIntegrationObjectsEntity } from './contactObjects';

/** `force` reads again what is held or on its way. */
type AssociationRead = ContactObjectsParams & { force?: boolean };

export const crmIntegrationObjectsActions = {
  ...entityActionsBuilder('@crmIntegrationObjects')<CrmIntegrationObjectsEntity>(),
  ...requestActions('@crmIntegrationObjects/fetchContactAssociation')<
    AssociationRead,
    AssociationRead & { item: CrmContactAssociation },
    { failure: { error: ApiError; params: AssociationRead } }
  >(),
  itemLoading: createActionFactory('@crmIntegrationObjects/itemLoading')<ContactObjectsParams>(),
  /** After the service has unlinked it. */
  unlinkContactAssociation: createActionFactory('@crmIntegrationObjects/unlinkContactAssociation')<
    ContactObjectsParams & { objectType: CrmObjectType }
  >(),
};

export default crmIntegrationObjectsActions;
