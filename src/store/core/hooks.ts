import { useCallback, useContext, useMemo } from 'react';
import { useDispatch, useSelector, useStore } from 'react-redux';
import type { Dispatch, Store } from 'redux';
import { defer, map, type Observable } from 'rxjs';
import { toApiError } from '@/api/http/ApiError';
import { ActionsContext } from './ActionsProvider';
import type { RequestCreator, StoreAction } from './actions';
import { apiRace } from './operators';
import type { RootState } from './rootState';
import type { RootSelector } from './selectors';

export const useAppDispatch = useDispatch.withTypes<Dispatch<StoreAction>>();
export const useAppSelector = useSelector.withTypes<RootState>();
/** For reading the current state in callbacks. */
export const useAppStore = useStore.withTypes<Store<RootState, StoreAction>>();

/**
 * For selectors that are made for an argument: `useSelectorFor(() => tagsSelectors.childTags(id), [id])`. One
 * made anew at each drawing would forget its last result, and a list that it builds would redraw the caller
 * at every change of the store.
 */
export const useSelectorFor = <T>(make: () => RootSelector<T>, dependencies: readonly unknown[]): T =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: the linter checks them where the hook is used
  useAppSelector(useMemo(make, dependencies));

/** Every action from now on, each before any epic receives it. */
export const useActions = () => useContext(ActionsContext);

/**
 * Makes streams of the store's requests: `request(tfaVerify, { code })` dispatches the action at each subscription, and
 * gives the payload of its success or fails with its error.
 */
export const useStoreRequest = () => {
  const store = useAppStore();
  const action$ = useActions();
  return useCallback(
    <Answer, Args extends unknown[]>(
      request: RequestCreator<Answer, unknown, unknown, Args>,
      ...args: Args
    ): Observable<Answer> =>
      defer(() => apiRace(store, action$, request(...args), request.success, request.fail)).pipe(
        map(({ type, payload }) => {
          if (type === request.success.type) return payload as Answer;
          throw toApiError(payload);
        }),
      ),
    [action$, store],
  );
};
