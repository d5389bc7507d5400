import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { DeviceEventEmitter, Text } from 'react-native';
import { AuthContext } from '@/core/auth/AuthProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { usePinnedRoom, useSnackbars } from './SnackbarHost';
import { useSnackbarV2 } from './useSnackbar';

it('tells nobody how something has ended that was begun before they signed in', () => {
  let accessToken: string | undefined = 'of Mio';
  const { result, rerender } = renderHook(() => useSnackbarV2(), {
    wrapper: ({ children }: PropsWithChildren) => (
      <AuthContext.Provider value={{ authState: { accessToken } } as never}>
        <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
      </AuthContext.Provider>
    ),
  });
  const [, showOfMio] = result.current;
  for (const next of [undefined, 'of Ken']) {
    accessToken = next;
    rerender({});
    act(() => showOfMio('The post was approved'));
    expect(screen.queryByText('The post was approved')).toBeNull();
  }
  act(() => result.current[1]('Saved'));
  screen.getByText('Saved');
});

it('a page leaves room for what is pinned above its lowest part, and none while the keyboard takes it', () => {
  const { result } = renderHook(() => ({ ...useSnackbars(), room: usePinnedRoom() }), {
    wrapper: ({ children }: PropsWithChildren) => (
      <PaperProviderWrapper dark={false}>{children}</PaperProviderWrapper>
    ),
  });
  act(() => result.current.pin(<Text>Check your reply</Text>));
  fireEvent(screen.getByText('Check your reply'), 'layout', { nativeEvent: { layout: { height: 90 } } });
  expect(result.current.room).toBe(90);
  act(() => DeviceEventEmitter.emit('keyboardDidShow', {}));
  expect(result.current.room).toBe(0);
  act(() => DeviceEventEmitter.emit('keyboardDidHide', {}));
  expect(result.current.room).toBe(90);
  act(() => result.current.pin(null));
  expect(result.current.room).toBe(0);
});
