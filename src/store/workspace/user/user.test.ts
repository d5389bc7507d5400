import { BehaviorSubject, merge, NEVER, type Observable, of, Subject, take, tap, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { LoginResponse } from '@/api/userServices';
import type { Member } from '@/shared/records/member';
import type { User } from '@/shared/records/user';
import type { StoreAction } from '@/store/core/actions';
import type { MembersState } from '../members/reducer';
import { userActions } from './actions';
import { userEpics } from './epics';
import { createUserReducer, initialUserState } from './reducer';
import { UserSelectors } from './selectors';

const mio: User = { id: 'u1', name: 'Mio' };
const error = new ApiError(new Error('no'));
const status = { statusEmoji: '', statusText: 'Lunch', statusExpireAt: null };

const listen = (connect: (action$: Subject<StoreAction>) => Observable<StoreAction>) => {
  const action$ = new Subject<StoreAction>();
  const types: string[] = [];
  connect(action$).subscribe(({ type, payload }) =>
    types.push(typeof payload === 'boolean' ? `${type} ${payload}` : type),
  );
  return { action$, types };
};

it.each<[string, LoginResponse, string[]]>([
  ['complete unless it says otherwise', {}, ['@user/login/success', '@user/load']],
  ['waits for the second factor', { tfaComplete: false }, ['@user/login/success']],
])('a sign-in is %s', (_what, answer, expected) => {
  const { action$, types } = listen((actions) => userEpics.login(actions, { login: () => of(answer) }));
  action$.next(userActions.login({ mail: 'mio@example.com', pass: 'x' }));
  expect(types).toEqual(expected);
});

it.each<[string, LoginResponse, string[]]>([
  ['accepted', {}, ['@user/tfaVerify/success', '@user/load']],
  ['refused in an answer that reads like a success', { login: false }, ['@user/tfaVerify/fail']],
])('a second factor can be %s', (_what, answer, expected) => {
  const { action$, types } = listen((actions) =>
    userEpics.tfaVerify(actions, { verifyTfa: () => of(answer) }),
  );
  action$.next(userActions.tfaVerify({ code: '123456' }));
  expect(types).toEqual(expected);
});

it('refreshes once at a time, never beside a load, and not at all when told to stop', () => {
  const answers: Subject<User>[] = [];
  const getMe = () => {
    answers.push(new Subject());
    return answers[answers.length - 1];
  };
  const { action$, types } = listen((actions) => userEpics.refresh(actions, { getMe }));
  const send = (...actions: StoreAction[]) => {
    for (const action of actions) action$.next(action);
  };
  const { refresh, refreshCancel, stateLoading } = userActions;
  send(stateLoading(true), refresh(), stateLoading(false), refresh(), refresh(), refreshCancel());
  answers[0].next(mio);
  expect(types).toEqual([]);
  send(refresh());
  answers[1].next(mio);
  expect(answers).toHaveLength(2);
  expect(types).toEqual(['@user/refresh/success']);
});

it('a new attempt ends a load that hangs', () => {
  const getMe = jest.fn(() => NEVER);
  const { action$ } = listen((actions) =>
    merge(userEpics.refresh(actions, { getMe }), userEpics.load(actions, NEVER, { getMe })).pipe(
      tap((action) => actions.next(action)),
    ),
  );
  const { load, refresh, refreshCancel } = userActions;
  for (const action of [load(), refresh()]) action$.next(action);
  expect(getMe).toHaveBeenCalledTimes(1);
  for (const action of [refreshCancel(), refresh()]) action$.next(action);
  expect(getMe).toHaveBeenCalledTimes(2);
});

it('tells around a load that it runs, also when it fails', () => {
  const { action$, types } = listen((actions) =>
    userEpics.load(actions, NEVER, { getMe: () => throwError(() => error) }),
  );
  action$.next(userActions.load());
  expect(types).toEqual(['@user/loading true', '@user/load/fail', '@user/loading false']);
});

it('a new status reaches the member directory, unless the organization has changed meanwhile', () => {
  const members$ = new BehaviorSubject({ organizationId: 'o1' } as MembersState);
  const answer$ = new Subject<Partial<User>>();
  const { action$, types } = listen((actions) =>
    userEpics.updateStatus(
      actions,
      of({ ...initialUserState, user: mio }),
      members$,
      () => of({ user: mio, organizationId: 'o1' } as Member),
      { updateStatus: () => answer$.pipe(take(1)) },
    ),
  );
  action$.next(userActions.updateStatus(status));
  answer$.next(status);
  expect(types.splice(0)).toEqual(['@user/updateStatus/success', '@members/updateOne']);
  action$.next(userActions.updateStatus(status));
  members$.next({ organizationId: 'o2' } as MembersState);
  answer$.next(status);
  expect(types).toEqual([]);
});

it.each([
  ['a refresh that fails keeps the member', userActions.refresh.fail(error), { user: mio, loaded: true }],
  ['a load starts from nobody', userActions.load(), { user: undefined, loaded: false }],
  [
    'changed settings are written over the record',
    userActions.updateSettings.success({ language: 'ja' }),
    { user: { ...mio, language: 'ja' } },
  ],
])('%s', (_what, action, expected) => {
  const state = { user: mio, loaded: true, loading: false };
  expect(createUserReducer(initialUserState)(state, action)).toMatchObject(expected);
});

it('has defaults for what the member never set', () => {
  const selectors = new UserSelectors(({ user }) => user);
  const root = { user: { user: { ...mio, language: '', numberFormat: '', dateFormat: '' } } } as never;
  expect(selectors.language(root)).toBe('');
  expect(selectors.numberFormat(root)).toBe('en-US');
  expect(selectors.selectUserDateTimeFormat(root)).toEqual({ dateFormat: 'MM/DD/YYYY', timeFormat: 12 });
  expect(selectors.startOfWeek(root)).toBe(0);
});
