import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** Where notices of a space appear in the team's chat. Further fields are kept as the server sends them. */
export interface MsTeamConnector {
  id: string;
}

export class MsTeamConnectorsApiService extends AbstractModelApiService {
  getTeamConnectors(spaceId: string) {
    return this.api
      .get<Data<MsTeamConnector[]>>('/v1/spaces/{spaceId}/microsoft_team_connectors', { spaceId })
      .pipe(toItems());
  }

  add(spaceId: string, connector: object) {
    const path = '/v1/spaces/{spaceId}/microsoft_team_connectors';
    return this.api.post<MsTeamConnector>(path, { spaceId }, connector);
  }

  update(id: string, connector: object) {
    return this.api.put<MsTeamConnector>('/v1/microsoft_team_connectors/{id}', { id }, connector);
  }

  remove(connectorId: string) {
    return this.api.delete<unknown>('/v1/microsoft_team_connectors/{connectorId}', { connectorId });
  }
}

export const MS_TEAM_CONNECTOR_SERVICES = [MsTeamConnectorsApiService];
