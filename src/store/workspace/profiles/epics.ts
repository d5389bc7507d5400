import {
  catchError,
  concat,
  defer,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  skipWhile,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { SocialProfileApiService } from '@/api/spaceServices';
import type { SocialProfile } from '@/shared/records/profile';
import type { StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { isSameOrganization } from '@/store/core/keyedRequests';
import { type Action$, isOfType } from '@/store/core/operators';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { whenOrganizationIsCurrent } from '../organizations/currentOrganization';
import { profileGroupsActions } from '../profileGroups/actions';
import { spacesActions } from '../spaces/actions';
import { profilesActions } from './actions';
import { profilesUtils } from './profilesUtils';
import { type ProfilesState, profileRequestKeys } from './reducer';

const {
  addProfiles,
  addProfilesFail,
  addProfilesSuccess,
  fetchActiveOrgItems,
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  removeProfile,
  removeProfileFail,
  removeProfileSuccess,
  requestStarted,
  updateItem,
  updateItemFail,
  updateItemSuccess,
} = profilesActions;

type State$ = Observable<ProfilesState>;

interface Request<Answer> {
  key: string;
  action: StoreAction;
  /** The slice when the action was seen. */
  state: ProfilesState;
  organizationId?: string;
  call: () => Observable<Answer>;
  success: (answer: Answer) => (StoreAction | undefined)[];
  fail: (error: ApiError, action: StoreAction) => StoreAction;
}

const createRequest =
  (action$: Action$, state$: State$) =>
  <Answer>({
    key,
    action,
    state,
    call,
    success,
    fail,
    ...request
  }: Request<Answer>): Observable<StoreAction> => {
    const revision = state.revision ?? 0;
    const organizationId = request.organizationId ?? state.organizationId;
    const isOwner = ({ requests }: ProfilesState) => requests?.[key]?.action === action;
    const isSameRevision = (current: ProfilesState) => (current.revision ?? 0) === revision;
    const contextEnded$ = merge(
      action$.pipe(
        isOfType(organizationsActions.setCurrentItemId),
        filter(({ payload }) => payload.id !== organizationId),
      ),
      action$.pipe(isOfType([...spacelessLifetimeEndActions, profilesActions.removeAll])),
    );
    const replaced$ = state$.pipe(
      skipWhile((current) => !isOwner(current) && isSameRevision(current)),
      filter((current) => !isOwner(current) || !isSameRevision(current)),
    );
    // Only the call is abandoned: once the answer is there, all that follows from it is dispatched, although
    // the first of these actions frees the key.
    const answer$ = defer(call).pipe(
      takeUntil(merge(contextEnded$, replaced$)),
      map((answer) => success(answer).filter((result) => result !== undefined)),
      catchError((error: unknown) =>
        of([fail(error instanceof ApiError ? error : new ApiError(error), action)]),
      ),
      mergeMap((results) => results),
    );
    return concat(of(requestStarted({ key, action, revision, organizationId })), answer$);
  };

const assertAnswers = (id: string, state: ProfilesState, answer: SocialProfile, request: string) => {
  if (answer.id === id && isSameOrganization(state.organizationId, answer.organizationId)) return;
  throw new ApiError(new Error(`Profile response does not match the ${request} entity and organization.`));
};

export const profilesEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([action, organizationId]) => fetchItems({ organizationId }, action)),
    ),

  fetchItems: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const request = createRequest(action$, state$);
    return action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(
        ([{ payload }, state]) =>
          isSameOrganization(state.organizationId, payload.organizationId) &&
          (payload.refetch || !(state.loaded || state.loading)),
      ),
      mergeMap(([action, state]) => {
        const { organizationId } = action.payload;
        return request({
          key: profileRequestKeys.list(),
          action,
          state,
          organizationId,
          call: () => profileApi.getOrganizationProfiles(organizationId),
          success: (answer) => {
            const { createdBysAction, normalizedResponse } =
              profilesUtils.normalizeProfilesListResponse(answer);
            return [createdBysAction, fetchItemsSuccess(normalizedResponse, action)];
          },
          fail: fetchItemsFail,
        });
      }),
    );
  },

  fetchItem: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const request = createRequest(action$, state$);
    return action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      filter(
        ([{ payload: id, meta }, state]) =>
          (meta?.refetch || !Object.hasOwn(state.entities, id)) &&
          !state.requests?.[profileRequestKeys.item(id)],
      ),
      mergeMap(([action, state]) => {
        const id = action.payload;
        return request({
          key: profileRequestKeys.item(id),
          action,
          state,
          call: () => profileApi.getById(id),
          success: (profile) => {
            assertAnswers(id, state, profile, 'requested');
            const { createdBysAction, entity } = profilesUtils.normalizeProfileItem(profile);
            return [createdBysAction, fetchItemSuccess(entity, action)];
          },
          fail: fetchItemFail,
        });
      }),
    );
  },

  addProfiles: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const request = createRequest(action$, state$);
    return action$.pipe(
      isOfType(addProfiles),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const { spaceId, socialNetwork, data } = action.payload;
        const { organizationId } = state;
        return request({
          key: profileRequestKeys.add(spaceId),
          action,
          state,
          call: () => profileApi.add(spaceId, socialNetwork, data),
          success: () => [
            addProfilesSuccess(undefined, action),
            organizationId ? fetchItems({ organizationId, refetch: true }) : undefined,
            spacesActions.fetchPermissions(spaceId),
          ],
          fail: addProfilesFail,
        });
      }),
    );
  },

  removeProfile: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const request = createRequest(action$, state$);
    return action$.pipe(
      isOfType(removeProfile),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const id = action.payload;
        const isStored = Object.hasOwn(state.entities, id);
        return request({
          key: profileRequestKeys.remove(id),
          action,
          state,
          call: () => profileApi.remove(id),
          success: () => [
            removeProfileSuccess({ id }, action),
            isStored ? spacesActions.removeProfilePermission(id) : undefined,
          ],
          fail: removeProfileFail,
        });
      }),
    );
  },

  updateItem: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const request = createRequest(action$, state$);
    return action$.pipe(
      isOfType(updateItem),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const { id, changes } = action.payload;
        const groupsBefore = entityOf(state.entities, id)?.channelGroups ?? [];
        return request({
          key: profileRequestKeys.update(id),
          action,
          state,
          call: () => profileApi.update({ id, ...changes }),
          success: (profile) => {
            assertAnswers(id, state, profile, 'updated');
            const { createdBysAction, entity } = profilesUtils.normalizeProfileItem(profile);
            return [
              createdBysAction,
              updateItemSuccess(entity, action),
              // An answer that says nothing of groups doesn't take the channel out of them.
              profile.channelGroups &&
                profileGroupsActions.updateProfileGroupMembership(id, groupsBefore, profile.channelGroups),
            ];
          },
          fail: updateItemFail,
        });
      }),
    );
  },
};
