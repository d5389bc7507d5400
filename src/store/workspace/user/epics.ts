import {
  EMPTY,
  exhaustMap,
  filter,
  map,
  mergeMap,
  NEVER,
  type Observable,
  startWith,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { UserApiService, UserLoginApiService } from '@/api/userServices';
import type { Member } from '@/shared/records/member';
import type { UserSettings } from '@/shared/records/user';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, whileLoading, write, writeEach } from '@/store/core/requests';
import { membersActions } from '../members/actions';
import type { MembersState } from '../members/reducer';
import { userActions } from './actions';
import type { UserState } from './reducer';

const {
  load,
  login,
  refresh,
  refreshCancel,
  stateLoaded,
  stateLoading,
  tfaVerify,
  updateSettings,
  updateStatus,
} = userActions;

const isGone = (state: MembersState, userId: string) => {
  const error = state.itemErrors?.[userId];
  return !!error && isDeniedApiError(error);
};

export const userEpics = {
  login: (action$: Action$, loginApi: Pick<UserLoginApiService, 'login'>) =>
    writeEach(action$, login, ({ payload }) => loginApi.login(payload), {
      // While the second factor is due there is no member to load yet.
      results: (answer, succeed) => [succeed(answer), answer.tfaComplete === false ? undefined : load()],
    }),

  tfaVerify: (action$: Action$, loginApi: Pick<UserLoginApiService, 'verifyTfa'>) =>
    writeEach(action$, tfaVerify, ({ payload }) => loginApi.verifyTfa(payload), {
      results: (answer, succeed) => {
        // A refused code is answered like an accepted one, but for this flag.
        if (answer?.login === false) throw new ApiError(new Error('The code was refused.'));
        return [succeed(), load()];
      },
    }),

  load: (action$: Action$, _state$: Observable<UserState>, userApi: Pick<UserApiService, 'getMe'>) => {
    const loadUser = read(action$, load, () => userApi.getMe(), {
      results: (user, succeed) => [succeed(user), stateLoaded(true)],
    });
    return action$.pipe(
      isOfType(load),
      mergeMap((action) =>
        whileLoading(stateLoading, loadUser(action), {
          cutShort$: action$.pipe(isOfType(refreshCancel)),
          until: NEVER,
        }),
      ),
    );
  },

  /** One at a time and never beside a load, which brings the same record. */
  refresh: (action$: Action$, userApi: Pick<UserApiService, 'getMe'>) => {
    const isLoading$ = action$.pipe(
      isOfType(stateLoading),
      map(({ payload }) => payload),
      startWith(false),
    );
    return action$.pipe(
      isOfType(refresh),
      withLatestFrom(isLoading$),
      filter(([, isLoading]) => !isLoading),
      map(([action]) => action),
      exhaustMap(
        read(action$, refresh, () => userApi.getMe(), {
          until: action$.pipe(isOfType([load, refreshCancel])),
        }),
      ),
    );
  },

  updateSettings: (action$: Action$, userApi: Pick<UserApiService, 'updateSettings'>) =>
    writeEach(
      action$,
      updateSettings,
      ({ payload }) =>
        userApi.updateSettings(payload).pipe(changesRecord<UserSettings>('me', undefined, isPlainRecord)),
      { mayBeEmpty: true },
    ),

  updateStatus: (
    action$: Action$,
    state$: Observable<UserState>,
    members$: Observable<MembersState>,
    memberById: (userId: string) => Observable<Member | undefined>,
    userApi: Pick<UserApiService, 'updateStatus'>,
  ) =>
    action$.pipe(
      isOfType(updateStatus),
      withLatestFrom(state$, members$),
      mergeMap(([action, { user }, members]) => {
        if (!user || isGone(members, user.id)) return EMPTY;
        const hasMovedOn$ = members$.pipe(
          filter(
            (current) =>
              current.organizationId !== members.organizationId ||
              (current.revision ?? 0) !== (members.revision ?? 0) ||
              isGone(current, user.id),
          ),
        );
        const send = write(
          updateStatus,
          ({ payload }) => userApi.updateStatus(payload).pipe(withLatestFrom(memberById(user.id))),
          {
            results: ([changes, member], succeed) => [
              succeed(changes),
              member &&
                membersActions.updateOne({
                  id: user.id,
                  changes: { member: { ...member, user: { ...user, ...changes } } },
                }),
            ],
          },
        );
        return send(action).pipe(takeUntil(hasMovedOn$));
      }),
    ),
};
