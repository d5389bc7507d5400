import {
  catchError,
  concat,
  EMPTY,
  exhaustMap,
  filter,
  first,
  from,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { SpaceApiService } from '@/api/spaceServices';
import type { Space } from '@/shared/records/space';
import { isId } from '@/shared/utils/isId';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { membersActions } from '../members/actions';
import { type OnlineMember, onlineMembersActions } from '../onlineMembers/actions';
import { type SpaceDataTrigger, spacesActions } from './actions';
import type { SpacesState } from './reducer';

const {
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  fetchMembership,
  fetchMembershipFail,
  fetchMembershipSuccess,
  fetchPermissions,
  fetchPermissionsFail,
  fetchPermissionsSuccess,
  fetchSettings,
  fetchSettingsFail,
  fetchSettingsSuccess,
  reorderEntities,
  reorderEntitiesFail,
  reorderEntitiesSuccess,
  setCurrentItemId,
  stateLoaded,
  stateLoading,
  syncCancel,
  syncInit,
  updateName,
  updateNameFail,
  updateNameSuccess,
  updateSettings,
  updateSettingsFail,
  updateSettingsSuccess,
  updateSpacePin,
  updateSpacePinFail,
  updateSpacePinSuccess,
} = spacesActions;

type CurrentSpaceId$ = Observable<string | undefined>;

/** Reads data of the space that was just chosen or asked for; the next trigger ends the request. */
const readSpaceData = <Data>(
  action$: Action$,
  ownTrigger: typeof fetchMembership | typeof fetchPermissions | typeof fetchSettings,
  spaceId$: CurrentSpaceId$,
  request: (spaceId: string) => Observable<Data>,
  success: (data: Data, trigger: SpaceDataTrigger) => StoreAction,
  fail: (error: ApiError, trigger: SpaceDataTrigger) => StoreAction,
) =>
  action$.pipe(
    isOfType([ownTrigger, setCurrentItemId]),
    withLatestFrom(spaceId$),
    switchMap(([trigger, currentSpaceId]) => {
      const spaceId = trigger.payload.id ?? currentSpaceId;
      if (!spaceId) return EMPTY;
      return request(spaceId).pipe(
        map((data) => success(data, trigger)),
        catchError((error: ApiError) => of(fail(error, trigger))),
      );
    }),
  );

type PresenceData = {
  id: string;
  orgId: string;
  info?: object;
  me: { id: string; info?: object };
  members: Record<string, object | null>;
};

// The id comes last: an `id` inside the info must not rename the member.
const toOnlineMember = (id: string, info?: object | null): OnlineMember => ({ ...info, id });

/** The channel's whole list: whoever it lacks has left, also when the socket was down meanwhile. */
const replacePresent = ({ me, members }: PresenceData, presentIds: EntityId[]) => {
  const gone = presentIds.filter((id) => !Object.hasOwn(members, id));
  return [
    ...(gone.length > 0 ? [onlineMembersActions.removeMany(gone)] : []),
    onlineMembersActions.setMe(toOnlineMember(me.id, me.info)),
    onlineMembersActions.upsertMany(Object.entries(members).map(([id, info]) => toOnlineMember(id, info))),
  ];
};

const listenToPresence = (
  pusher: PusherService,
  channel: PusherChannel,
  spaceId: string,
  presentIds$: Observable<EntityId[]>,
) => {
  const on = (eventName: string) => pusher.on<PresenceData>(eventName, channel).pipe(map(({ data }) => data));
  return merge(
    on(PusherConstants.PUSHER_SUBSCRIPTION_SUCCESS).pipe(
      withLatestFrom(presentIds$),
      mergeMap(([data, presentIds]) => from(replacePresent(data, presentIds))),
    ),
    on(PusherConstants.PUSHER_MEMBER_ADDED).pipe(
      map(({ id, info }) => onlineMembersActions.upsertOne(toOnlineMember(id, info))),
    ),
    on(PusherConstants.PUSHER_MEMBER_REMOVED).pipe(map(({ id }) => onlineMembersActions.removeOne(id))),
    on(PusherConstants.MEMBER_STATUS_UPDATED).pipe(
      // Forced: the directory usually holds the member already, with the old status.
      map(({ id, orgId }) => membersActions.fetchItem({ orgId, spaceId, userId: id, force: true })),
    ),
  );
};

export const spacesEpics = {
  fetchItems: (action$: Action$, state$: Observable<SpacesState>, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loading, loaded }]) => !loading && !loaded),
      exhaustMap(([action]) =>
        concat(
          of(stateLoading(true)),
          spaceApi.getSpaces().pipe(
            mergeMap((spaces) => [fetchItemsSuccess(spaces, action), stateLoaded(true)]),
            catchError((error: ApiError) => of(fetchItemsFail(error, action))),
          ),
          of(stateLoading(false)),
        ),
      ),
    ),

  fetchItem: (action$: Action$, entities$: Observable<Record<string, Space>>, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(entities$),
      mergeMap(([action, entities]) => {
        const { id, forceReload, setAsCurrentItem } = action.payload;
        if (Object.hasOwn(entities, id) && !forceReload) {
          return setAsCurrentItem ? of(setCurrentItemId(id)) : EMPTY;
        }
        return spaceApi.getSpaceFromId(id).pipe(
          mergeMap((space) => [
            ...(setAsCurrentItem ? [setCurrentItemId(space.id)] : []),
            fetchItemSuccess(space, action),
          ]),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
        );
      }),
    ),

  fetchMembership: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(
      action$,
      fetchMembership,
      spaceId$,
      (spaceId) => spaceApi.getSpaceMembership(spaceId),
      fetchMembershipSuccess,
      fetchMembershipFail,
    ),

  fetchPermissions: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(
      action$,
      fetchPermissions,
      spaceId$,
      (spaceId) => spaceApi.getProfilePublishPermissions(spaceId),
      fetchPermissionsSuccess,
      fetchPermissionsFail,
    ),

  fetchSettings: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(
      action$,
      fetchSettings,
      spaceId$,
      (spaceId) => spaceApi.getSpaceSettings(spaceId),
      fetchSettingsSuccess,
      fetchSettingsFail,
    ),

  // Writes supersede each other per record: saving one space never drops the result of another.
  updateSettings: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateSettings),
      switchMapByKey(
        ({ payload }) => payload.spaceId,
        (action) =>
          spaceApi.updateSpaceSettings(action.payload.spaceId, action.payload.settings).pipe(
            map((settings) => updateSettingsSuccess(settings, action)),
            catchError((error: ApiError) => of(updateSettingsFail(error, action))),
          ),
      ),
    ),

  updateName: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateName),
      switchMapByKey(
        ({ payload }) => payload.spaceId,
        (action) =>
          spaceApi.updateSpaceName(action.payload.spaceId, { name: action.payload.name }).pipe(
            map((space) => updateNameSuccess(space, action)),
            catchError((error: ApiError) => of(updateNameFail(error, action))),
          ),
      ),
    ),

  reorderEntities: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(reorderEntities),
      filter(({ payload }) => Boolean(payload.id)),
      switchMapByKey(
        ({ payload: { scope, id, reorder } }) => JSON.stringify([scope, id, reorder.navFolderId]),
        (action) => {
          const { scope, id, reorder } = action.payload;
          return spaceApi.reorderEntityItems(scope, id, reorder).pipe(
            map(() => reorderEntitiesSuccess(reorder, action)),
            catchError((error: ApiError) => of(reorderEntitiesFail(error, action))),
          );
        },
      ),
    ),

  updateSpacePin: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateSpacePin),
      mergeMap((action) => {
        const { id, isPinned } = action.payload;
        return spaceApi.updateSpacePin(id, isPinned).pipe(
          map(() => updateSpacePinSuccess({ id, isPinned }, action)),
          catchError((error: ApiError) => of(updateSpacePinFail(error, action))),
        );
      }),
    ),

  /** Keeps the list of online members in step with the current space's presence channel. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: CurrentSpaceId$,
    presentIds$: Observable<EntityId[]>,
  ) =>
    action$.pipe(
      isOfType(syncInit),
      mergeMap(() => spaceId$.pipe(first(isId, undefined))),
      mergeMap((spaceId) => {
        if (!pusher || !spaceId) return EMPTY;
        const left$ = merge(
          action$.pipe(
            isOfType(syncCancel),
            filter(({ payload }) => payload === spaceId),
          ),
          spaceId$.pipe(filter((currentSpaceId) => currentSpaceId !== spaceId)),
        );
        return pusher.spaceChannel(spaceId).pipe(
          take(1),
          mergeMap((channel) => listenToPresence(pusher, channel, spaceId, presentIds$)),
          // Covers the wait for the channel too: a space that was left must not start feeding later.
          takeUntil(left$),
          catchError(() => EMPTY),
        );
      }),
    ),
};
