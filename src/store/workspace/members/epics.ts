import {
  catchError,
  filter,
  type MonoTypeOperatorFunction,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { SpaceMemberApiService } from '@/api/spaceServices';
import type { StoreAction } from '@/store/core/actions';
import { isCurrentResult } from '@/store/core/keyedRequests';
import { type Action$, apiActionsRace, isOfType } from '@/store/core/operators';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { userGroupsActions } from '../userGroups/actions';
import { type GuestRequest, membersActions } from './actions';
import { DIRECTORY_KEY, guestKey, type MembersState, memberKey } from './reducer';

const {
  createGuestMember,
  createGuestMemberFail,
  createGuestMemberSuccess,
  fetchActiveOrgItems,
  fetchActiveSpaceItems,
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  removeAll,
} = membersActions;

type State$ = Observable<MembersState>;

const DIRECTORY_MISMATCH = 'Member directory response does not match requested organization.';
const MEMBER_MISMATCH = 'Member response does not match requested member and organization.';

/** The organization that was asked for is left, or the workspace ends. */
const contextEnded = (action$: Action$, orgId: string) =>
  merge(
    action$.pipe(
      isOfType(organizationsActions.setCurrentItemId),
      filter(({ payload }) => payload.id !== orgId),
    ),
    action$.pipe(isOfType([...spacelessLifetimeEndActions, removeAll])),
  );

/** Ends a call as soon as the slice no longer waits for it, so that a late answer changes nothing. */
const whileAwaited = <T>(
  action$: Action$,
  state$: State$,
  key: string,
  startAction: StoreAction<{ orgId: string }>,
): MonoTypeOperatorFunction<T> =>
  takeUntil(
    merge(
      contextEnded(action$, startAction.payload.orgId),
      state$.pipe(filter((state) => !isCurrentResult(state, key, startAction))),
    ),
  );

const requireMatch =
  <T>(test: (answer: T) => boolean, message: string) =>
  (answer: T) => {
    if (!test(answer)) throw new ApiError(new Error(message));
    return answer;
  };

const fetchDirectory = (action$: Action$, organizationId$: Observable<string | undefined>) =>
  action$.pipe(
    isOfType([
      fetchActiveSpaceItems,
      fetchActiveOrgItems,
      organizationsActions.setCurrentItemId,
      spacesActions.setCurrentItemId,
    ]),
    withLatestFrom(organizationId$),
    mergeMap(([, orgId]) => (orgId ? [userGroupsActions.fetchActiveOrgItems(), fetchItems({ orgId })] : [])),
  );

/** A second wish for the same guest takes the result of the creation that already runs. */
const joinGuestCreation = (
  action$: Action$,
  state$: State$,
  action: StoreAction<GuestRequest>,
  running: StoreAction<GuestRequest>,
  revision: number,
) => {
  const { success$, fail$ } = apiActionsRace(
    action$,
    running,
    createGuestMemberSuccess,
    createGuestMemberFail,
  );
  return merge(
    success$.pipe(map(({ payload }) => createGuestMemberSuccess(payload, action))),
    fail$.pipe(map(({ payload }) => createGuestMemberFail(payload, action))),
  ).pipe(
    take(1),
    takeUntil(
      merge(
        contextEnded(action$, action.payload.orgId),
        state$.pipe(filter((state) => (state.revision ?? 0) !== revision)),
      ),
    ),
  );
};

export const membersEpics = {
  fetchActiveSpaceItems: fetchDirectory,
  fetchActiveOrgItems: fetchDirectory,

  fetchItems: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([action, state]) => isCurrentResult(state, DIRECTORY_KEY, action)),
      mergeMap(([action]) => {
        const { orgId } = action.payload;
        return memberApi.getOrgMembers(orgId).pipe(
          whileAwaited(action$, state$, DIRECTORY_KEY, action),
          map(
            requireMatch(
              (members) => members.every(({ organizationId }) => organizationId === orgId),
              DIRECTORY_MISMATCH,
            ),
          ),
          map((members) => fetchItemsSuccess(members, action)),
          catchError((error: ApiError) => of(fetchItemsFail(error, action))),
        );
      }),
    ),

  fetchItem: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      filter(([action, state]) => isCurrentResult(state, memberKey(action.payload.userId), action)),
      mergeMap(([action]) => {
        const { orgId, userId } = action.payload;
        return memberApi.getById(orgId, userId).pipe(
          whileAwaited(action$, state$, memberKey(userId), action),
          map(
            requireMatch(
              ({ user, organizationId }) => user.id === userId && organizationId === orgId,
              MEMBER_MISMATCH,
            ),
          ),
          map((member) => fetchItemSuccess(member, action)),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
        );
      }),
    ),

  createGuestMember: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) =>
    action$.pipe(
      isOfType(createGuestMember),
      withLatestFrom(state$),
      filter(([{ payload }, state]) => state.organizationId === payload.orgId),
      mergeMap(([action, state]) => {
        const { orgId, spaceId, email } = action.payload;
        const key = guestKey(action.payload);
        const running = state.requests?.[key]?.action;
        if (!running) return [];
        if (running !== action) {
          return joinGuestCreation(action$, state$, action, running, state.revision ?? 0);
        }
        return memberApi.addGuestMember(orgId, { spaceId, email }).pipe(
          whileAwaited(action$, state$, key, action),
          mergeMap((member) => [
            createGuestMemberSuccess(member, action),
            fetchItems({ orgId, force: true }),
          ]),
          catchError((error: ApiError) => of(createGuestMemberFail(error, action))),
        );
      }),
    ),
};
