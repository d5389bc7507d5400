import { type Observable, switchMap, take, tap } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { EntityId } from '@/store/core/actions';

interface Owned {
  organizationId?: EntityId;
}

/** Fails when the answer is none that the slice, as it was at the asking, could have asked for. */
export const expectAnswer = <S, T>(
  state$: Observable<S>,
  ask: (state: S) => Observable<T>,
  message: string,
  isMeant: (answer: T, state: S) => boolean,
): Observable<T> =>
  state$.pipe(
    take(1),
    switchMap((state) =>
      ask(state).pipe(
        tap((answer) => {
          if (!isMeant(answer, state)) throw new ApiError(new Error(message));
        }),
      ),
    ),
  );

/** The same for one record: it must be of the slice's organization, once it has one. */
export const expectContext = <T extends Owned>(
  state$: Observable<Owned>,
  answer$: Observable<T>,
  message: string,
  isMeant: (record: T) => boolean,
): Observable<T> =>
  expectAnswer(
    state$,
    () => answer$,
    message,
    (record, { organizationId }) =>
      !!record && (!organizationId || record.organizationId === organizationId) && isMeant(record),
  );
