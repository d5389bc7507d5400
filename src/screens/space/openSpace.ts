import { CommonActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';

type AnyNavigation = Pick<NavigationProp<ParamListBase>, 'getState' | 'getParent' | 'dispatch' | 'setParams'>;

/** The navigation that holds the page of the space, or else the outermost one. */
const findHome = (navigation: AnyNavigation): AnyNavigation => {
  if (navigation.getState?.()?.routeNames?.includes('SpaceHome')) return navigation;
  const parent = navigation.getParent?.() as AnyNavigation | undefined;
  return parent && parent !== navigation ? findHome(parent) : navigation;
};

interface SpaceRoute {
  name: string;
  params?: object;
}

/**
 * Leads into another space, from any screen inside one, to its dashboard or to a screen above it. Whatever was open in the
 * old space is dropped with it: a post or conversation must never show inside a space that it does not belong to.
 */
export const openSpace = (navigation: AnyNavigation, spaceId: string, route?: SpaceRoute) => {
  const home = findHome(navigation);
  // Another host's page knows its own parameters, and no screens above it.
  if (!home.getState?.()?.routeNames) {
    home.setParams({ spaceId, screen: route?.name, params: route?.params });
    return;
  }
  home.dispatch((state) =>
    CommonActions.reset({
      ...state,
      routes: state.routes.map(({ key, name, ...rest }) => {
        if (name !== 'SpaceHome') return { key, name, ...rest };
        const params = { spaceId };
        // As a new screen: the old one would take what lies above its dashboard with it.
        return route
          ? { name, params, state: { routes: [{ name: 'Dashboard' }, route] } }
          : { key, name, params };
      }),
    } as Parameters<typeof CommonActions.reset>[0]),
  );
};
