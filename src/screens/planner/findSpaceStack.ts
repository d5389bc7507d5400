import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { useNavigation } from '@/core/hooks/page';
import type { SpaceStackParamList } from '../routes';

/** Any of these tells the stack from the tabs and drawers inside it. */
const SPACE_SCREENS = ['PostDetail', 'PostList', 'Compose', 'ConversationDetail'];

/**
 * The stack that holds the screens of a space, from inside its tabs and drawers: the outermost one where none tells its
 * screens. To be asked for when it is needed: while a screen is drawn for the first time, the navigators around it may have
 * no state yet.
 */
export const findSpaceStack = (
  navigation: ReturnType<typeof useNavigation>,
): NavigationProp<SpaceStackParamList> | undefined => {
  let one = navigation as unknown as Partial<NavigationProp<ParamListBase>> | undefined;
  while (one) {
    const names = one.getState?.()?.routeNames;
    const outer = one.getParent?.();
    if (names ? names.some((name) => SPACE_SCREENS.includes(name)) : !outer) break;
    one = outer;
  }
  return one as NavigationProp<SpaceStackParamList> | undefined;
};
