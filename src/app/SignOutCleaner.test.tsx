import { render } from '@testing-library/react-native';
import { defer, throwError } from 'rxjs';
import { type Auth, AuthContext } from '@/core/auth/AuthProvider';
import { type Messaging, MessagingContextProvider } from '@/core/bridges/messaging';
import { SignOutCleaner } from './SignOutCleaner';

jest.mock('@/platform/crashReports', () => ({ nativeCrashReports: { setAttribute: () => {} } }));

it('deletes the push token after a sign-out, again and again without a network, until somebody signs in', () => {
  jest.useFakeTimers();
  const ask = jest.fn();
  const deleteToken = () =>
    defer(() => {
      ask();
      return throwError(() => new Error('offline'));
    });
  const tree = (accessToken?: string) => (
    <MessagingContextProvider {...({ deleteToken } as unknown as Messaging)}>
      <AuthContext.Provider value={{ authState: { accessToken } } as Auth}>
        <SignOutCleaner />
      </AuthContext.Provider>
    </MessagingContextProvider>
  );
  const { rerender } = render(tree('a'));
  expect(ask).toHaveBeenCalledTimes(0);
  rerender(tree());
  expect(ask).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(30_000);
  expect(ask).toHaveBeenCalledTimes(2);
  rerender(tree('b'));
  jest.advanceTimersByTime(300_000);
  expect(ask).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
