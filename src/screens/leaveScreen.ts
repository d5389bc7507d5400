import { CommonActions, type NavigationProp } from '@react-navigation/native';
import type { SpaceStackParamList } from './routes';

/**
 * Takes the member back from a screen that has done its work. Does nothing when they have gone on by themselves: another
 * screen would close in its place.
 */
export const leaveScreen = (navigation: NavigationProp<SpaceStackParamList>) => {
  // Another host's page may only know how to go back.
  if (navigation.isFocused?.() === false) return;
  if (navigation.canGoBack?.() !== false) {
    navigation.goBack();
    return;
  }
  navigation.navigate('Dashboard');
  // Nobody goes back to a screen that has nothing to show.
  navigation.dispatch?.((state) =>
    CommonActions.reset({ ...state, index: 0, routes: state.routes.slice(-1) }),
  );
};
