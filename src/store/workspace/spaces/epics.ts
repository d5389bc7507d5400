import {
  catchError,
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
  throttleTime,
  withLatestFrom,
} from 'rxjs';
import { isDeniedApiError, toApiError } from '@/api/http/ApiError';
import type { SpaceApiService } from '@/api/spaceServices';
import type { Space } from '@/shared/records/space';
import { isId } from '@/shared/utils/isId';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { workspaceEndActions } from '@/store/core/contextActions';
import { type Action$, inTurnByKey, isOfType, switchMapByKey } from '@/store/core/operators';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { type AnswerOf, changesRecord, read, readList, write } from '@/store/core/requests';
import { retryLater } from '@/store/core/rereads';
import { membersActions } from '../members/actions';
import { type OnlineMember, onlineMembersActions } from '../onlineMembers/actions';
import { spacesActions } from './actions';
import type { SpacesState } from './reducer';

const {
  fetchItem,
  fetchMembership,
  fetchPermissions,
  fetchSettings,
  reorderEntities,
  setAll,
  setCurrentItemId,
  syncCancel,
  syncInit,
  updateName,
  updateSettings,
  updateSpacePin,
} = spacesActions;

const LOST_SPACE_PAUSE_MS = 30_000;

const isDenial = ({ type, payload }: StoreAction) =>
  type.endsWith('/fail') && isDeniedApiError(toApiError(payload));

const MAP = { mayBeEmpty: true };

type CurrentSpaceId$ = Observable<string | undefined>;

/** Reads data of the space that was just chosen or asked for; the next trigger ends the request. */
const readSpaceData = <R extends typeof fetchMembership | typeof fetchPermissions | typeof fetchSettings>(
  action$: Action$,
  request: R,
  spaceId$: CurrentSpaceId$,
  call: (spaceId: string) => Observable<AnswerOf<R>>,
  options?: { mayBeEmpty: boolean },
) =>
  action$.pipe(
    isOfType([request, setCurrentItemId]),
    withLatestFrom(spaceId$),
    switchMap(([trigger, currentSpaceId]) => {
      const spaceId = trigger.payload.id ?? currentSpaceId;
      return spaceId ? read<R>(action$, request, () => call(spaceId), options)(trigger) : EMPTY;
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

/**
 * Looks whether the member still belongs to the current space when something is refused to them, and takes it from the
 * list when they do not. The screens then lead on.
 */
export const leaveLostSpace = (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
  action$.pipe(
    filter(isDenial),
    throttleTime(LOST_SPACE_PAUSE_MS, undefined, { leading: true, trailing: true }),
    exhaustMap(() =>
      spaceApi.getSpaces().pipe(
        retryLater(),
        catchError(() => EMPTY),
        takeUntil(action$.pipe(isOfType(workspaceEndActions))),
      ),
    ),
    withLatestFrom(spaceId$),
    filter(([spaces, spaceId]) => !!spaceId && !spaces.some(({ id }) => id === spaceId)),
    map(([spaces]) => setAll(spaces)),
  );

export const spacesEpics = {
  fetchItems: (action$: Action$, state$: Observable<SpacesState>, spaceApi: SpaceApiService) =>
    readList(action$, state$, spacesActions, () => spaceApi.getSpaces()),

  fetchItem: (action$: Action$, entities$: Observable<Record<string, Space>>, spaceApi: SpaceApiService) => {
    const ask = read(action$, fetchItem, ({ payload }) => spaceApi.getSpaceFromId(payload.id), {
      results: (space, succeed, { payload }) => [
        payload.setAsCurrentItem ? setCurrentItemId(space.id) : undefined,
        succeed(space),
      ],
    });
    return action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(entities$),
      // One that is held is not even made the current one.
      filter(([{ payload }, entities]) => payload.forceReload || !Object.hasOwn(entities, payload.id)),
      mergeMap(([action]) => ask(action)),
    );
  },

  fetchMembership: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(action$, fetchMembership, spaceId$, (id) => spaceApi.getSpaceMembership(id)),

  fetchPermissions: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(
      action$,
      fetchPermissions,
      spaceId$,
      (id) => spaceApi.getProfilePublishPermissions(id),
      MAP,
    ),

  fetchSettings: (action$: Action$, spaceId$: CurrentSpaceId$, spaceApi: SpaceApiService) =>
    readSpaceData(action$, fetchSettings, spaceId$, (id) => spaceApi.getSpaceSettings(id), MAP),

  updateSettings: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateSettings),
      switchMapByKey(
        ({ payload }) => payload.spaceId,
        write(
          updateSettings,
          ({ payload: { spaceId, settings } }) =>
            spaceApi
              .updateSpaceSettings(spaceId, settings)
              .pipe(changesRecord(spaceId, () => spaceApi.getSpaceSettings(spaceId), isPlainRecord)),
          MAP,
        ),
      ),
    ),

  updateName: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateName),
      switchMapByKey(
        ({ payload }) => payload.spaceId,
        write(updateName, ({ payload: { spaceId, name } }) =>
          spaceApi
            .updateSpaceName(spaceId, { name })
            .pipe(changesRecord(spaceId, () => spaceApi.getSpaceFromId(spaceId))),
        ),
      ),
    ),

  reorderEntities: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(reorderEntities),
      filter(({ payload }) => Boolean(payload.id)),
      switchMapByKey(
        ({ payload: { scope, id, reorder } }) => JSON.stringify([scope, id, reorder.navFolderId]),
        write(
          reorderEntities,
          ({ payload: { scope, id, reorder } }) => spaceApi.reorderEntityItems(scope, id, reorder),
          { results: (_done, succeed, { payload }) => [succeed(payload.reorder)] },
        ),
      ),
    ),

  updateSpacePin: (action$: Action$, spaceApi: SpaceApiService) =>
    action$.pipe(
      isOfType(updateSpacePin),
      inTurnByKey(
        ({ payload }) => payload.id,
        write(updateSpacePin, ({ payload: { id, isPinned } }) => spaceApi.updateSpacePin(id, isPinned), {
          results: (_done, succeed, { payload: { id, isPinned } }) => [succeed({ id, isPinned })],
        }),
      ),
    ),

  /** Keeps the list of online members in step with the current space's presence channel. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: CurrentSpaceId$,
    presentIds$: Observable<EntityId[]> = of([]),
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
