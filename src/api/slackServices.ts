import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

/** A chat workspace that a space has connected. Further fields are kept as the server sends them. */
export interface SlackTeam {
  id: string;
}

export class SlackTeamApiService extends AbstractModelApiService {
  getTeams(spaceId: string) {
    return this.api.get<Data<SlackTeam[]>>('/v1/spaces/{spaceId}/slack_teams', { spaceId }).pipe(toItems());
  }

  update(slackTeamId: string, team: object) {
    return this.api.put<SlackTeam>('/v1/slack_teams/{slackTeamId}', { slackTeamId }, team);
  }

  remove(slackTeamId: string) {
    return this.api.delete<unknown>('/v1/slack_teams/{slackTeamId}', { slackTeamId });
  }
}

export const SLACK_SERVICES = [SlackTeamApiService];
