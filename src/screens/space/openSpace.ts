import { CommonActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';

type AnyNavigation = Pick<NavigationProp<ParamListBase>, 'getState' | 'getParent' | 'dispatch'>;

const findHome = (navigation: AnyNavigation): AnyNavigation | undefined =>
  navigation.getState().routeNames.includes('SpaceHome')
    ? navigation
    : navigation.getParent() && findHome(navigation.getParent() as AnyNavigation);

/**
 * Leads into another space, from any screen inside one. Whatever was open in the old space is dropped with it:
 * a post or conversation must never show inside a space that it does not belong to.
 */
export const openSpace = (navigation: AnyNavigation, spaceId: string) =>
  findHome(navigation)?.dispatch((state) =>
    CommonActions.reset({
      ...state,
      routes: state.routes.map(({ key, name, ...rest }) =>
        name === 'SpaceHome' ? { key, name, params: { spaceId } } : { key, name, ...rest },
      ),
    } as Parameters<typeof CommonActions.reset>[0]),
  );
