import {
  concat,
  concatMap,
  filter,
  type MonoTypeOperatorFunction,
  map,
  merge,
  type Observable,
  of,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import {
  organizationEntityActions,
  sessionEndActions,
  spaceEntityActions,
} from '@/store/core/contextActions';
import { type Action$, isOfType } from '@/store/core/operators';
import { mediasActions } from '@/store/publish/medias/actions';
import type { MediasState } from '@/store/publish/medias/reducer';

const { getById, removeAll, requestStarted } = mediasActions;

/**
 * Emits when the slice drops its media, whoever it serves: a member, whose media belong to the organization, or a
 * viewer from outside, whose media belong to one space.
 */
export const contextEnded = (
  action$: Action$,
  { accessContext, organizationId }: MediasState,
): Observable<StoreAction> => {
  const always = [spaceEntityActions.removeAll, removeAll];
  if (accessContext === 'external') {
    return action$.pipe(isOfType([...always, spaceEntityActions.setCurrentItemId]));
  }
  const { logout, clearLocalStorage } = sessionEndActions;
  return merge(
    action$.pipe(isOfType([...always, organizationEntityActions.removeAll, logout, clearLocalStorage])),
    action$.pipe(
      isOfType(organizationEntityActions.setCurrentItemId),
      filter(({ payload: { id } }) => id !== organizationId),
    ),
  );
};

const isListed = ({ requests = [] }: MediasState, start: StoreAction) =>
  requests.some(({ action }) => action === start);

/** Tells the slice that the request runs, and gives its outcome only while the slice still waits for it. */
export const request = (
  action$: Action$,
  state$: Observable<MediasState>,
  startState: MediasState,
  start: StoreAction,
): MonoTypeOperatorFunction<StoreAction> => {
  const { revision = 0 } = startState;
  // A medium that can no longer be had takes along whatever runs for it.
  const forgotten$ = action$.pipe(
    isOfType(getById.fail),
    withLatestFrom(state$),
    filter(([, state]) => !isListed(state, start)),
  );
  return (outcome$) =>
    concat(
      of(requestStarted({ action: start, revision })),
      outcome$.pipe(
        // One that comes at once waits until the slice has heard that the request runs.
        concatMap((outcome) =>
          state$.pipe(
            filter((state) => (state.revision ?? 0) === revision && isListed(state, start)),
            take(1),
            map(() => outcome),
          ),
        ),
        takeUntil(merge(contextEnded(action$, startState), forgotten$)),
      ),
    );
};
