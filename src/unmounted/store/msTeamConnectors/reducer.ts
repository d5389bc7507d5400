import type { MsTeamConnector } from '@/api/msTeamConnectorServices';
import { sessionEndActions, spaceEntityActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { msTeamConnectorsActions } from './actions';

export type MsTeamConnectorsState = EntityState<MsTeamConnector>;

const { createItem, deleteItem, fetchItems, updateItem } = msTeamConnectorsActions;

/** They empty the slice and end its reads. The end of all spaces does not: connectors stay until another one is chosen. */
export const SPACE_CHANGES = [
  spaceEntityActions.setCurrentItemId,
  ...Object.values(sessionEndActions),
] as const;

export const createMsTeamConnectorsReducer = (
  initialState: MsTeamConnectorsState,
  adapter: EntityAdapter<MsTeamConnector>,
) =>
  createEntityReducer(initialState, adapter, msTeamConnectorsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(createItem.success, (state, { payload: connector }) => adapter.addOne(connector, state))
    .handleAction(updateItem.success, (state, { payload: connector }) =>
      adapter.updateOne({ id: connector.id, changes: connector }, state),
    )
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(SPACE_CHANGES, () => ({ ...initialState }));
