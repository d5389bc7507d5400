import { act, renderHook, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { AuthContext } from '@/core/auth/AuthProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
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
