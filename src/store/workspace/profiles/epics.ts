import { concat, filter, map, merge, mergeMap, type Observable, of, skipWhile, withLatestFrom } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { SocialProfileApiService } from '@/api/spaceServices';
import type { SocialProfile } from '@/shared/records/profile';
import type { StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { isCurrentResult, isSameOrganization } from '@/store/core/keyedRequests';
import { whenContextEnds, whenOrganizationIsCurrent } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { awaitedWrite, read } from '@/store/core/requests';
import { restartWhenCut } from '@/store/core/rereads';
import { profileGroupsActions } from '../profileGroups/actions';
import { spacesActions } from '../spaces/actions';
import { profilesActions } from './actions';
import { profilesUtils } from './profilesUtils';
import { type ProfilesState, profileRequestKeys } from './reducer';

const {
  addProfiles,
  fetchActiveOrgItems,
  fetchItem,
  fetchItems,
  removeAll,
  removeProfile,
  requestStarted,
  updateItem,
} = profilesActions;

type State$ = Observable<ProfilesState>;

/** What is current when a request goes out. */
type Context = Pick<ProfilesState, 'revision' | 'organizationId'>;

const { normalizeProfileItem, normalizeProfilesListResponse } = profilesUtils;

/** Notes the request in the slice under its key, and sends it. */
const noted = <A extends StoreAction>(
  action: A,
  { revision = 0, organizationId }: Context,
  keyOf: (action: A) => string,
  send: (action: A) => Observable<StoreAction>,
) => concat(of(requestStarted({ key: keyOf(action), action, revision, organizationId })), send(action));

/**
 * Emits as soon as nobody waits for the answer any more. The slice begins to a moment after the sending; a reset until
 * then ends the request as well.
 */
const whenDropped =
  <A extends StoreAction>(
    action$: Action$,
    state$: State$,
    { revision = 0, organizationId }: Context,
    keyOf: (action: A) => string,
  ) =>
  (action: A): Observable<unknown> => {
    const isAwaited = (state: ProfilesState) => isCurrentResult(state, keyOf(action), action);
    return merge(
      whenContextEnds(action$, organizationId, removeAll),
      state$.pipe(
        skipWhile((state) => !isAwaited(state) && (state.revision ?? 0) === revision),
        filter((state) => !isAwaited(state)),
      ),
    );
  };

const assertAnswers = (id: string, state: ProfilesState, answer: SocialProfile, request: string) => {
  if (answer.id === id && isSameOrganization(state.organizationId, answer.organizationId)) return;
  throw new ApiError(new Error(`Profile response does not match the ${request} entity and organization.`));
};

type Fetch = ReturnType<typeof fetchItem>;
type Add = ReturnType<typeof addProfiles>;
type Remove = ReturnType<typeof removeProfile>;
type Update = ReturnType<typeof updateItem>;

const listKey = profileRequestKeys.list;
const itemKey = ({ payload }: Fetch) => profileRequestKeys.item(payload);
const addKey = ({ payload }: Add) => profileRequestKeys.add(payload.spaceId);
const removeKey = ({ payload }: Remove) => profileRequestKeys.remove(payload);
const updateKey = ({ payload }: Update) => profileRequestKeys.update(payload.id);

export const profilesEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([action, organizationId]) => fetchItems({ organizationId }, action)),
    ),

  fetchItems: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) => {
    const ask = (context: Context) =>
      read(action$, fetchItems, ({ payload }) => profileApi.getOrganizationProfiles(payload.organizationId), {
        until: whenDropped(action$, state$, context, listKey),
        results: (answer, succeed) => {
          const { createdBysAction, normalizedResponse } = normalizeProfilesListResponse(answer);
          return [createdBysAction, succeed(normalizedResponse)];
        },
      });
    const read$ = action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(
        ([{ payload }, state]) =>
          isSameOrganization(state.organizationId, payload.organizationId) &&
          (payload.refetch || !(state.loaded || state.loading)),
      ),
      mergeMap(([action, { revision }]) => {
        const context = { revision, organizationId: action.payload.organizationId };
        return noted(action, context, listKey, ask(context));
      }),
    );
    return merge(read$, restartWhenCut(action$, state$, fetchItems));
  },

  fetchItem: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      filter(
        ([action, state]) =>
          (action.meta?.refetch || !entityOf(state.entities, action.payload)) &&
          !state.requests?.[itemKey(action)],
      ),
      mergeMap(([action, state]) => {
        const ask = read(action$, fetchItem, ({ payload: id }) => profileApi.getById(id), {
          until: whenDropped(action$, state$, state, itemKey),
          results: (profile, succeed, { payload: id }) => {
            assertAnswers(id, state, profile, 'requested');
            const { createdBysAction, entity } = normalizeProfileItem(profile);
            return [createdBysAction, succeed(entity)];
          },
        });
        return noted(action, state, itemKey, ask);
      }),
    ),

  addProfiles: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) =>
    action$.pipe(
      isOfType(addProfiles),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const { organizationId } = state;
        const add = awaitedWrite(
          addProfiles,
          whenDropped(action$, state$, state, addKey),
          ({ payload: { spaceId, socialNetwork, data } }) => profileApi.add(spaceId, socialNetwork, data),
          (_done, succeed, { payload }) => [
            succeed(),
            organizationId ? fetchItems({ organizationId, refetch: true }) : undefined,
            spacesActions.fetchPermissions(payload.spaceId),
          ],
        );
        return noted(action, state, addKey, add);
      }),
    ),

  removeProfile: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) =>
    action$.pipe(
      isOfType(removeProfile),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const remove = awaitedWrite(
          removeProfile,
          whenDropped(action$, state$, state, removeKey),
          ({ payload: id }) => profileApi.remove(id),
          (_done, succeed, { payload: id }) => [
            succeed({ id }),
            entityOf(state.entities, id) ? spacesActions.removeProfilePermission(id) : undefined,
          ],
        );
        return noted(action, state, removeKey, remove);
      }),
    ),

  updateItem: (action$: Action$, state$: State$, profileApi: SocialProfileApiService) =>
    action$.pipe(
      isOfType(updateItem),
      withLatestFrom(state$),
      mergeMap(([action, state]) => {
        const update = awaitedWrite(
          updateItem,
          whenDropped(action$, state$, state, updateKey),
          ({ payload: { id, changes } }) => profileApi.update({ id, ...changes }),
          (profile, succeed, { payload: { id } }) => {
            assertAnswers(id, state, profile, 'updated');
            const { createdBysAction, entity } = normalizeProfileItem(profile);
            const groupsBefore = entityOf(state.entities, id)?.channelGroups ?? [];
            return [
              createdBysAction,
              succeed(entity),
              // An answer that says nothing of groups doesn't take the channel out of them.
              profile.channelGroups &&
                profileGroupsActions.updateProfileGroupMembership(id, groupsBefore, profile.channelGroups),
            ];
          },
        );
        return noted(action, state, updateKey, update);
      }),
    ),
};
