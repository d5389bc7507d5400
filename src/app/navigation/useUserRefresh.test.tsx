import { act, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { AuthContext } from '@/core/auth/AuthProvider';
import type { StoreAction } from '@/store/core/actions';
import { userActions } from '@/store/workspace/user/actions';
import { useUserRefresh } from './useUserRefresh';

const mockAction$ = new Subject<StoreAction>();
const mockStore = { getState: () => ({ user: { loaded: false, loading: false } }) };
const mockSent: string[] = [];
const mockDispatch = (action: StoreAction) => {
  mockSent.push(action.type);
  mockAction$.next(action);
};
jest.mock('@/store/core/hooks', () => ({
  useActions: () => mockAction$,
  useAppDispatch: () => mockDispatch,
  useAppStore: () => mockStore,
}));

let changeAppState: (state: AppStateStatus) => void;
jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
  changeAppState = listener as typeof changeAppState;
  return { remove: () => {} } as never;
});

const auth = { authState: { accessToken: 'token' } } as never;

it('offers to try again when the record fails to come or is overdue, but not when a code is due', () => {
  jest.useFakeTimers();
  const { result } = renderHook(useUserRefresh, {
    wrapper: ({ children }) => <AuthContext.Provider value={auth}>{children}</AuthContext.Provider>,
  });
  const { refresh, refreshCancel } = userActions;
  const refuse = (type?: string) =>
    act(() =>
      mockAction$.next(refresh.fail(Object.assign(new ApiError({}), { error: { type } }), refresh())),
    );
  const wait = () => act(() => jest.advanceTimersByTime(15_000));

  expect(mockSent.splice(0)).toEqual([refresh.type]);
  expect(result.current.hasFailed).toBe(false);
  wait();
  expect(result.current.hasFailed).toBe(true);

  act(() => result.current.tryAgain());
  expect(mockSent.splice(0)).toEqual([refreshCancel.type, refresh.type]);
  expect(result.current.hasFailed).toBe(false);
  refuse();
  expect(result.current.hasFailed).toBe(true);

  act(() => {
    changeAppState('background');
    changeAppState('active');
  });
  expect(mockSent.splice(0)).toEqual([refreshCancel.type, refresh.type]);
  act(() => mockAction$.next(refresh.success(null as never, refresh())));
  expect(result.current.hasFailed).toBe(true);

  act(() => result.current.tryAgain());
  refuse('TFARequired');
  wait();
  expect(result.current).toMatchObject({ hasFailed: false, isSecondFactorDue: true });
  jest.useRealTimers();
});
