import * as library from '@react-navigation/native';
import { type ComponentType, createElement, type EffectCallback, useEffect, useMemo, useRef } from 'react';

/** What stands on no page is in front, and leads nowhere. */
const NO_PAGE = {
  isFocused: () => true,
  addListener: () => () => {},
  navigate: () => {},
  dispatch: () => {},
  setOptions: () => {},
  setParams: () => {},
  goBack: () => {},
  canGoBack: () => false,
  getParent: () => undefined,
  getState: () => ({ routes: [], index: 0 }),
};
const NO_ROUTE = { key: '', name: '' };

/** Where nothing navigates the library throws, each time at the same point: the order of hooks stays the same. */
const orAlone = <Hook extends (...args: never[]) => unknown>(onPage: Hook, alone: Hook) =>
  ((...args) => {
    try {
      return onPage(...args);
    } catch {
      return alone(...args);
    }
  }) as Hook;

const useNavigationOrNone = orAlone(
  (): object => library.useNavigation(),
  () => NO_PAGE,
);

/** What another host's page cannot do does nothing. */
const useWhole = (navigation: object = NO_PAGE) =>
  useMemo(
    () =>
      Object.keys(NO_PAGE).every((name) => name in navigation)
        ? navigation
        : { ...NO_PAGE, canGoBack: () => 'goBack' in navigation, ...navigation },
    [navigation],
  );

export const useNavigation = (() => useWhole(useNavigationOrNone())) as typeof library.useNavigation;

export const useRoute = orAlone(
  () => library.useRoute(),
  () => NO_ROUTE as never,
) as typeof library.useRoute;

export const useIsFocused = orAlone(
  () => library.useIsFocused(),
  () => true,
);

export const useFocusEffect = orAlone(
  (effect: EffectCallback) => library.useFocusEffect(effect),
  (effect: EffectCallback) => useEffect(effect, [effect]),
);

type PreventRemove = typeof library.usePreventRemove;

/** A page of another host may tell nothing but that it is about to go. */
const useBeforeRemove: PreventRemove = (isPrevented, ask) => {
  const navigation = useNavigation();
  const latestAsk = useRef(ask);
  latestAsk.current = ask;
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (!isPrevented) return;
        event.preventDefault();
        latestAsk.current(event);
      }),
    [isPrevented, navigation],
  );
};

export const usePreventRemove: PreventRemove = orAlone(
  (isPrevented, ask) => library.usePreventRemove(isPrevented, ask),
  useBeforeRemove,
);

/** For a page: all that it draws goes by the navigation and the route that it is given, whoever gives them. */
export const onPage = <Props extends { navigation: unknown; route: unknown }>(Page: ComponentType<Props>) => {
  const Given = (props: Props) => {
    const navigation = useWhole(props.navigation as object | undefined);
    const page = createElement(Page, { ...props, navigation });
    const { NavigationContext, NavigationRouteContext } = library;
    // Who replaces the library for a test may leave them out.
    if (!NavigationContext || !NavigationRouteContext) return page;
    return createElement(
      NavigationContext.Provider,
      { value: navigation as never },
      createElement(NavigationRouteContext.Provider, { value: props.route as never }, page),
    );
  };
  return Given;
};
