import { filter, map, merge, mergeMap, type Observable, take, takeUntil, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { SpaceMemberApiService } from '@/api/spaceServices';
import type { StoreAction } from '@/store/core/actions';
import { isCurrentResult } from '@/store/core/keyedRequests';
import { whenContextEnds, whenNotAwaited, whenSliceResets } from '@/store/core/lifetimes';
import { type Action$, apiActionsRace, isOfType } from '@/store/core/operators';
import { awaitedWrite, readEach } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { userGroupsActions } from '../userGroups/actions';
import { type GuestRequest, membersActions } from './actions';
import { DIRECTORY_KEY, guestKey, type MembersState, memberKey } from './reducer';

const { createGuestMember, fetchActiveOrgItems, fetchActiveSpaceItems, fetchItem, fetchItems, removeAll } =
  membersActions;

type State$ = Observable<MembersState>;

const DIRECTORY_MISMATCH = 'Member directory response does not match requested organization.';
const MEMBER_MISMATCH = 'Member response does not match requested member and organization.';

/** Emits as soon as nobody waits for the answer any more. */
const whenDropped =
  <A extends StoreAction<{ orgId: string }>>(
    action$: Action$,
    state$: State$,
    keyOf: (action: A) => string,
  ) =>
  (action: A) =>
    merge(
      whenContextEnds(action$, action.payload.orgId, removeAll),
      whenNotAwaited(state$, (state) => isCurrentResult(state, keyOf(action), action))(action),
    );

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
) => {
  const { success, fail } = createGuestMember;
  const { success$, fail$ } = apiActionsRace(action$, running, success, fail);
  return merge(
    success$.pipe(map(({ payload }) => success(payload, action))),
    fail$.pipe(map(({ payload }) => fail(payload, action))),
  ).pipe(take(1), takeUntil(whenSliceResets(state$)));
};

export const membersEpics = {
  fetchActiveSpaceItems: fetchDirectory,
  fetchActiveOrgItems: fetchDirectory,

  fetchItems: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) =>
    merge(
      readEach(action$, fetchItems, ({ payload }) => memberApi.getOrgMembers(payload.orgId), {
        until: whenDropped(action$, state$, () => DIRECTORY_KEY),
        results: (members, succeed, { payload: { orgId } }) => {
          const isMatch = members.every(({ organizationId }) => organizationId === orgId);
          if (!isMatch) throw new ApiError(new Error(DIRECTORY_MISMATCH));
          // Whoever has left the service altogether is a member without a user.
          return [succeed(members.filter(({ user }) => user))];
        },
      }),
      restartWhenCut(action$, state$, fetchItems),
    ),

  fetchItem: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) =>
    readEach(action$, fetchItem, ({ payload: { orgId, userId } }) => memberApi.getById(orgId, userId), {
      until: whenDropped(action$, state$, ({ payload }) => memberKey(payload.userId)),
      results: (member, succeed, { payload: { orgId, userId } }) => {
        const isMatch = member.user.id === userId && member.organizationId === orgId;
        if (!isMatch) throw new ApiError(new Error(MEMBER_MISMATCH));
        return [succeed(member)];
      },
    }),

  createGuestMember: (action$: Action$, state$: State$, memberApi: SpaceMemberApiService) => {
    const create = awaitedWrite(
      createGuestMember,
      whenDropped(action$, state$, ({ payload }) => guestKey(payload)),
      ({ payload: { orgId, spaceId, email } }) => memberApi.addGuestMember(orgId, { spaceId, email }),
      (member, succeed, { payload: { orgId } }) => [succeed(member), fetchItems({ orgId, force: true })],
    );
    return action$.pipe(
      isOfType(createGuestMember),
      withLatestFrom(state$),
      filter(([{ payload }, state]) => state.organizationId === payload.orgId),
      mergeMap(([action, state]) => {
        const running = state.requests?.[guestKey(action.payload)]?.action;
        if (!running) return [];
        return running === action ? create(action) : joinGuestCreation(action$, state$, action, running);
      }),
    );
  },
};
