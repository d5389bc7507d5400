import type { NavigationProp } from '@react-navigation/native';
import type { SpaceStackParamList } from './routes';

/**
 * Takes the member back from a screen that has done its work. Does nothing when they have gone on by themselves: another
 * screen would close in its place.
 */
export const leaveScreen = (navigation: NavigationProp<SpaceStackParamList>) => {
  if (!navigation.isFocused()) return;
  if (navigation.canGoBack()) navigation.goBack();
  else navigation.reset({ index: 0, routes: [{ name: 'Dashboard' }] });
};
