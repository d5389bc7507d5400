/*
 * Checks the stream operators for order, timing and completion. The tests of `apiRace` push
 * actions through a Subject by hand, while the others draw streams as marbles and run them on a
 * virtual clock, so that waits of seconds cost no real time. In those drawings a character takes 1
 * ms, a duration such as "10s" passes that long, and "|" is the end.
 */
import { EMPTY, NEVER, of, Subject } from 'rxjs';
import { TestScheduler } from 'rxjs/testing';
import { createActionFactory, createApiActionNames, type StoreAction } from './actions';
import {
  apiActionsPoll,
  apiRace,
  concatMapByKey,
  inTurnByKey,
  restartOnRevision,
  switchMapByKey,
  switchTimer,
  untilSpaceSwitch,
} from './operators';

const names = createApiActionNames('@messages/fetchItems');
const fetchItems = createActionFactory(names.init)<string>();
/**
 * The second argument is the start action, kept as `meta`; answers are matched to it by identity,
 * not by content.
 */
const fetchItemsSuccess = createActionFactory(names.success)<string, StoreAction>();
const fetchItemsFail = createActionFactory(names.fail)<string, StoreAction>();

const inVirtualTime = (run: Parameters<TestScheduler['run']>[0]) => {
  new TestScheduler((actual, expected) => expect(actual).toEqual(expected)).run(run);
};

describe('apiRace', () => {
  const start = fetchItems('c1');
  // Values and the end go into one list, so a test sees their order as well.
  const race = (onSuccess?: () => typeof EMPTY) => {
    const action$ = new Subject<StoreAction>();
    const dispatch = jest.fn();
    const got: unknown[] = [];
    const racing = apiRace({ dispatch }, action$, start, fetchItemsSuccess, fetchItemsFail, {
      onSuccess,
    }).subscribe({ next: (answer) => got.push(answer), complete: () => got.push('end') });
    return { action$, dispatch, got, racing };
  };

  it('takes the first answer to this very action', () => {
    const { action$, dispatch, got } = race();
    expect(dispatch).toHaveBeenCalledWith(start);
    // Equal contents, but another object as its start action: this must not count as the answer.
    action$.next(fetchItemsSuccess('of an equal request', fetchItems('c1')));
    const answer = fetchItemsSuccess('own', start);
    action$.next(answer);
    action$.next(fetchItemsFail('late', start));
    expect(got).toEqual([answer, 'end']);
  });

  // A Subject repeats nothing to those who come later, so this passes only if `apiRace` listens
  // before it dispatches.
  it('hears an answer that comes during the dispatch', () => {
    const action$ = new Subject<StoreAction>();
    const answer = fetchItemsSuccess('at once', start);
    const next = jest.fn();
    apiRace(
      { dispatch: () => action$.next(answer) },
      action$,
      start,
      fetchItemsSuccess,
      fetchItemsFail,
    ).subscribe(next);
    expect(next).toHaveBeenCalledWith(answer);
  });

  // The handler's stream decides whether the answer is passed on: an empty one ends the race with
  // nothing given.
  it('gives no answer when its handler ends without a value', () => {
    const { action$, got } = race(() => EMPTY);
    action$.next(fetchItemsSuccess('own', start));
    expect(got).toEqual(['end']);
  });
});

describe('apiActionsPoll', () => {
  const a = fetchItems('c1');
  const values = { a, s: fetchItemsSuccess('ok', a), f: fetchItemsFail('no', a) };

  // The letter itself takes 1 ms, hence the odd numbers: the first "a" comes at 10,000 ms, the
  // answer at 10,800, and the next "a" at 20,800, which is 10,001 + 10,799. An undefined last
  // column leaves `stopOnFail` at its default, true.
  it.each([
    ['goes on an interval after each answer', '10.8s s', '10s a 10799ms a', undefined],
    ['ends at a failure', '12s f', '10s a 1999ms |', undefined],
    ['goes on after a failure when told so', '12s f', '10s a 11999ms a', false],
  ])('%s', (_what, answers, expected, stopOnFail) =>
    inVirtualTime(({ hot, expectObservable }) => {
      const poll = apiActionsPoll(hot(answers, values), a, fetchItemsSuccess, fetchItemsFail, NEVER, 10_000, {
        stopOnFail,
      });
      expectObservable(poll, '^ 30s !').toBe(expected, values);
    }),
  );

  it('drops a cycle that was not sent yet when it is stopped', () =>
    inVirtualTime(({ hot, expectObservable }) => {
      // The answer at 10.8 s sets the next cycle for 20.8 s; the stop at 15 s comes first and ends
      // the stream without it.
      const poll = apiActionsPoll(
        hot('10.8s s', values),
        a,
        fetchItemsSuccess,
        fetchItemsFail,
        hot('15s x'),
        10_000,
      );
      expectObservable(poll).toBe('10s a 4999ms |', values);
    }));
});

describe('work by key', () => {
  // Each value takes 5 ms: "a1" and "a2" are of key "a", "b1" is of key "b".
  const values = { p: 'a1', q: 'a2', r: 'b1', s: 'a3' };

  // "q" arrives at 1 ms. Queued, it waits for "p" to end at 5 and gives its value at 10; switched,
  // it replaces "p" and gives it at 6. "r" has its own key and comes at 7 either way. "s" arrives
  // at 14, when the lane of "a" has already closed, and must open a new one.
  it.each([
    ['queues each key', concatMapByKey, 'pqr-----------s', '-----p-r--q--------s'],
    ['lets the latest of each key win', switchMapByKey, 'pqr-----------s', '------qr-----------s'],
  ])('%s, keys side by side', (_what, byKey, source, expected) =>
    inVirtualTime(({ hot, cold, expectObservable }) => {
      const works: Record<string, string> = { a1: 'p', a2: 'q', b1: 'r', a3: 's' };
      const output = hot(source, values).pipe(
        byKey(
          (value: string) => value[0],
          (value) => cold(`-----(${works[value]}|)`, values),
        ),
      );
      expectObservable(output).toBe(expected, values);
    }),
  );
});

it('switchTimer runs only the latest work, after the wait', () =>
  inVirtualTime(({ hot, expectObservable }) => {
    // "b" comes at 100 ms, before the 300 ms of "a" are over, so only "b" runs, at 400.
    const output = hot('a 99ms b').pipe(switchTimer((value) => of(value)));
    expectObservable(output).toBe('400ms b');
  }));

it('saves in turn for each key, and lets the next one go when one hangs', () =>
  inVirtualTime(({ cold, hot, expectObservable }) => {
    const answers: Record<string, string> = { a: '5ms A|', b: 'B|', x: 'X|', c: '-', d: 'D|' };
    // A wish without a record has the key undefined, so "a" and "b" share one queue while "x" has
    // its own.
    const save = (wishes: string, records: Record<string, string> = {}) =>
      hot(wishes).pipe(
        inTurnByKey(
          (wish) => records[wish],
          (wish) => cold(answers[wish]),
        ),
      );
    // "A" comes at 5 ms but its work ends at 6, and only then does "b" start.
    expectObservable(save('abx', { x: 'another' }), '^ 1s !').toBe('--X--AB');
    // "c" never ends. "d" arrives at 1 ms, waits the longest turn of 10 s and runs at 10,001.
    expectObservable(save('cd'), '^ 11s !').toBe('- 10s D');
  }));

it('restartOnRevision drops the work of an older revision', () =>
  inVirtualTime(({ hot, cold, expectObservable }) => {
    // The repeated 0 at 2 ms restarts nothing; the 1 at 4 ms does, and its "a" follows 3 ms later,
    // at 7.
    const output = restartOnRevision(cold('---a'), hot('0-0-1'));
    expectObservable(output).toBe('---a---a');
  }));

it('untilSpaceSwitch ends at the next switch only', () =>
  inVirtualTime(({ hot, expectObservable }) => {
    const switches = { x: { type: '@spaces/setCurrentItemId' }, y: { type: '@spaces/removeAll' } };
    const output = hot('--a-b').pipe(untilSpaceSwitch(hot('x--y', switches as never)));
    // Subscribes at 1 ms, after the switch "x" at 0, which therefore ends nothing. "y" at 3 does,
    // before "b" at 4.
    expectObservable(output, '-^').toBe('--a|');
  }));
