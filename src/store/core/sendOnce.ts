import {
  catchError,
  concat,
  defer,
  filter,
  type Observable,
  switchMap,
  take,
  tap,
  throwError,
  throwIfEmpty,
  timeout,
  timer,
} from 'rxjs';
import { ApiError, isDeniedApiError, isRefusal } from '@/api/http/ApiError';
import type { Attempt, Draft, Sendable, Sent } from '@/core/drafts/Draft';
import { serviceNow } from '@/shared/utils/serviceClock';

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
 * has it: it gives the answer that the sending would have had, or ends without one. As long as nobody knows, it also looks
 * before the same words go out again, and sends nothing when the service does not tell.
 */
export const sendOnce =
  <Value extends Sendable, Answer>(draft: Draft<Value>, find: (sent: Sent<Value>) => Observable<Answer>) =>
  (attempt: (at: number) => Attempt<Value, Answer>): Observable<Answer> => {
    const look = (sent: Sent<Value>) => defer(() => find(sent)).pipe(timeout(LONGEST_LOOK_MS), take(1));

    const send$ = defer(() => {
      if (draft.takeRepetition()) return throwError(() => new EarlierTextIsOut());
      const { sent, before, answer$ } = attempt(serviceNow().getTime());
      return answer$.pipe(
        catchError((error: ApiError) => {
          // It speaks of this sending alone.
          if (isRefusal(error)) draft.refused(sent, before);
          if (isRefusal(error) || !sent.text?.trim()) return throwError(() => error);
          const lookLater$ = timer(SECOND_LOOK_MS).pipe(switchMap(() => look(sent)));
          return concat(look(sent), lookLater$).pipe(
            take(1),
            tap(() => draft.settleAs(sent, undefined)),
            throwIfEmpty(),
            catchError(() => throwError(() => error)),
          );
        }),
      );
    });

    return defer(() => {
      const { isUnsure, unsure } = draft;
      // What has nothing to do with it need not wait.
      if (!unsure || !draft.isBuiltOn(unsure.text)) return send$;
      const found$ = look(unsure).pipe(
        catchError((error: ApiError) => {
          // It never will. Whoever sends again knows.
          if (isDeniedApiError(error)) draft.settleAs(unsure, undefined);
          return throwError(() => new EarlierTextIsUnsure());
        }),
        filter(() => {
          if (isUnsure) draft.settleAs(unsure, undefined);
          else draft.found();
          return isUnsure;
        }),
      );
      return concat(found$, send$).pipe(take(1));
    });
  };
