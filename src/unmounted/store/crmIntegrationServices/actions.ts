import type { CrmIntegrationService } from '@/shared/records/crmIntegration';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const crmIntegrationServicesActions = {
  ...entityActionsBuilder('@crmIntegrationServices')<CrmIntegrationService>(),
  fetchActiveSpaceItems: createActionFactory('@crmIntegrationServices/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@crmIntegrationServices/fetchItems')<string, CrmIntegrationService[]>(),
};

export default crmIntegrationServicesActions;
