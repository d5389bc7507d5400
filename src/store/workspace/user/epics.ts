import {
  catchError,
  concat,
  EMPTY,
  exhaustMap,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  startWith,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { UserApiService, UserLoginApiService } from '@/api/userServices';
import type { Member } from '@/shared/records/member';
import { type Action$, isOfType } from '@/store/core/operators';
import { isDeniedApiError } from '@/store/core/spacelessReads';
import { membersActions } from '../members/actions';
import type { MembersState } from '../members/reducer';
import { userActions } from './actions';
import type { UserState } from './reducer';

const {
  load,
  loadFail,
  loadSuccess,
  login,
  loginFail,
  loginSuccess,
  refresh,
  refreshCancel,
  refreshFail,
  refreshSuccess,
  stateLoaded,
  stateLoading,
  tfaVerify,
  tfaVerifyFail,
  tfaVerifySuccess,
  updateSettings,
  updateSettingsFail,
  updateSettingsSuccess,
  updateStatus,
  updateStatusFail,
  updateStatusSuccess,
} = userActions;

const isGone = (state: MembersState, userId: string) => {
  const error = state.itemErrors?.[userId];
  return !!error && isDeniedApiError(error);
};

export const userEpics = {
  login: (action$: Action$, loginApi: Pick<UserLoginApiService, 'login'>) =>
    action$.pipe(
      isOfType(login),
      mergeMap((action) =>
        loginApi.login(action.payload).pipe(
          mergeMap((answer) => [
            loginSuccess(answer, action),
            // While the second factor is due there is no member to load yet.
            ...(answer.tfaComplete === false ? [] : [load()]),
          ]),
          catchError((error: ApiError) => of(loginFail(error, action))),
        ),
      ),
    ),

  tfaVerify: (action$: Action$, loginApi: Pick<UserLoginApiService, 'verifyTfa'>) =>
    action$.pipe(
      isOfType(tfaVerify),
      mergeMap((action) =>
        loginApi.verifyTfa(action.payload).pipe(
          mergeMap((answer) =>
            // A refused code is answered like an accepted one, but for this flag.
            answer?.login === false
              ? [tfaVerifyFail(new ApiError(new Error('The code was refused.')), action)]
              : [tfaVerifySuccess(undefined, action), load()],
          ),
          catchError((error: ApiError) => of(tfaVerifyFail(error, action))),
        ),
      ),
    ),

  load: (action$: Action$, _state$: Observable<UserState>, userApi: Pick<UserApiService, 'getMe'>) =>
    action$.pipe(
      isOfType(load),
      mergeMap((action) =>
        concat(
          of(stateLoading(true)),
          userApi.getMe().pipe(
            mergeMap((user) => [loadSuccess(user, action), stateLoaded(true)]),
            catchError((error: ApiError) => of(loadFail(error, action))),
          ),
          of(stateLoading(false)),
        ),
      ),
    ),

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
      exhaustMap(([action]) =>
        userApi.getMe().pipe(
          map((user) => refreshSuccess(user, action)),
          catchError((error: ApiError) => of(refreshFail(error, action))),
          takeUntil(action$.pipe(isOfType([load, refreshCancel]))),
        ),
      ),
    );
  },

  updateSettings: (action$: Action$, userApi: Pick<UserApiService, 'updateSettings'>) =>
    action$.pipe(
      isOfType(updateSettings),
      mergeMap((action) =>
        userApi.updateSettings(action.payload).pipe(
          map((settings) => updateSettingsSuccess(settings, action)),
          catchError((error: ApiError) => of(updateSettingsFail(error, action))),
        ),
      ),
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
        if (!user) return EMPTY;
        const hasMovedOn$ = members$.pipe(
          filter(
            (current) =>
              current.organizationId !== members.organizationId ||
              (current.revision ?? 0) !== (members.revision ?? 0) ||
              isGone(current, user.id),
          ),
        );
        const send$ = userApi.updateStatus(action.payload).pipe(
          mergeMap((changes) =>
            memberById(user.id).pipe(
              take(1),
              mergeMap((member) => [
                updateStatusSuccess(changes, action),
                ...(member
                  ? [
                      membersActions.updateOne({
                        id: user.id,
                        changes: { member: { ...member, user: { ...user, ...changes } } },
                      }),
                    ]
                  : []),
              ]),
            ),
          ),
          catchError((error: ApiError) => of(updateStatusFail(error, action))),
        );
        return send$.pipe(takeUntil(hasMovedOn$));
      }),
    ),
};
