import { NavigationContext } from '@react-navigation/native';
import { renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { useFocusEffect, useIsFocused, useNavigation, useRoute } from './page';
import { useCanDeactivatePage } from './useCanDeactivatePage';

const usePage = ({ onFocus }: { onFocus: () => () => void }) => {
  useFocusEffect(onFocus);
  useCanDeactivatePage(true);
  return { navigation: useNavigation(), route: useRoute(), isFocused: useIsFocused() };
};

it('what stands on no page is in front until it goes, and leads nowhere', () => {
  const onBlur = jest.fn();
  const onFocus = jest.fn(() => onBlur);
  const { result, rerender, unmount } = renderHook(usePage, { initialProps: { onFocus } });
  const { navigation, route, isFocused } = result.current;
  expect([isFocused, navigation.isFocused(), navigation.canGoBack(), route.params]).toEqual([
    true,
    true,
    false,
    undefined,
  ]);
  navigation.goBack();
  rerender({ onFocus });
  expect(result.current.navigation).toBe(navigation);
  expect([onFocus.mock.calls.length, onBlur.mock.calls.length]).toEqual([1, 0]);
  unmount();
  expect(onBlur).toHaveBeenCalledTimes(1);
});

it('what the page of another host cannot do does nothing', () => {
  const navigate = jest.fn();
  const wrapper = ({ children }: PropsWithChildren) => (
    <NavigationContext.Provider value={{ navigate } as never}>{children}</NavigationContext.Provider>
  );
  const { result } = renderHook(() => useNavigation(), { wrapper });
  expect(result.current.isFocused()).toBe(true);
  result.current.addListener('focus', () => {})();
  result.current.navigate('Gallery' as never);
  expect(navigate).toHaveBeenCalledWith('Gallery');
});
