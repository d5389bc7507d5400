import { useCallback, useEffect, useState } from 'react';
import { AppState, Platform } from 'react-native';
import type { ApiError } from '@/api/http/ApiError';
import { useAuth } from '@/core/auth/AuthProvider';
import { useActions, useAppDispatch, useAppStore } from '@/store/core/hooks';
import { isOfType } from '@/store/core/operators';
import { userActions } from '@/store/workspace/user/actions';
import { userSelectors } from '@/store/workspace/user/slice';

const needsSecondFactor = (error: ApiError) => error.error?.type === 'TFARequired';

/** Keeps the member's own record fresh, and tells when it cannot be had. */
export const useUserRefresh = () => {
  const { accessToken } = useAuth().authState;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const action$ = useActions();
  const [isSecondFactorDue, setSecondFactorDue] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  // Before the first request goes out, so that its answer is not missed.
  useEffect(() => {
    const { refresh, load, refreshFail, loadFail } = userActions;
    const failures = action$.pipe(isOfType([refreshFail, loadFail])).subscribe(({ payload }) => {
      if (needsSecondFactor(payload)) setSecondFactorDue(true);
      else setFailed(true);
    });
    failures.add(action$.pipe(isOfType([refresh, load])).subscribe(() => setFailed(false)));
    return () => failures.unsubscribe();
  }, [action$]);

  useEffect(() => {
    if (!accessToken) return;
    dispatch(userActions.refresh());
    return () => {
      dispatch(userActions.refreshCancel());
    };
  }, [accessToken, dispatch]);

  useEffect(() => {
    if (!accessToken) return;
    let previous = AppState.currentState;
    const listener = AppState.addEventListener('change', (next) => {
      const isBack = previous !== 'active' && next === 'active';
      previous = next;
      // A member who was never loaded sees nothing but the failure: there every system tries again.
      const isMissing = !userSelectors.id(store.getState());
      if (isBack && (Platform.OS === 'android' || isMissing)) dispatch(userActions.refresh());
    });
    return () => listener.remove();
  }, [accessToken, dispatch, store]);

  const tryAgain = useCallback(() => {
    dispatch(userActions.refresh());
  }, [dispatch]);
  const endSecondFactor = useCallback(() => setSecondFactorDue(false), []);

  return { isSecondFactorDue, endSecondFactor, hasFailed, tryAgain };
};
