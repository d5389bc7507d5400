import { applyMiddleware, createStore } from 'redux';
import { map, mergeMap, Subject, withLatestFrom } from 'rxjs';
import { createActionFactory, type StoreAction } from './actions';
import { combineEpics, createEpicMiddleware, type Epic } from './epicMiddleware';
import { isOfType } from './operators';
import { createReducer } from './reducers';

const add = createActionFactory('@count/add')<number>();
const told = createActionFactory('@count/told')<number>();

const setUp = (epics: Record<string, Epic<number>>) => {
  const logger = { error: jest.fn() };
  const { middleware, run } = createEpicMiddleware<number>({ logger } as never);
  const seen: StoreAction[] = [];
  const reducer = createReducer(0).handleAction(add, (count, { payload }) => count + payload);
  const store = createStore((state: number | undefined, action) => {
    seen.push(action as StoreAction);
    return reducer(state, action);
  }, applyMiddleware(middleware));
  seen.length = 0;
  const stop = run(combineEpics({ count: epics }));
  return { store, stop, seen, logger };
};

it('shows each action with the state as of that action, and dispatches answers in turn', () => {
  const { store, seen } = setUp({
    addTwice: (action$) =>
      action$.pipe(
        isOfType(add),
        mergeMap(({ payload }) => (payload === 1 ? [add(10), add(100)] : [])),
      ),
    tell: (action$, state$) =>
      action$.pipe(
        isOfType(add),
        withLatestFrom(state$),
        map(([, count]) => told(count)),
      ),
  });
  store.dispatch(add(1));
  expect(seen).toEqual([add(1), add(10), add(100), told(1), told(11), told(111)]);
});

it('lets one failing epic end no other, and starts it anew', () => {
  const { store, seen, logger } = setUp({
    fragile: (action$) =>
      action$.pipe(
        isOfType(add),
        map(({ payload }) => {
          if (payload === 0) throw new Error('zero');
          return told(payload);
        }),
      ),
    neverStarts: () => {
      throw new Error('no service');
    },
    sturdy: (action$) =>
      action$.pipe(
        isOfType(add),
        map(() => told(-1)),
      ),
  });
  for (const payload of [1, 0, 0, 2]) store.dispatch(add(payload));
  const answers = seen.filter(({ type }) => type === '@count/told').map(({ payload }) => payload);
  expect(answers).toEqual([1, -1, -1, -1, -1, 2]);
  expect(logger.error).toHaveBeenCalledTimes(4);
});

it('ends the epics with their work when it is stopped', () => {
  const answer$ = new Subject<number>();
  const { store, stop, seen } = setUp({
    ask: (action$) =>
      action$.pipe(
        isOfType(add),
        mergeMap(() => answer$.pipe(map(told))),
      ),
  });
  store.dispatch(add(1));
  stop();
  answer$.next(7);
  store.dispatch(add(1));
  expect(seen).toEqual([add(1), add(1)]);
  expect(answer$.observed).toBe(false);
});
