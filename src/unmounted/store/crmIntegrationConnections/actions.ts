import type { CrmIntegrationConnection } from '@/shared/records/crmIntegration';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const crmIntegrationConnectionsActions = {
  ...entityActionsBuilder('@crmIntegrationConnections')<CrmIntegrationConnection>(),
  fetchActiveSpaceItems: createActionFactory('@crmIntegrationConnections/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@crmIntegrationConnections/fetchItems')<string, CrmIntegrationConnection[]>(),
  ...requestActions('@crmIntegrationConnections/deleteItem')<string, string>(),
};

export default crmIntegrationConnectionsActions;
