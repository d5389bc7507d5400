import { useCallback, useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { concat, filter, map, of, switchMap, timer } from 'rxjs';
import { useSession } from '@/core/auth/useSession';
import { useReturnToApp } from '@/core/hooks/useReturnToApp';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { useActions, useAppDispatch, useAppStore } from '@/store/core/hooks';
import { isOfType } from '@/store/core/operators';
import { userActions } from '@/store/workspace/user/actions';
import { userSelectors } from '@/store/workspace/user/slice';

// Sooner than the request itself gives up.
const LONGEST_MEMBER_WAIT_MS = 15_000;

const { load, refresh, refreshCancel } = userActions;
const isStart = isActionOf([refresh, load]);
const isFailure = isActionOf([refresh.fail, load.fail]);

const needsSecondFactor = (action: StoreAction) =>
  isFailure(action) && action.payload.error?.type === 'TFARequired';

/** Keeps the member's own record fresh, and tells when it cannot be had. */
export const useUserRefresh = () => {
  const { accessToken } = useSession();
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const action$ = useActions();
  const [isSecondFactorDue, setSecondFactorDue] = useState(false);
  const [hasFailed, setFailed] = useState(false);

  // Before the first request goes out, so that its answer is not missed.
  useEffect(() => {
    // An answer can also succeed and still hold no member.
    const isMissing = () => !userSelectors.id(store.getState());
    const toFailure = (action: StoreAction) =>
      isStart(action)
        ? concat(of(false), timer(LONGEST_MEMBER_WAIT_MS).pipe(map(() => true)))
        : of(isMissing() && !needsSecondFactor(action));
    const watches = action$
      .pipe(
        isOfType([refresh, load, refresh.success, load.success, refresh.fail, load.fail]),
        switchMap(toFailure),
      )
      .subscribe(setFailed);
    watches.add(action$.pipe(filter(needsSecondFactor)).subscribe(() => setSecondFactorDue(true)));
    return () => watches.unsubscribe();
  }, [action$, store]);

  useEffect(() => {
    if (!accessToken) return;
    dispatch(refresh());
    return () => {
      dispatch(refreshCancel());
    };
  }, [accessToken, dispatch]);

  const tryAgain = useCallback(() => {
    // A refresh that still waits for its answer would keep the new one from starting.
    dispatch(refreshCancel());
    dispatch(refresh());
  }, [dispatch]);

  useReturnToApp(
    useCallback(() => {
      if (!accessToken) return;
      // A member who was never loaded sees nothing but the failure: there every system tries again.
      if (!userSelectors.id(store.getState())) tryAgain();
      else if (Platform.OS === 'android') dispatch(refresh());
    }, [accessToken, dispatch, store, tryAgain]),
  );

  const endSecondFactor = useCallback(() => setSecondFactorDue(false), []);

  return { isSecondFactorDue, endSecondFactor, hasFailed, tryAgain };
};
