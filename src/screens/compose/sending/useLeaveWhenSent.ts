import {
  CommonActions,
  type NavigationAction,
  type NavigationProp,
  StackActions,
} from '@react-navigation/native';
import { useEffect } from 'react';
import { useNavigation, useRoute } from '@/core/hooks/page';
import type { ComposeRouteParams } from '@/shared/compose/initializer';
import { leaveScreen } from '../../leaveScreen';
import type { SpaceStackParamList } from '../../routes';

/**
 * Leads on from a composer that has done its work. When the member has gone on by themselves, it vanishes from behind
 * the screen that they look at.
 */
const leaveComposer = (
  navigation: NavigationProp<SpaceStackParamList>,
  routeKey: string,
  backAction: NavigationAction | undefined,
) => {
  const state = navigation.getState();
  // A page of another host may tell of no others.
  if (state.routes.length > 0 && !state.routes.some(({ key }) => key === routeKey)) return;
  if (!navigation.isFocused()) {
    const routes = state.routes.filter(({ key }) => key !== routeKey);
    navigation.dispatch(CommonActions.reset({ ...state, routes, index: routes.length - 1 }));
  } else if (backAction) {
    navigation.dispatch(backAction);
  } else {
    leaveScreen(navigation);
  }
};

/** To be called after whatever asks before the page is left: it has to have let the member go. */
export const useLeaveWhenSent = (isSent: boolean) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const route = useRoute();
  useEffect(() => {
    if (!isSent) return;
    const { backAction } = (route.params as SpaceStackParamList['Compose']) ?? {};
    leaveComposer(navigation, route.key, backAction);
  }, [isSent, navigation, route]);
};

/** Opens the composer anew where the changes of a post wait that cannot be edited any more. Likewise to be called last. */
export const useGoOnAsCopy = (isGoingOn: boolean, route: ComposeRouteParams | undefined) => {
  const navigation = useNavigation<NavigationProp<SpaceStackParamList>>();
  const { name, params } = useRoute();
  useEffect(() => {
    if (isGoingOn) navigation.dispatch(StackActions.replace(name, { ...params, ...route }));
  }, [isGoingOn, name, navigation, params, route]);
};
