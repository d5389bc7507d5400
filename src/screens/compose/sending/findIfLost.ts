import {
  catchError,
  concat,
  type MonoTypeOperatorFunction,
  NEVER,
  type Observable,
  raceWith,
  switchMap,
  take,
  throwError,
  throwIfEmpty,
  timer,
} from 'rxjs';
import { type ApiError, apiErrorStatus, isRefusal } from '@/api/http/ApiError';
import { LONGEST_DELIVERY_MS, whenOverdue } from '@/platform/absence/patience';

/** A post can appear a moment later, and much later when a gateway gave up before the service did. */
const PAUSES_MS = [0, 2_000, 5_000];
const PAUSES_AFTER_GATEWAY_MS = [...PAUSES_MS, 10_000, 20_000];
const GATEWAY_STATUSES: readonly unknown[] = [502, 504];

/** Of the longest wait, what is left for a look. */
const LAST_LOOK_MS = 15_000;
const SILENCE = { longestMs: LONGEST_DELIVERY_MS - LAST_LOOK_MS, hearingMs: 5_000 };

/**
 * For a post that goes out: when the answer is lost, or does not come, the service is asked whether it has the post.
 * `look$` answers as the request would have done, or ends without an answer as long as it has not.
 */
export const findIfLost =
  <Answer>(look$: Observable<Answer>): MonoTypeOperatorFunction<Answer> =>
  (answer$) =>
    answer$.pipe(
      raceWith(
        whenOverdue(SILENCE.longestMs, SILENCE).pipe(
          switchMap(() => concat(look$, NEVER)),
          // The answer may still come.
          catchError(() => NEVER),
          take(1),
        ),
      ),
      catchError((error: ApiError) => {
        if (isRefusal(error)) throw error;
        const isOfGateway = GATEWAY_STATUSES.includes(apiErrorStatus(error));
        const pauses = isOfGateway ? PAUSES_AFTER_GATEWAY_MS : PAUSES_MS;
        return concat(...pauses.map((pause) => timer(pause).pipe(switchMap(() => look$)))).pipe(
          take(1),
          throwIfEmpty(),
          catchError(() => throwError(() => error)),
        );
      }),
    );
