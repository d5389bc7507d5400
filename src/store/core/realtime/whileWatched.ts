import {
  catchError,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  take,
} from 'rxjs';
import { type ActionCreator, isActionOf } from '../actions';
import { type Action$, isOfType } from '../operators';

/**
 * What follows from the live changes in the current space, from the first time that somebody looks, or that a record
 * begins to open. While nobody looks it is only noted, and follows once somebody does.
 */
export const whileWatched = <Change>(
  action$: Action$,
  { syncInit, syncCancel }: { syncInit: ActionCreator; syncCancel: ActionCreator },
  spaceId$: Observable<string | undefined>,
  follow: () => Observable<Change>,
  opening: ActionCreator[] = [],
): Observable<Change> =>
  defer(() => {
    let isWatched = false;
    const noted = new Map<string, Change>();
    const changes$ = action$.pipe(
      isOfType([syncInit, ...opening]),
      take(1),
      switchMap(() => spaceId$.pipe(distinctUntilChanged())),
      switchMap(() => {
        noted.clear();
        return follow().pipe(catchError(() => EMPTY));
      }),
      filter((change) => {
        if (!isWatched) noted.set(JSON.stringify(change), change);
        return isWatched;
      }),
    );
    const watching$ = action$.pipe(
      isOfType([syncInit, syncCancel]),
      mergeMap((action) => {
        isWatched = isActionOf(syncInit, action);
        if (!isWatched) return [];
        const missed = [...noted.values()];
        noted.clear();
        return missed;
      }),
    );
    return merge(watching$, changes$);
  });
