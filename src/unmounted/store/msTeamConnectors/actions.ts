import type { MsTeamConnector } from '@/api/msTeamConnectorServices';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const msTeamConnectorsActions = {
  ...entityActionsBuilder('@msTeamConnectors')<MsTeamConnector>(),
  fetchActiveSpaceItems: createActionFactory('@msTeamConnectors/fetchActiveSpaceItems')(),
  /** Called with the space's id, and with the wish that led to it. */
  ...requestActions('@msTeamConnectors/fetchItems')<string, MsTeamConnector[], { meta: unknown }>(),
  ...requestActions('@msTeamConnectors/createItem')<{ spaceId: string; item: object }, MsTeamConnector>(),
  ...requestActions('@msTeamConnectors/updateItem')<{ id: string; item: object }, MsTeamConnector>(),
  ...requestActions('@msTeamConnectors/deleteItem')<string, string>(),
};

export default msTeamConnectorsActions;
