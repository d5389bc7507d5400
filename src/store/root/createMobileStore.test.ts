/*
 * Runs the mobile store with its real epics and reducers against a container in which nothing but
 * `getMe` can answer. Most tests record the types that pass through the subject and compare them
 * with the expected order. One test builds a bare store instead, to pin down the order between
 * screens and epics.
 */
import { applyMiddleware, legacy_createStore as createStore } from 'redux';
import { ignoreElements, NEVER, of, Subject, tap } from 'rxjs';
import type { Injector } from '@/api/http/AbstractModelApiService';
import { UserApiService } from '@/api/userServices';
import type { User } from '@/shared/records/user';
import type { StoreAction } from '../core/actions';
import { createEpicMiddleware } from '../core/epicMiddleware';
import { membersActions } from '../workspace/members/actions';
import { spacesActions } from '../workspace/spaces/actions';
import { userActions } from '../workspace/user/actions';
import { userSelectors } from '../workspace/user/slice';
import { createMobileStore, createStoreActionsMiddleware } from './createMobileStore';

/**
 * Any property read from it is a function whose stream neither emits nor completes, so no other
 * service influences a test.
 */
const silent = new Proxy({}, { get: () => () => NEVER });

const setUp = (getMe: () => unknown, devTools = false) => {
  const ApiContainer = {
    get: (service: unknown) => (service === UserApiService ? { getMe } : silent),
  } as Injector;
  const logger = { error: jest.fn(), warn: jest.fn() };
  // A Subject replays nothing, so the recorder subscribes before the store is made and its epics
  // start.
  const action$ = new Subject<StoreAction>();
  const seen: string[] = [];
  action$.subscribe(({ type }) => seen.push(type));
  const mobile = createMobileStore({ ApiContainer, logger: logger as never, build: true }, devTools, [
    createStoreActionsMiddleware(action$),
  ]);
  return { ...mobile, logger, seen };
};

/**
 * Waits 20 ms of real time, enough for promises and short timers to finish before the state is
 * checked.
 */
const afterStorage = () => new Promise((resolve) => setTimeout(resolve, 20));

it('carries a request through epics and reducers, and shows each action once, in order', async () => {
  const { store, seen, logger } = setUp(() => of({ id: 'u1', name: 'Mio' }));
  store.dispatch(userActions.load());
  await afterStorage();
  expect(userSelectors.name(store.getState())).toBe('Mio');
  expect(seen).toEqual([
    '@user/load',
    '@user/loading',
    '@user/load/success',
    '@user/loaded',
    '@user/loading',
  ]);
  expect(logger.error).not.toHaveBeenCalled();
});

it('drops the answer that comes after the sign-in has ended', async () => {
  const answer = new Subject<User>();
  const { store, stopEpics } = setUp(() => answer);
  store.dispatch(userActions.load());
  stopEpics();
  answer.next({ id: 'u1' });
  // Without this wait the check could pass merely because it looked too early.
  await afterStorage();
  expect(userSelectors.isSignedIn(store.getState())).toBe(false);
});

it('brings no member after a refresh was called off, not even one who has arrived', async () => {
  // `of` emits at once on subscription, so the member may be there before the cancel is
  // dispatched.
  const { store, seen } = setUp(() => of({ id: 'u2' }));
  store.dispatch(userActions.refresh());
  store.dispatch(userActions.refreshCancel());
  await afterStorage();
  expect(seen).toEqual(['@user/refresh', '@user/refreshCancel']);
});

it('shows an answer to everyone before what a screen dispatches upon it, and to the epics last', () => {
  const seen: string[] = [];
  const action$ = new Subject<StoreAction>();
  const { middleware, run } = createEpicMiddleware<null>({} as never);
  const store = createStore(() => null, applyMiddleware(middleware, createStoreActionsMiddleware(action$)));
  // The epic only records; if it emitted what it receives, each action would be dispatched again
  // without end.
  run((epicAction$) =>
    epicAction$.pipe(
      tap(({ type }) => seen.push(`epic ${type}`)),
      ignoreElements(),
    ),
  );
  // Subscribed ahead of the recorder on purpose: sent on directly, "next" would reach the recorder
  // before "answer" does.
  action$.subscribe(({ type }) => {
    if (type === 'answer') store.dispatch({ type: 'next' });
  });
  action$.subscribe(({ type }) => seen.push(`screen ${type}`));
  store.dispatch({ type: 'answer' });
  expect(seen).toEqual(['screen answer', 'screen next', 'epic answer', 'epic next']);
});

it('shows an action before those that a listener of the store sends upon it', () => {
  const { store, seen } = setUp(() => NEVER);
  // The listener leaves first, or its own dispatches would call it again. It runs inside
  // `next(action)`, before the outer action has been shown, which is why the queue must hold back
  // the three that follow.
  const unsubscribe = store.subscribe(() => {
    unsubscribe();
    for (const isLoading of [true, false]) store.dispatch(membersActions.stateLoading(isLoading));
    store.dispatch(spacesActions.removeAll());
  });
  store.dispatch(userActions.refreshCancel());
  expect(seen).toEqual([
    '@user/refreshCancel',
    '@members/stateLoading',
    '@members/stateLoading',
    '@spaces/removeAll',
  ]);
});

it('tells developers of a request that nobody will answer, and of no other', () => {
  for (const channel of ['groupCollapsed', 'info'] as const) jest.spyOn(console, channel).mockReturnValue();
  const { store, logger } = setUp(() => NEVER, true);
  // `getMe` never answers here, yet no warning is due: what counts is that an epic listens, not
  // that an answer comes.
  store.dispatch(userActions.load());
  expect(logger.warn).not.toHaveBeenCalled();
  store.dispatch(userActions.updateStatus({} as never));
  expect(logger.warn).toHaveBeenCalledWith(expect.stringContaining('@user/updateStatus'));
  jest.restoreAllMocks();
});
