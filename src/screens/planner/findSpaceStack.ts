import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { useNavigation } from '@/core/hooks/page';
import type { SpaceStackParamList } from '../routes';

/**
 * The stack that holds the screens of a space, from inside its tabs and drawers. To be asked for when it is needed: while
 * a screen is drawn for the first time, the navigators around it may have no state yet.
 */
export const findSpaceStack = (
  navigation: ReturnType<typeof useNavigation>,
): NavigationProp<SpaceStackParamList> | undefined => {
  let one = navigation as unknown as NavigationProp<ParamListBase> | undefined;
  while (one && !one.getState()?.routeNames.includes('PostDetail')) one = one.getParent();
  return one as NavigationProp<SpaceStackParamList> | undefined;
};
