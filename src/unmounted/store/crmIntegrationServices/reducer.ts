import type { CrmIntegrationService } from '@/shared/records/crmIntegration';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { crmIntegrationServicesActions } from './actions';

export type CrmIntegrationServicesState = EntityState<CrmIntegrationService>;

export const createCrmIntegrationServicesReducer = (
  initialState: CrmIntegrationServicesState,
  adapter: EntityAdapter<CrmIntegrationService>,
) =>
  createEntityReducer(initialState, adapter, crmIntegrationServicesActions)
    .handleAction(crmIntegrationServicesActions.fetchItems.success, (state, { payload }) =>
      adapter.setAll(payload, state),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
