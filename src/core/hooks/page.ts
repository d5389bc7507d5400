import * as library from '@react-navigation/native';
import { type EffectCallback, useEffect, useMemo } from 'react';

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
export const useNavigation = (() => {
  const navigation = useNavigationOrNone();
  return useMemo(
    () =>
      Object.keys(NO_PAGE).every((name) => name in navigation) ? navigation : { ...NO_PAGE, ...navigation },
    [navigation],
  );
}) as typeof library.useNavigation;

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

export const usePreventRemove = orAlone(library.usePreventRemove, () => {});
