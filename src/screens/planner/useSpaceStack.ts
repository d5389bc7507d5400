import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import type { SpaceStackParamList } from '../routes';

/** The stack that holds the screens of a space, from inside its tabs and drawers. */
export const useSpaceStack = (): NavigationProp<SpaceStackParamList> | undefined => {
  const navigation = useNavigation();
  return useMemo(() => {
    let one: NavigationProp<ParamListBase> | undefined =
      navigation as unknown as NavigationProp<ParamListBase>;
    while (one && !one.getState()?.routeNames.includes('PostDetail')) one = one.getParent();
    return one as NavigationProp<SpaceStackParamList> | undefined;
  }, [navigation]);
};
