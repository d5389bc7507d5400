import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  finalize,
  from,
  type MonoTypeOperatorFunction,
  map,
  mergeMap,
  NEVER,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
  takeUntil,
  tap,
  throwIfEmpty,
  toArray,
  withLatestFrom,
} from 'rxjs';
import { ApiError, toApiError } from '@/api/http/ApiError';
import { UnreadableAnswer } from '@/api/http/UnreadableAnswer';
import { timerOp } from '@/shared/utils/timerOp';
import {
  type ActionCreator,
  type EntityActions,
  type EntityId,
  isActionOf,
  type RequestCreator,
  type StartOf,
  type StoreAction,
} from './actions';
import { whenNotAwaited } from './lifetimes';
import { type Action$, isAnswer, isOfType, switchMapByKey } from './operators';
import { askAgainWhen, whenSliceWritten } from './rereads';

const FIELD_PAUSE_MS = 300;

export type AnswerOf<R extends RequestCreator> = R extends RequestCreator<infer Answer> ? Answer : never;

type FailureOf<R extends RequestCreator> = Parameters<R['fail']>[0];

type Call<R extends RequestCreator, Response> = (action: StartOf<R>) => Observable<Response>;

/** The same for all requests, or one for each. */
type When<R extends RequestCreator> = Observable<unknown> | ((action: StartOf<R>) => Observable<unknown>);

interface RequestOptions<R extends RequestCreator> {
  /** When the records that it concerns are dropped: mostly `whenSpaceEnds` or `whenOrganizationEnds`. */
  until?: When<R>;
  /**
   * For a read: each time that what it reads changes meanwhile. Its answer may be of before, and is asked for anew. Needed
   * only where that is something else than a confirmed write of its own slice.
   */
  changed?: When<R>;
  /**
   * For reads of single records that run side by side: which one it is. An answer that a newer read of it has overtaken
   * reaches whoever waits, but no reducer.
   */
  recordOf?: (action: StartOf<R>) => EntityId;
  /** The slice's `stateLoading`, where it tells that this request runs. */
  loading?: ActionCreator<boolean>;
  /** For a read of a map, which may have no entries. A record without fields is none. */
  mayBeEmpty?: boolean;
  /** What the failure action tells, where that is more than the error. */
  failure?: (error: ApiError, action: StartOf<R>) => FailureOf<R>;
}

interface ResultOptions<R extends RequestCreator, Response> extends RequestOptions<R> {
  /** All that follows from the response, in order; `succeed` makes the success action. */
  results: (
    response: Response,
    succeed: (answer: AnswerOf<R>) => StoreAction,
    action: StartOf<R>,
  ) => readonly (StoreAction | undefined)[];
}

type AnyOptions<R extends RequestCreator, Response> = RequestOptions<R> & Partial<ResultOptions<R, Response>>;

interface Answering {
  <R extends RequestCreator, Response>(
    request: R,
    call: Call<R, Response>,
    options: ResultOptions<R, Response>,
  ): (action: StartOf<R>) => Observable<StoreAction>;
  /** Without `results` the response itself is the answer. */
  <R extends RequestCreator>(
    request: R,
    call: Call<R, AnswerOf<R>>,
    options?: RequestOptions<R>,
  ): (action: StartOf<R>) => Observable<StoreAction>;
}

interface Reading {
  <R extends RequestCreator, Response>(
    action$: Action$,
    request: R,
    call: Call<R, Response>,
    options: ResultOptions<R, Response>,
  ): (action: StartOf<R>) => Observable<StoreAction>;
  <R extends RequestCreator>(
    action$: Action$,
    request: R,
    call: Call<R, AnswerOf<R>>,
    options?: RequestOptions<R>,
  ): (action: StartOf<R>) => Observable<StoreAction>;
}

const whenFor = <R extends RequestCreator>(when: When<R> = NEVER, action: StartOf<R>) =>
  typeof when === 'function' ? when(action) : when;

/** What is to be dispatched at the start, and what once the response or an error is there. */
const answers = <R extends RequestCreator, Response>(
  request: R,
  call: Call<R, Response>,
  action: StartOf<R>,
  { failure = (error) => error, loading, results }: AnyOptions<R, Response>,
): Observable<StoreAction[]> => {
  const succeed = (answer: AnswerOf<R>) => request.success(answer, action);
  const answers$ = defer(() => call(action)).pipe(
    map((response) =>
      results
        ? results(response, succeed, action).filter((result) => result !== undefined)
        : [succeed(response as AnswerOf<R>)],
    ),
    // Caught here: an error that reaches the action stream would end the epic until the next start.
    catchError((reason: unknown) =>
      of([
        reason instanceof Unseen
          ? { ...request.success({ id: reason.id }, action), isLate: true }
          : request.fail(failure(toApiError(reason), action), action),
      ]),
    ),
  );
  return loading
    ? concat(of([loading(true)]), answers$.pipe(map((answer) => [...answer, loading(false)])))
    : answers$;
};

/** For whoever waits: neither reducers nor others follow it. */
const toLate = <R extends RequestCreator>(results: readonly StoreAction[], { success, fail }: R) =>
  results.filter(isActionOf([success, fail])).map((outcome) => ({ ...outcome, isLate: true }));

const idOf = (record: unknown) => (record as { id?: EntityId | null } | null | undefined)?.id;

const isEmptyRecord = (response: object) => !Array.isArray(response) && Object.keys(response).length === 0;

/** A successful status alone makes no record: an empty answer is a failure. */
export const readable = <Response>(mayBeEmpty = false) =>
  tap<Response>((response) => {
    const isNothing = !response || (typeof response === 'object' && !mayBeEmpty && isEmptyRecord(response));
    if (isNothing) throw new UnreadableAnswer();
  });

export const OTHER_RECORD = 'The answer is another record than the one asked for.';

/** Fails when the answer is not, or does not hold, the record of this id. */
export const bringsRecord = <Response>(
  id: EntityId,
  recordOf: (response: Response) => unknown = (response) => response,
) =>
  tap<Response>((response) => {
    const record = response && recordOf(response);
    if (idOf(record) !== id) throw new ApiError(new Error(OTHER_RECORD));
  });

/** A change was carried out, but what has become of its record could not be read. */
class Unseen extends Error {
  constructor(readonly id: EntityId) {
    super();
  }
}

/**
 * For a change of this record. The service has carried it out, whatever it answers: a member who is told otherwise does
 * it again. So an answer without the record has it read anew. If that fails too, whoever waits hears of a success, and no
 * reducer does. Only a text is no answer of the service.
 */
export const changesRecord =
  <Response>(
    id: EntityId,
    readAnew: () => Observable<Response> = () => EMPTY,
    isMeant = (response: Response) => idOf(response) === id,
  ): MonoTypeOperatorFunction<Response> =>
  (answer$) =>
    answer$.pipe(
      catchError((error) => {
        if (error instanceof UnreadableAnswer) return of(undefined as Response);
        throw error;
      }),
      switchMap((response) => {
        if (response && typeof response !== 'object') throw new UnreadableAnswer();
        if (response && isMeant(response)) return of(response);
        return defer(readAnew).pipe(
          filter(isMeant),
          throwIfEmpty(),
          catchError(() => {
            if (!response || isEmptyRecord(response)) throw new Unseen(id);
            // Whatever it tells is still true, of the record that was changed.
            return of(Array.isArray(response) ? response : { ...response, id: idOf(response) ?? id });
          }),
        );
      }),
    );

/** The same for several records, whose answer is a list of them. */
export const changesRecords = <Item>(
  ids: readonly EntityId[],
  readAnew: (id: EntityId) => Observable<Item>,
): MonoTypeOperatorFunction<Item[]> => {
  const readEachAnew = () =>
    from(ids).pipe(
      mergeMap((id) => defer(() => readAnew(id)).pipe(catchError(() => EMPTY))),
      toArray(),
    );
  return changesRecord(ids.join(), readEachAnew, Array.isArray);
};

/** Tells which of two reads began first. */
const turns = new WeakMap<StoreAction, number>();
let lastTurn = 0;

/** Whether a read of the same record that began later has its answer by now. */
const whetherOvertaken = <R extends RequestCreator>(
  action$: Action$,
  request: R,
  action: StartOf<R>,
  recordOf: (action: StartOf<R>) => EntityId,
) => {
  const turn = ++lastTurn;
  turns.set(action, turn);
  return action$.pipe(
    isAnswer(request.success),
    filter(({ meta }) => (turns.get(meta) ?? 0) > turn && recordOf(meta) === recordOf(action)),
    map(() => true),
    startWith(false),
  );
};

/**
 * Answers a start action with its success or failure:
 * `mergeMap(read(action$, fetchItem, ({ payload }) => api.getById(payload)))`. An older answer undoes no change. A read
 * whose records are dropped is aborted and ends without any action.
 */
export const read: Reading =
  <R extends RequestCreator, Response>(
    action$: Action$,
    request: R,
    call: Call<R, Response>,
    options: AnyOptions<R, Response> = {},
  ) =>
  (action: StartOf<R>) => {
    const { changed = whenSliceWritten(action$, request), loading, mayBeEmpty, recordOf, until } = options;
    const ask: typeof call = (start) => askAgainWhen(whenFor(changed, start), () => call(start));
    const isOvertaken$ = recordOf ? whetherOvertaken(action$, request, action, recordOf) : of(false);
    return answers(request, (start) => ask(start).pipe(readable(mayBeEmpty)), action, options).pipe(
      withLatestFrom(isOvertaken$),
      takeUntil(whenFor(until, action)),
      mergeMap(([results, isOvertaken]) =>
        isOvertaken
          ? [...toLate(results, request), ...results.filter(({ type }) => type === loading?.type)]
          : results,
      ),
    );
  };

/**
 * The same for a write, which is never aborted. When its records are dropped meanwhile, whoever waits still
 * hears how it ended, but no reducer does and nothing else follows.
 */
export const write: Answering =
  <R extends RequestCreator, Response>(
    request: R,
    call: Call<R, Response>,
    options: AnyOptions<R, Response> = {},
  ) =>
  (action: StartOf<R>) => {
    let isLate = false;
    // From now on, not from the sending: a write may have to wait for its turn.
    const watching = whenFor(options.until, action)
      .pipe(take(1))
      .subscribe(() => {
        isLate = true;
      });
    // What changes nothing but the outcome may be answered with nothing; a record that is to be stored may not.
    const send: typeof call = options.results
      ? call
      : (start) => call(start).pipe(readable(options.mayBeEmpty));
    return answers(request, send, action, options).pipe(
      mergeMap((results) => (isLate ? toLate(results, request) : results)),
      finalize(() => watching.unsubscribe()),
    );
  };

/**
 * Tells that work runs and, however it ends, also when it is cut short, that it does so no longer. Only `until`,
 * which resets the slice anyway, ends it without a word.
 */
export const whileLoading = (
  tell: (isLoading: boolean) => StoreAction,
  work$: Observable<StoreAction>,
  { cutShort$, until }: { cutShort$: Observable<unknown>; until: Observable<unknown> },
) => concat(of(tell(true)), work$.pipe(takeUntil(cutShort$)), of(tell(false))).pipe(takeUntil(until));

interface AnsweringEach {
  <R extends RequestCreator, Response>(
    action$: Action$,
    request: R,
    call: Call<R, Response>,
    options: ResultOptions<R, Response>,
  ): Observable<StoreAction>;
  <R extends RequestCreator>(
    action$: Action$,
    request: R,
    call: Call<R, AnswerOf<R>>,
    options?: RequestOptions<R>,
  ): Observable<StoreAction>;
}

/** The epic of a read whose requests run side by side. */
export const readEach: AnsweringEach = <R extends RequestCreator, Response>(
  action$: Action$,
  request: R,
  call: Call<R, Response>,
  options?: AnyOptions<R, Response>,
) => action$.pipe(isOfType(request), mergeMap(read<R, Response>(action$, request, call, options as never)));

/** The epic of a write whose requests run side by side. */
export const writeEach: AnsweringEach = <R extends RequestCreator, Response>(
  action$: Action$,
  request: R,
  call: Call<R, Response>,
  options?: AnyOptions<R, Response>,
) => action$.pipe(isOfType(request), mergeMap(write<R, Response>(request, call, options as never)));

/** A write that the slice itself keeps a record of: it is forgotten without a word as soon as the slice drops that. */
export const awaitedWrite = <R extends RequestCreator, Response>(
  request: R,
  whenForgotten: (action: StartOf<R>) => Observable<unknown>,
  call: Call<R, Response>,
  results?: ResultOptions<R, Response>['results'],
) => {
  // Only the call is cut off: its success ends the waiting, and more may follow from it.
  const ask: typeof call = (action) => defer(() => call(action)).pipe(takeUntil(whenForgotten(action)));
  return write<R, Response>(request, ask, { results } as never);
};

/** The epic of such a write, which goes out only when the reducer has taken its start. */
export const writeAwaited = <R extends RequestCreator, Response, S>(
  action$: Action$,
  request: R,
  state$: Observable<S>,
  isAwaited: (state: S, action: StartOf<R>) => boolean,
  call: Call<R, Response>,
  results?: ResultOptions<R, Response>['results'],
) =>
  action$.pipe(
    isOfType(request),
    mergeMap(awaitedWrite(request, whenNotAwaited(state$, isAwaited), call, results)),
  );

type FieldEdit = { entityId: EntityId; fieldId: string; value: unknown };

interface FieldApi<Response> {
  updateCustomProperty: (entityId: EntityId, fieldId: string, value: unknown) => Observable<Response>;
}

/** The epic that saves custom fields. The latest edit of a field wins, and waits for a pause, since it is typed. */
export const writeFields = <Answer, Response = Answer>(
  action$: Action$,
  request: RequestCreator<Answer, FieldEdit>,
  api: FieldApi<Response>,
  readAnew: (id: EntityId) => Observable<Response>,
  options?: AnyOptions<RequestCreator<Answer, FieldEdit>, Response>,
): Observable<StoreAction> => {
  const save = write(
    request,
    ({ payload: { entityId, fieldId, value } }) =>
      api
        .updateCustomProperty(entityId, fieldId, value)
        .pipe(changesRecord(entityId, () => readAnew(entityId))),
    options as never,
  );
  return action$.pipe(
    isOfType(request),
    switchMapByKey(
      ({ payload: { entityId, fieldId } }) => JSON.stringify([entityId, fieldId]),
      (action) => timerOp(FIELD_PAUSE_MS, save(action)),
    ),
  );
};

type ListActions<R extends RequestCreator> = Pick<EntityActions, 'stateLoading' | 'stateLoaded'> & {
  fetchItems: R;
};

interface ReadingList {
  <R extends RequestCreator, Response>(
    action$: Action$,
    state$: Observable<{ loading?: boolean; loaded?: boolean }>,
    actions: ListActions<R>,
    call: Call<R, Response>,
    options: ResultOptions<R, Response>,
  ): Observable<StoreAction>;
  <R extends RequestCreator>(
    action$: Action$,
    state$: Observable<{ loading?: boolean; loaded?: boolean }>,
    actions: ListActions<R>,
    call: Call<R, AnswerOf<R>>,
    options?: RequestOptions<R>,
  ): Observable<StoreAction>;
}

/** What is no list cannot take the place of one. */
export const toList = <Item>(response: readonly Item[] | unknown): Item[] => {
  if (!Array.isArray(response)) throw new UnreadableAnswer();
  return response;
};

/**
 * The epic of a list that is read once and kept until its records are dropped: answers `fetchItems` and keeps
 * `loading` and `loaded`. While it loads or is there, further wishes are dropped without an answer.
 */
export const readList: ReadingList = <R extends RequestCreator, Response>(
  action$: Action$,
  state$: Observable<{ loading?: boolean; loaded?: boolean }>,
  { fetchItems, stateLoaded, stateLoading }: ListActions<R>,
  call: Call<R, Response>,
  { results, ...options }: AnyOptions<R, Response> = {},
) =>
  action$.pipe(
    isOfType(fetchItems),
    withLatestFrom(state$),
    filter(([, { loading, loaded }]) => !loading && !loaded),
    map(([action]) => action),
    // A wish passes while one runs only when `stateLoading(false)` has given that one up.
    switchMap(
      read<R, Response>(action$, fetchItems, call, {
        ...options,
        loading: stateLoading,
        results: (response, succeed, action) => [
          ...(results?.(response, succeed, action) ?? [succeed(toList(response) as AnswerOf<R>)]),
          stateLoaded(true),
        ],
      }),
    ),
  );
