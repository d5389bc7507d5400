import type { SlackTeam } from '@/api/slackServices';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const slackTeamsActions = {
  ...entityActionsBuilder('@slackTeams')<SlackTeam>(),
  fetchActiveSpaceItems: createActionFactory('@slackTeams/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@slackTeams/fetchItems')<string, SlackTeam[]>(),
  ...requestActions('@slackTeams/updateItem')<{ id: string; item: object }, SlackTeam>(),
  ...requestActions('@slackTeams/deleteItem')<string, string>(),
};

export default slackTeamsActions;
