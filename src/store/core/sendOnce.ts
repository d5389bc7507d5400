import {
  catchError,
  concat,
  defer,
  filter,
  type MonoTypeOperatorFunction,
  type Observable,
  switchMap,
  take,
  throwError,
  throwIfEmpty,
  timeout,
  timer,
} from 'rxjs';
import { ApiError, isRefusal } from '@/api/http/ApiError';
import type { Draft, Sendable, Sent } from '@/core/drafts/Draft';

/** What the member sends now holds an earlier text, which has arrived after all. */
export class EarlierTextIsOut extends ApiError {
  constructor() {
    super(new Error('An earlier version has arrived.'));
  }
}

/** The service does not tell whether an earlier text has arrived. */
export class EarlierTextIsUnsure extends ApiError {
  constructor() {
    super(new Error('Nobody knows whether an earlier text has arrived.'));
  }
}

const LONGEST_LOOK_MS = 10_000;
/** A gateway gives up before the service does: the text can appear a moment later. */
const SECOND_LOOK_MS = 2_000;

/**
 * Keeps a text from going out twice, for `Draft.deliver`. After an answer that was lost, `find` looks whether the service
 * has it: it gives the answer that the sending would have had, or ends without one. It also looks before anything else
 * goes out, as long as nobody knows, and sends nothing when the service does not tell.
 */
export const sendOnce =
  <Value extends Sendable, Answer>(
    draft: Draft<Value>,
    find: (sent: Sent<Value>) => Observable<Answer>,
  ): MonoTypeOperatorFunction<Answer> =>
  (send$) => {
    const look = (sent: Sent<Value>) => find(sent).pipe(timeout(LONGEST_LOOK_MS), take(1));

    const sendAndLook$ = send$.pipe(
      catchError((error: ApiError) => {
        const { unsure } = draft;
        if (isRefusal(error)) draft.refused();
        if (isRefusal(error) || !unsure?.text) return throwError(() => error);
        const lookLater$ = timer(SECOND_LOOK_MS).pipe(switchMap(() => look(unsure)));
        return concat(look(unsure), lookLater$).pipe(
          take(1),
          throwIfEmpty(() => error),
          catchError(() => throwError(() => error)),
        );
      }),
    );

    const sendUnlessRepeated$ = defer(() =>
      draft.takeRepetition() ? throwError(() => new EarlierTextIsOut()) : sendAndLook$,
    );

    return defer(() => {
      const { isUnsure, unsure } = draft;
      if (!unsure?.text) return sendUnlessRepeated$;
      const found$ = look(unsure).pipe(
        catchError((error: ApiError) => {
          // It never will. Whoever sends again knows.
          if (isRefusal(error)) draft.refused();
          throw new EarlierTextIsUnsure();
        }),
        filter(() => {
          if (!isUnsure) draft.found();
          return isUnsure;
        }),
      );
      return concat(found$, sendUnlessRepeated$).pipe(take(1));
    });
  };
