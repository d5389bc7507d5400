import {
  concat,
  concatMap,
  defer,
  dematerialize,
  EMPTY,
  filter,
  type MonoTypeOperatorFunction,
  map,
  materialize,
  mergeMap,
  type Observable,
  pairwise,
  retry,
  startWith,
  switchMap,
  take,
  throwError,
  timer,
  withLatestFrom,
} from 'rxjs';
import { type ApiError, isUnavailableApiError } from '@/api/http/ApiError';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import {
  type ActionCreator,
  type EntityId,
  isActionOf,
  type RequestCreator,
  type StartOf,
  type StoreAction,
  writesBeside,
} from './actions';
import { entityOf } from './entityAdapter';
import { type Action$, isAnswer, switchMapByKey } from './operators';

// When a record has to be read once more: its answer may be old, or it was refused.

const FIRST_RETRY_PAUSE_MS = 10_000;
const LONGEST_RETRY_PAUSE_MS = 120_000;

const MOST_CHANGES = 5;

/**
 * Asks once more each time that the records change before the answer is there: what it tells may be of before. Where they
 * change without end, such as when each letter is saved, an answer is better than none, and a newer one follows it.
 */
export const askAgainWhen = <R>(changed$: Observable<unknown>, ask: () => Observable<R>): Observable<R> =>
  defer(() => {
    let changes = 0;
    const answer$ = changed$.pipe(
      filter(() => ++changes <= MOST_CHANGES),
      startWith(undefined),
      switchMap(() => ask().pipe(materialize())),
      take(1),
      dematerialize(),
    );
    return concat(
      answer$,
      defer(() => (changes > MOST_CHANGES ? askAgainWhen(changed$, ask) : EMPTY)),
    );
  });

/**
 * Emits each time that a change of this action's slice is confirmed, whichever it is. For the short time of a read, it
 * costs less to look at each action than to listen for a dozen types.
 */
export const whenSliceWritten = (action$: Action$, ofSlice: ActionCreator): Observable<StoreAction> =>
  action$.pipe(filter(isActionOf(writesBeside(ofSlice).map(({ success }) => success))));

interface RunningReads {
  /** Another one at each reset, which ends all reads for good. */
  revision?: unknown;
  requests?: Record<string, { action: StoreAction }>;
}

/**
 * For lists that a slice keeps as keyed requests: starts a read again when something else than its answer has ended it, as
 * a changed record does, or one that turns out to be gone. Nobody else would, and the list would stay empty or old.
 */
export const restartWhenCut = (
  action$: Action$,
  state$: Observable<RunningReads>,
  request: RequestCreator,
  /** What brings the list in another way, or reads it anew by itself. */
  makesGood: (action: StoreAction) => boolean = () => false,
): Observable<StoreAction> =>
  action$.pipe(
    withLatestFrom(state$),
    pairwise(),
    filter(
      ([[, before], [action, now]]) =>
        before.requests !== now.requests && before.revision === now.revision && !makesGood(action),
    ),
    mergeMap(([[, before], [action, now]]) =>
      Object.entries(before.requests ?? {}).flatMap(([key, { action: cut }]) =>
        cut.type === request.type && cut !== action.meta && !entityOf(now.requests, key)
          ? [request(cut.payload, cut.meta)]
          : [],
      ),
    ),
  );

/**
 * For a write whose answer is the whole record. When other answers about it have come meanwhile, nothing tells which is
 * the newest, and the record is read once more.
 */
export const rereadIfOvertaken =
  (told$: Observable<unknown>, reread: () => StoreAction): MonoTypeOperatorFunction<StoreAction> =>
  (answer$) =>
    answer$.pipe(
      withLatestFrom(
        told$.pipe(
          map(() => true),
          startWith(false),
        ),
      ),
      concatMap(([answer, isOvertaken]) => (isOvertaken && !answer.isLate ? [answer, reread()] : [answer])),
    );

const pauseOfReader = (failures: number) =>
  pauseAfter(failures, FIRST_RETRY_PAUSE_MS, LONGEST_RETRY_PAUSE_MS);

/** For a read that nobody waits for, and without which something would stay as it was. */
export const retryLater = <T>(): MonoTypeOperatorFunction<T> =>
  retry({
    count: 5,
    delay: (error: ApiError, count) =>
      isUnavailableApiError(error) ? throwError(() => error) : timer(pauseOfReader(count)),
  });

/**
 * The reads that were refused, each once it is time to ask again. For records that are read because they have changed:
 * nothing else would tell of it.
 */
export const whenToReadAgain = <R extends RequestCreator>(
  action$: Action$,
  request: R,
  idOf: (start: StartOf<R>) => EntityId,
  /** Whether it is read for that reason, where others ask for it as well. */
  isOfChange: (start: StartOf<R>) => boolean = () => true,
): Observable<StartOf<R>> =>
  defer(() => {
    const failures = new Map<EntityId, number>();
    return action$.pipe(
      isAnswer([request.success, request.fail]),
      switchMapByKey(
        ({ meta }: StoreAction) => idOf(meta),
        ({ meta, payload, type }: StoreAction) => {
          const id = idOf(meta);
          if (type !== request.fail.type || !isOfChange(meta) || isUnavailableApiError(payload)) {
            failures.delete(id);
            return EMPTY;
          }
          const count = (failures.get(id) ?? 0) + 1;
          failures.set(id, count);
          return timer(pauseOfReader(count)).pipe(map(() => meta as StartOf<R>));
        },
      ),
    );
  });
