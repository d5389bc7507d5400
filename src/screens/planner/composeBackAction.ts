import { CommonActions, type NavigationAction } from '@react-navigation/native';

/** For the compose page: once a post was sent, the member lands in the planner, which then shows it. */
export const COMPOSE_BACK_ACTION = (): { backAction: NavigationAction } => ({
  backAction: CommonActions.navigate(
    'Dashboard',
    { screen: 'PlannerTab', params: { composeSuccess: true } },
    // Back to the dashboard that is there; otherwise a second one would lie over the composer.
    { pop: true },
  ),
});
