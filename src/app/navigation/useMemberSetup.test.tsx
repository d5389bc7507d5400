import { renderHook } from '@testing-library/react-native';
import { defer, EMPTY, of, Subject, throwError } from 'rxjs';
import { AuthContext } from '@/core/auth/AuthProvider';
import { type Messaging, MessagingContextProvider } from '@/core/bridges/messaging';
import { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import { useMemberSetup } from './useMemberSetup';

const mockSent = jest.fn();
const mockUserApi = {
  getUserTraits: () => of({ traits: {} }),
  sendToken: (token: string) => {
    mockSent(token);
    return EMPTY;
  },
};
jest.mock('@/api/http/ApiContainerProvider', () => ({ useApiService: () => mockUserApi }));
jest.mock('@/store/core/hooks', () => ({ useAppSelector: () => 'aiko' }));
jest.mock('@/platform/crashReports', () => ({ nativeCrashReports: { setAttribute: () => {} } }));

const setUp = () => {
  const answer$ = new Subject<MessagingUserPermissionStatus>();
  let refusals = 2;
  const messaging = {
    requestUserPermission: () => answer$,
    getToken: () => defer(() => (refusals-- > 0 ? throwError(() => new Error('not yet')) : of('token'))),
  } as unknown as Messaging;
  const { unmount } = renderHook(useMemberSetup, {
    wrapper: ({ children }) => (
      <MessagingContextProvider {...messaging}>
        <AuthContext.Provider value={{ authState: { accessToken: 'a' } } as never}>
          {children}
        </AuthContext.Provider>
      </MessagingContextProvider>
    ),
  });
  return { answer$, signOut: unmount };
};

beforeEach(() => {
  jest.useFakeTimers();
  mockSent.mockClear();
});
afterEach(() => jest.useRealTimers());

it('registers the phone whenever the question is answered, once the phone has a token', () => {
  const { answer$ } = setUp();
  jest.advanceTimersByTime(60_000);
  answer$.next(MessagingUserPermissionStatus.AUTHORIZED);
  expect(mockSent).not.toHaveBeenCalled();
  jest.advanceTimersByTime(5_000);
  expect(mockSent.mock.calls).toEqual([['token']]);
});

it('registers nothing for a member who said no, or has signed out by then', () => {
  setUp().answer$.next(MessagingUserPermissionStatus.DENIED);
  const { answer$, signOut } = setUp();
  answer$.next(MessagingUserPermissionStatus.AUTHORIZED);
  signOut();
  jest.advanceTimersByTime(60_000);
  expect(mockSent).not.toHaveBeenCalled();
});
