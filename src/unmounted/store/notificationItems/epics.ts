import {
  catchError,
  concat,
  defaultIfEmpty,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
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
import { type ApiError, toApiError } from '@/api/http/ApiError';
import { UnreadableAnswer } from '@/api/http/UnreadableAnswer';
import type { NotificationItemApiService } from '@/api/organizationServices';
import type { NotificationItem } from '@/shared/records/notificationItem';
import type { ActionOf, EntityId, RequestCreator, StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { readable } from '@/store/core/requests';
import {
  type NotificationItemsRequest,
  notificationItemsActions,
  notificationItemsLiveActions,
} from './actions';
import { notificationItemsFilterKey } from './filters';
import { isNotificationItemsBulkUpdatedEventData, isNotificationItemUpdatedEventData } from './liveEventData';
import {
  type NotificationItemsBulk,
  type NotificationItemsSlice,
  type NotificationItemsState,
  notificationItemsActiveReload,
  sequenceOf,
} from './state';

type State = NotificationItemsState;
type State$ = Observable<State>;
type Api = NotificationItemApiService;

const { fetchItem, fetchPage, fetchUnreadCount, updateAll, updateItem } = notificationItemsActions;
const { itemsBulkUpdated, itemUpdated, resync } = notificationItemsLiveActions;

interface Started<R extends RequestCreator> {
  action: ActionOf<R>;
  request: NotificationItemsRequest;
  state: State;
}

/** Those start actions that the reducer has taken, each once. */
const whenTaken = <R extends RequestCreator>(
  action$: Action$,
  state$: State$,
  creator: R,
  requestOf: (state: State, action: ActionOf<R>) => NotificationItemsRequest | undefined,
): Observable<Started<R>> => {
  const started = new WeakSet<NotificationItemsRequest>();
  return action$.pipe(
    isOfType(creator),
    withLatestFrom(state$),
    mergeMap(([action, state]) => {
      const request = requestOf(state, action as ActionOf<R>);
      if (request?.action !== action || started.has(request)) return [];
      started.add(request);
      return [{ action: action as ActionOf<R>, request, state }];
    }),
  );
};

/** One action for an answer or a failure, and none once the slice no longer waits for it. */
const answerRead = <T>(
  state$: State$,
  isAwaited: (state: State) => boolean,
  ask: () => Observable<T>,
  succeed: (answer: T) => StoreAction,
  fail: (error: ApiError) => StoreAction,
): Observable<StoreAction> =>
  defer(ask).pipe(
    take(1),
    readable<T>(),
    map(succeed),
    catchError((reason: unknown) => of(fail(toApiError(reason)))),
    takeUntil(state$.pipe(filter((state) => !isAwaited(state)))),
  );

type Outcome<T> = { answer?: T; error?: ApiError };

/** How a write ended, with the state at that moment; nothing once all was dropped that it concerns. */
const endOfWrite = <T>(
  state$: State$,
  { epoch, organizationId }: NotificationItemsRequest,
  send: () => Observable<T>,
  follow: (outcome: Outcome<T>, state: State) => Observable<StoreAction> | StoreAction[],
): Observable<StoreAction> =>
  defer(send).pipe(
    take(1),
    map((answer): Outcome<T> => ({ answer })),
    defaultIfEmpty<Outcome<T>, Outcome<T>>({}),
    catchError((reason: unknown) => of<Outcome<T>>({ error: toApiError(reason) })),
    withLatestFrom(state$),
    mergeMap(([outcome, state]) => follow(outcome, state)),
    takeUntil(
      state$.pipe(filter((state) => state.epoch !== epoch || state.organizationId !== organizationId)),
    ),
  );

const rereadList = (
  { organizationId }: NotificationItemsRequest,
  { filters, limit }: Pick<NotificationItemsSlice, 'filters' | 'limit'>,
) => fetchPage({ organizationId, filters, limit, force: true, replace: true });

const rereadItem = ({ organizationId }: NotificationItemsRequest, id: EntityId) =>
  fetchItem({ organizationId, id, force: true, replace: true });

const recount = ({ organizationId }: NotificationItemsRequest) =>
  fetchUnreadCount({ organizationId, force: true });

const sendOperation = (
  itemApi: Api,
  { id, operation }: ActionOf<typeof updateItem>['payload'],
): Observable<NotificationItem | undefined> =>
  operation === 'readOnOpen' ? itemApi.item(id, true) : itemApi[operation](id).pipe(map(() => undefined));

/** What has to be read again once a change of one notification is confirmed. */
const afterOperation = (
  { action, request, state: atStart }: Started<typeof updateItem>,
  state: State,
): StoreAction[] => {
  const { id, operation } = action.payload;
  const started = atStart.mutations[id]!;
  const pending = entityOf(state.mutations, id);
  const isSuperseded = pending?.request !== request;
  const isDoubtful = isSuperseded || pending.overlapped;
  const { acceptedSequence, request: counting } = state.badge;
  const countedSince = Math.max(acceptedSequence, counting?.sequence ?? 0) > request.sequence;
  const isReading = entityOf(state.details, id)?.request !== undefined;
  return [
    ...(started.recount || (started.badgeDelta !== 0 && countedSince) ? [recount(request)] : []),
    ...(operation === 'markUnread' || isDoubtful || isReading ? [rereadItem(request, id)] : []),
    ...Object.values(state.slices)
      .filter((list) => list.request || (isDoubtful && list.loaded))
      .map((list) => rereadList(request, list)),
  ];
};

/** The same after a refusal, as far as what it restores cannot be trusted. */
const afterRefusal = (
  { action, request, state: atStart }: Started<typeof updateItem>,
  state: State,
): StoreAction[] => {
  const { id } = action.payload;
  const started = atStart.mutations[id]!;
  const pending = entityOf(state.mutations, id);
  const { resync } = pending?.request === request ? pending : started;
  return [
    ...(started.recount || started.badgeDelta !== 0 ? [recount(request)] : []),
    ...(resync || sequenceOf(state, id) !== request.sequence ? [rereadItem(request, id)] : []),
  ];
};

const sendBulk = (itemApi: Api, { filters, operation, request }: NotificationItemsBulk) => {
  const { categories, spaceIds, unread } = filters;
  return itemApi[operation](request.organizationId, {
    ...(categories.length > 0 && { categories }),
    ...(spaceIds.length > 0 && { spaceIds }),
    ...(operation === 'clearAll' && unread && { unread }),
  });
};

/** What follows is told by the state that the outcome itself has made. */
const thenFollow = (state$: State$, outcome: StoreAction, follow: (state: State) => StoreAction[]) =>
  concat(of(outcome), state$.pipe(take(1), mergeMap(follow)));

const afterBulk = (
  { filters, request }: NotificationItemsBulk,
  limit: number | undefined,
  isOverlapped: boolean,
  { details, slices }: State,
): StoreAction[] => {
  const own = notificationItemsFilterKey(filters);
  const others = Object.entries(slices).filter(([key]) => key !== own);
  return [
    rereadList(request, { filters, limit }),
    ...others
      .filter(([, { loaded, loading }]) => loading || (isOverlapped && loaded))
      .map(([, list]) => rereadList(request, list)),
    ...Object.keys(details)
      .filter((id) => details[id]!.request)
      .map((id) => rereadItem(request, id)),
    recount(request),
  ];
};

export const notificationItemsEpics = {
  fetchPage: (action$: Action$, state$: State$, itemApi: Api) => {
    const listOf = (state: State, { payload }: ActionOf<typeof fetchPage>) =>
      entityOf(state.slices, notificationItemsFilterKey(payload.filters));
    return whenTaken(action$, state$, fetchPage, (state, action) => listOf(state, action)?.request).pipe(
      mergeMap(({ action, request, state }) => {
        const { filters, limit, requestedCursor: cursor } = listOf(state, action)!;
        const meta = { request, key: notificationItemsFilterKey(filters) };
        return answerRead(
          state$,
          (current) => entityOf(current.slices, meta.key)?.request === request,
          () => itemApi.list(request.organizationId, { ...filters, cursor, limit }),
          (page) => {
            if (!Array.isArray(page.data)) throw new UnreadableAnswer();
            return fetchPage.success(page, meta);
          },
          (error) => fetchPage.fail(error, meta),
        );
      }),
    );
  },

  fetchItem: (action$: Action$, state$: State$, itemApi: Api) => {
    const requestOf = (state: State, id: EntityId) => entityOf(state.details, id)?.request;
    return whenTaken(action$, state$, fetchItem, (state, { payload }) => requestOf(state, payload.id)).pipe(
      mergeMap(({ action, request }) => {
        const { id } = action.payload;
        return answerRead(
          state$,
          (state) => requestOf(state, id) === request,
          () => itemApi.item(id),
          (item) => fetchItem.success(item, { request, id }),
          (error) => fetchItem.fail(error, { request, id }),
        );
      }),
    );
  },

  fetchUnreadCount: (action$: Action$, state$: State$, itemApi: Api) =>
    whenTaken(action$, state$, fetchUnreadCount, ({ badge }) => badge.request).pipe(
      mergeMap(({ request }) =>
        answerRead(
          state$,
          ({ badge }) => badge.request === request,
          () => itemApi.unreadCount(request.organizationId),
          ({ unreadCount, unreadCountCapped = false }) =>
            fetchUnreadCount.success({ unreadCount, unreadCountCapped }, request),
          (error) => fetchUnreadCount.fail(error, request),
        ),
      ),
    ),

  updateItem: (action$: Action$, state$: State$, itemApi: Api) =>
    whenTaken(
      action$,
      state$,
      updateItem,
      (state, { payload }) => entityOf(state.mutations, payload.id)?.request,
    ).pipe(
      mergeMap((started) => {
        const { action, request } = started;
        const meta = { request, id: action.payload.id };
        return endOfWrite(
          state$,
          request,
          () => sendOperation(itemApi, action.payload),
          ({ answer, error }, state) =>
            error
              ? [updateItem.fail(error, meta), ...afterRefusal(started, state)]
              : [updateItem.success(answer, meta), ...afterOperation(started, state)],
        );
      }),
    ),

  updateAll: (action$: Action$, state$: State$, itemApi: Api) =>
    whenTaken(action$, state$, updateAll, ({ bulk }) => bulk?.request).pipe(
      mergeMap(({ request, state: atStart }) => {
        const bulk = atStart.bulk!;
        const limit = entityOf(atStart.slices, notificationItemsFilterKey(bulk.filters))?.limit;
        return endOfWrite(
          state$,
          request,
          () => sendBulk(itemApi, bulk),
          ({ error }, { bulk: pending }) => {
            if (error) {
              return thenFollow(state$, updateAll.fail(error, request), ({ slices }) =>
                Object.values(slices)
                  .filter(({ loaded }) => loaded)
                  .map((list) => rereadList(request, list)),
              );
            }
            const isOverlapped = pending?.request === request && pending.overlapped;
            return thenFollow(state$, updateAll.success(undefined, request), (state) =>
              afterBulk(bulk, limit, isOverlapped, state),
            );
          },
        );
      }),
    ),
};

const eventsOf = (pusher: PusherService, userId: EntityId, isOn$: Observable<unknown>) =>
  pusher.userChannel(userId).pipe(
    take(1),
    mergeMap((channel) =>
      isOn$.pipe(
        map((isOn) => !!isOn),
        distinctUntilChanged(),
        switchMap((isOn) =>
          isOn
            ? merge(
                pusher.on('notificationItemUpdated', channel).pipe(
                  map(({ data }) => data as unknown),
                  filter(isNotificationItemUpdatedEventData),
                  map((event) => itemUpdated(event)),
                ),
                pusher.on('notificationItemsBulkUpdated', channel).pipe(
                  map(({ data }) => data as unknown),
                  filter(isNotificationItemsBulkUpdatedEventData),
                  map((event) => itemsBulkUpdated(event)),
                ),
              )
            : EMPTY,
        ),
      ),
    ),
    catchError(() => EMPTY),
    finalize(() => {
      // Who has left the channel already, or lost the connection, has nothing more to do.
      Promise.resolve(pusher.unsubscribe(pusher.userChannelId(userId))).catch(() => undefined);
    }),
  );

export const notificationItemsLiveEpics = {
  /** Events come while the second stream says so; the channel of the member stays subscribed meanwhile. */
  userChannelEvents: (
    userId$: Observable<EntityId | undefined>,
    isOn$: Observable<unknown>,
    pusher: PusherService | undefined,
  ): Observable<StoreAction> =>
    userId$.pipe(
      distinctUntilChanged(),
      switchMap((userId) => (userId && pusher ? eventsOf(pusher, userId, isOn$) : EMPTY)),
    ),

  /** Reads what an event told to be new, as soon as no earlier read of it runs. */
  refetchUpdatedItems: (action$: Action$, state$: State$) =>
    merge(
      action$.pipe(
        isOfType(itemUpdated),
        map(({ payload }) => payload.id),
      ),
      action$.pipe(
        isOfType([fetchItem.success, fetchItem.fail]),
        map(({ meta }) => meta.id as EntityId),
      ),
    ).pipe(
      withLatestFrom(state$),
      mergeMap(([id, { details, live, organizationId }]) => {
        const promotion = entityOf(live.promotions, id);
        const isDue = promotion && !promotion.request && !entityOf(details, id)?.loading;
        return organizationId && isDue ? [fetchItem({ organizationId, id, force: true })] : [];
      }),
    ),

  reloadActiveList: (action$: Action$, state$: State$) =>
    action$.pipe(
      isOfType([
        itemUpdated,
        itemsBulkUpdated,
        resync,
        fetchPage.success,
        fetchPage.fail,
        fetchItem.success,
        updateItem.fail,
        updateItem.success,
        updateAll.success,
      ]),
      withLatestFrom(state$),
      mergeMap(([, state]) => {
        const list = notificationItemsActiveReload(state);
        if (!state.organizationId || !list) return [];
        const { filters, limit } = list;
        const { organizationId } = state;
        return [fetchPage({ organizationId, filters, limit, force: true, replace: true })];
      }),
    ),

  recountOnResync: (action$: Action$, state$: State$) =>
    action$.pipe(
      isOfType(resync),
      withLatestFrom(state$),
      mergeMap(([, { organizationId }]) =>
        organizationId ? [fetchUnreadCount({ organizationId, force: true })] : [],
      ),
    ),
};
