import {
  concatMap,
  defer,
  distinctUntilChanged,
  filter,
  finalize,
  groupBy,
  type MonoTypeOperatorFunction,
  map,
  merge,
  mergeMap,
  Observable,
  type ObservableInput,
  type OperatorFunction,
  of,
  ReplaySubject,
  race,
  Subject,
  startWith,
  switchMap,
  take,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { timerOp } from '@/shared/utils/timerOp';
import { type ActionCreator, type ActionOf, type EntityId, isActionOf, type StoreAction } from './actions';
import { spaceEntityActions } from './contextActions';

/** Every action that the store has handled. Other hosts hand in a plain stream; what this one also tells is for free. */
export type Action$ = Observable<StoreAction> & {
  /** Those of one type only: an action costs nothing to whoever it does not concern. */
  ofType?: (type: string) => Observable<StoreAction>;
  /** The organization that is current as of the last action. */
  organizationId?: () => EntityId | undefined;
};

export const isOfType =
  <C extends ActionCreator>(creators: C | readonly C[]): OperatorFunction<StoreAction, ActionOf<C>> =>
  (source) => {
    const { ofType } = source as Action$;
    if (!ofType) return source.pipe(filter(isActionOf(creators)));
    const types = new Set([creators].flat().map((creator) => (creator as ActionCreator).type));
    return merge(...[...types].map(ofType)) as Observable<ActionOf<C>>;
  };

/** As `isOfType`, for answers that say nothing without the request: those that name none are left out. */
export const isAnswer =
  <C extends ActionCreator>(creators: C | readonly C[]): OperatorFunction<StoreAction, ActionOf<C>> =>
  (source) =>
    source.pipe(
      isOfType(creators),
      filter(({ meta }: StoreAction) => meta !== undefined),
    ) as Observable<ActionOf<C>>;

export interface ApiActionsRace<S extends StoreAction, F extends StoreAction> {
  initAction: StoreAction;
  success$: Observable<S>;
  fail$: Observable<F>;
}

/** The answers to this very start action: another one with equal contents has answers of its own. */
export const apiActionsRace = <S extends ActionCreator, F extends ActionCreator>(
  action$: Action$,
  initAction: StoreAction,
  success: S,
  fail: F,
): ApiActionsRace<ActionOf<S>, ActionOf<F>> => {
  const answers = <C extends ActionCreator>(creator: C) =>
    action$.pipe(
      isOfType(creator),
      filter((answer: StoreAction) => answer.meta === initAction),
    ) as Observable<ActionOf<C>>;
  return { initAction, success$: answers(success), fail$: answers(fail) };
};

interface ApiRaceHandlers<S extends StoreAction, F extends StoreAction> {
  // biome-ignore lint/suspicious/noConfusingVoidType: a handler may simply return nothing
  onSuccess?: (answer$: Observable<S>) => Observable<unknown> | undefined | void;
  // biome-ignore lint/suspicious/noConfusingVoidType: a handler may simply return nothing
  onFail?: (answer$: Observable<F>) => Observable<unknown> | undefined | void;
}

/** Sends a request and gives its first answer. Leaving the stream stops the listening, not the request. */
export const apiRace = <S extends ActionCreator, F extends ActionCreator>(
  store: { dispatch: (action: StoreAction) => unknown },
  action$: Action$,
  initAction: StoreAction,
  success: S,
  fail: F,
  handlers?: ApiRaceHandlers<ActionOf<S>, ActionOf<F>>,
): Observable<ActionOf<S> | ActionOf<F>> =>
  new Observable((subscriber) => {
    const { success$, fail$ } = apiActionsRace(action$, initAction, success, fail);
    const handle = (answer: ActionOf<S> | ActionOf<F>) => {
      const work = isActionOf(success, answer)
        ? handlers?.onSuccess?.(of(answer as ActionOf<S>))
        : handlers?.onFail?.(of(answer as ActionOf<F>));
      return work ? work.pipe(map(() => answer)) : of(answer);
    };
    // Listens first, so that an answer that comes during the dispatch is not lost.
    const listening = merge(success$, fail$).pipe(take(1), mergeMap(handle)).subscribe(subscriber);
    store.dispatch(initAction);
    return listening;
  });

/**
 * Start actions to dispatch, the same object each time: the first after one interval, each later one an
 * interval after the previous answer.
 */
export const apiActionsPoll = (
  action$: Action$,
  initAction: StoreAction,
  success: ActionCreator,
  fail: ActionCreator,
  stop$: Observable<unknown>,
  interval: number,
  { stopOnFail = true }: { stopOnFail?: boolean } = {},
): Observable<StoreAction> => {
  const { success$, fail$ } = apiActionsRace(action$, initAction, success, fail);
  const nextCycle$: Observable<unknown> = stopOnFail ? success$ : merge(success$, fail$);
  return nextCycle$.pipe(
    startWith(undefined),
    switchMap(() => timer(interval)),
    map(() => initAction),
    takeUntil(stopOnFail ? merge(stop$, fail$) : stop$),
  );
};

type Work<T, R> = (value: T) => ObservableInput<R>;
type FlatMap = <T, R>(work: (value: T) => ObservableInput<R>) => OperatorFunction<T, R>;

/** One lane for each key, side by side; a lane closes when none of its values runs or waits any more. */
const mapByKey =
  (flatMap: FlatMap) =>
  <T, K, R>(keyOf: (value: T) => K, work: Work<T, R>): OperatorFunction<T, R> =>
  (source) =>
    defer(() => {
      const unfinished = new Map<K, number>();
      const idle = new Subject<K>();
      const finish = (key: K) => {
        const left = (unfinished.get(key) ?? 1) - 1;
        if (left > 0) unfinished.set(key, left);
        else {
          unfinished.delete(key);
          idle.next(key);
        }
      };
      return source.pipe(
        map((value) => ({ value, key: keyOf(value) })),
        tap(({ key }) => unfinished.set(key, (unfinished.get(key) ?? 0) + 1)),
        groupBy(({ key }) => key, { duration: ({ key }) => idle.pipe(filter((idleKey) => idleKey === key)) }),
        mergeMap((lane) =>
          lane.pipe(flatMap(({ value, key }) => defer(() => work(value)).pipe(finalize(() => finish(key))))),
        ),
      );
    });

/** In turn for each key, keys side by side. */
export const concatMapByKey = mapByKey((work) => concatMap(work));

const LONGEST_TURN_MS = 10_000;

/**
 * For saving the same thing again and again: each key's work starts when the earlier one has ended, so that the
 * service ends with the last wish. One that hangs holds the next back for a while only, and goes on.
 */
export const inTurnByKey =
  <T, K, R>(keyOf: (value: T) => K, work: Work<T, R>): OperatorFunction<T, R> =>
  (source) =>
    defer(() => {
      const turns = new Map<K, Observable<unknown>>();
      return source.pipe(
        mergeMap((value) => {
          const key = keyOf(value);
          const earlier$ = turns.get(key);
          const ended = new ReplaySubject<void>(1);
          turns.set(key, ended);
          const end = () => {
            ended.next();
            if (turns.get(key) === ended) turns.delete(key);
          };
          const start$ = earlier$ ? race(earlier$, timer(LONGEST_TURN_MS)).pipe(take(1)) : of(undefined);
          const work$ = work(value);
          return start$.pipe(
            mergeMap(() => work$),
            finalize(end),
          );
        }),
      );
    });

/** The latest wins for each key, keys side by side. */
export const switchMapByKey = mapByKey((work) => switchMap(work));

export const switchMapWithId = switchMapByKey;

/** Runs the epic anew, dropping its work in flight, at each new revision. */
export const restartOnRevision = <T>(output$: Observable<T>, revision$: Observable<unknown>): Observable<T> =>
  revision$.pipe(
    distinctUntilChanged(),
    switchMap(() => output$),
  );

export const untilSpaceSwitch = <T>(action$: Action$): MonoTypeOperatorFunction<T> =>
  takeUntil(action$.pipe(isOfType([spaceEntityActions.setCurrentItemId, spaceEntityActions.removeAll])));

type WithCurrentItem<K extends string> = { [Slice in K]?: { currentItemId?: EntityId } };

/** Repeats the id at every new root state: whoever needs changes only drops the repeats. */
export const currentSpaceId$ = (state$: Observable<WithCurrentItem<'spaces'>>) =>
  state$.pipe(map(({ spaces }) => spaces?.currentItemId));

export const currentOrganizationId$ = (state$: Observable<WithCurrentItem<'organizations'>>) =>
  state$.pipe(map(({ organizations }) => organizations?.currentItemId));

/** The latest value wins; its work starts after the wait. */
export const switchTimer = <T, R>(
  work: (value: T, position: number) => ObservableInput<R>,
  wait = 300,
): OperatorFunction<T, R> => {
  let count = 0;
  return switchMap((value) => {
    const position = count++;
    return timerOp(
      wait,
      defer(() => work(value, position)),
    );
  });
};

export const filterAsync = <T>(
  test: (value: T, position: number) => Observable<boolean>,
): MonoTypeOperatorFunction<T> => {
  let count = 0;
  return concatMap((value) =>
    test(value, count++).pipe(
      filter(Boolean),
      map(() => value),
    ),
  );
};

/** Calls the function at each subscription, before the source is subscribed. */
export const initialize =
  <T>(onSubscribe: () => void): MonoTypeOperatorFunction<T> =>
  (source) =>
    defer(() => {
      onSubscribe();
      return source;
    });

export const startWithTap = initialize;

export const tapWhen =
  <T>(call: (value: T) => void, test: (value: T, position: number) => boolean): MonoTypeOperatorFunction<T> =>
  (source) =>
    source.pipe(
      map((value, position) => {
        if (test(value, position)) call(value);
        return value;
      }),
    );

export const tapOnce = <T>(call: (value: T) => void, at = 0): MonoTypeOperatorFunction<T> =>
  tapWhen(call, (_value, position) => position === at);

export const distinctUntilChangedLodashEqual = <T>(): MonoTypeOperatorFunction<T> =>
  distinctUntilChanged<T>(isDeepEqual);

/** Tells the reader that values are present; checks nothing. */
export const assertMap =
  <T>(): OperatorFunction<T, NonNullable<T>> =>
  (source) =>
    source as Observable<NonNullable<T>>;

export const assertNonNullable = assertMap;
