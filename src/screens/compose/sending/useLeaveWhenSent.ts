import { CommonActions, type NavigationAction, type NavigationProp } from '@react-navigation/native';
import { useEffect } from 'react';
import { useNavigation, useRoute } from '@/core/hooks/page';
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
  if (!state?.routes.some(({ key }) => key === routeKey)) return;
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
