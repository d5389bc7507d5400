import type { CrmIntegrationConnection } from '@/shared/records/crmIntegration';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { crmIntegrationConnectionsActions } from './actions';

export type CrmIntegrationConnectionsState = EntityState<CrmIntegrationConnection>;

const { deleteItem, fetchItems } = crmIntegrationConnectionsActions;

export const createCrmIntegrationConnectionsReducer = (
  initialState: CrmIntegrationConnectionsState,
  adapter: EntityAdapter<CrmIntegrationConnection>,
) =>
  createEntityReducer(initialState, adapter, crmIntegrationConnectionsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => ({ ...initialState }));
