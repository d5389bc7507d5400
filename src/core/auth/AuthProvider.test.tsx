import { act, renderHook } from '@testing-library/react-native';
import { defer, NEVER, type Observable, of, Subject, throwError } from 'rxjs';
import { secureStore } from '@/platform/secureStore';
import { type Auth, AuthContext, AuthProvider, useAuth } from './AuthProvider';
import { type Keychain, KeychainContext } from './keychain';
import { useSession } from './useSession';

jest.mock('@/platform/secureStore', () => ({
  secureStore: { read: jest.fn(), write: jest.fn(), remove: jest.fn() },
}));

const createKeychain = (password?: string) => {
  const entry = { password };
  return {
    entry,
    setGenericPassword: (next: string) =>
      defer(() => {
        entry.password = next;
        return of(true);
      }),
    getGenericPassword: jest.fn((): Observable<string | undefined> => of(entry.password)),
    resetGenericPassword: jest.fn((): Observable<boolean> => {
      entry.password = undefined;
      return of(true);
    }),
  };
};

const start = (keychain: ReturnType<typeof createKeychain>) =>
  renderHook(useAuth, {
    wrapper: ({ children }) => (
      <KeychainContext.Provider value={keychain as unknown as Keychain}>
        <AuthProvider>{children}</AuthProvider>
      </KeychainContext.Provider>
    ),
  }).result;

it('keeps the member signed in from one start to the next, until they sign out', () => {
  const keychain = createKeychain();
  const first = start(keychain);
  expect(first.current.isAuthenticated()).toBe(false);
  act(() => first.current.login('token'));
  const second = start(keychain);
  expect(second.current.authState).toEqual({ accessToken: 'token' });
  act(() => second.current.logout());
  expect(second.current.getAccessToken()).toBeUndefined();
  expect(start(keychain).current.isAuthenticated()).toBe(false);
});

it('shows nothing before the stored token is read, and starts signed out when it cannot be', () => {
  const keychain = createKeychain('token');
  keychain.getGenericPassword.mockReturnValueOnce(NEVER);
  expect(start(keychain).current).toBeNull();
  keychain.getGenericPassword.mockReturnValueOnce(throwError(() => new Error('locked')));
  expect(start(keychain).current.isAuthenticated()).toBe(false);
});

it('starts and signs out although the store never answers', () => {
  jest.useFakeTimers();
  for (const operation of Object.values(secureStore)) {
    jest.mocked<() => Promise<unknown>>(operation).mockReturnValue(new Promise(() => {}));
  }
  const app = renderHook(useAuth, { wrapper: AuthProvider }).result;
  const wait = () => act(() => jest.advanceTimersByTime(60_000));
  expect(app.current).toBeNull();
  wait();
  act(() => app.current.login('token'));
  act(() => app.current.logout());
  wait();
  expect(app.current.isAuthenticated()).toBe(false);
  jest.useRealTimers();
});

it('signs out although the store refuses to remove the token, now and at the next start', () => {
  const keychain = createKeychain('token');
  keychain.resetGenericPassword.mockReturnValue(throwError(() => new Error('refused')));
  const app = start(keychain);
  act(() => app.current.logout());
  expect(app.current.isAuthenticated()).toBe(false);
  expect(start(keychain).current.isAuthenticated()).toBe(false);
});

it('leaves who signs in during a sign-out signed in, here and in the store', () => {
  const keychain = createKeychain('old');
  const removal = new Subject<boolean>();
  keychain.resetGenericPassword.mockReturnValue(removal);
  const app = start(keychain);
  act(() => {
    app.current.logout();
    app.current.logout();
    app.current.login('new');
  });
  expect(keychain.entry.password).toBe('old');
  act(() => {
    removal.next(true);
    removal.complete();
  });
  expect(app.current.getAccessToken()).toBe('new');
  expect(keychain.entry.password).toBe('new');
  expect(keychain.resetGenericPassword).toHaveBeenCalledTimes(1);
});

it('a part of what tells who is signed in is enough', () => {
  const parts: Partial<Auth>[] = [
    { authState: { accessToken: 'a' } },
    { getAccessToken: () => 'a' },
    { login: () => {}, logout: () => {}, isAuthenticated: () => false },
  ];
  const ask = (part: Partial<Auth>) =>
    renderHook(useSession, {
      wrapper: ({ children }) => <AuthContext.Provider value={part as Auth}>{children}</AuthContext.Provider>,
    }).result.current.accessToken;
  expect(parts.map(ask)).toEqual(['a', 'a', undefined]);
});
