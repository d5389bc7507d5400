/*
 * Reduces requests, answers and changes by the member into the notification state. A request
 * stores its own object in the list, detail or badge it concerns, and an answer counts only while
 * that same object is still there, so a replaced request falls silent. Records that arrive are
 * checked against evictions, against the held version and against changes that are still running
 * before they are stored. Starting and undoing changes is left to the functions in `operations`,
 * and live events are applied after the reducer proper has run.
 */
import { ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { NotificationItem } from '@/shared/records/notificationItem';
import type { EntityId } from '@/store/core/actions';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type NotificationItemsRequest,
  type NotificationItemsUnreadCount,
  notificationItemsActions,
} from './actions';
import {
  normalizeNotificationItemsFilters,
  notificationItemMatchesFilters,
  notificationItemsFilterKey,
} from './filters';
import { applyNotificationItemOperation, compareActivityTime, withPending } from './itemOperations';
import { followLiveEvents } from './liveEvents';
import { isPendingOperation, startBulk, startOperation, undoBulk, undoOperation } from './operations';
import {
  dropEntry,
  evict,
  isOfOrganization,
  isOlderThanEviction,
  type NotificationItemDetail,
  type NotificationItemsBadge,
  type NotificationItemsSlice,
  type NotificationItemsState,
  requestFor,
  sequenceOf,
} from './state';

export type { NotificationItemsState } from './state';

const MISMATCH = 'Notification response does not match its request';

type State = NotificationItemsState;

const { fetchItem, fetchPage, fetchUnreadCount, removeAll, updateAll, updateItem } = notificationItemsActions;

/** Of two versions of a record the later one counts, and of two that are equally old the one asked for later. */
const acceptsItemSnapshot = (
  state: State,
  item: NotificationItem,
  { sequence }: NotificationItemsRequest,
) => {
  const held = entityOf(state.entities, item.id);
  if (!held) return true;
  const difference = compareActivityTime(item.updatedAt, held.updatedAt);
  // With equal times and a held sequence of 7, an answer to request 6 is turned away and one to
  // request 7 or 8 is taken.
  return difference > 0 || (difference === 0 && sequence >= sequenceOf(state, item.id));
};

/**
 * Page answers and count answers both pass through here, so whichever was asked for later wins, in
 * whatever order they arrive.
 */
const acceptCount = (
  badge: NotificationItemsBadge,
  count: Partial<NotificationItemsUnreadCount> | undefined,
  { sequence }: NotificationItemsRequest,
): NotificationItemsBadge => {
  // An older request, or an answer without a number, leaves the badge as it is, including its
  // error.
  if (sequence < badge.acceptedSequence || typeof count?.unreadCount !== 'number') return badge;
  const { unreadCount, unreadCountCapped = false } = count;
  return {
    ...badge,
    data: { unreadCount, unreadCountCapped },
    loaded: true,
    error: undefined,
    acceptedSequence: sequence,
  };
};

const withSlice = (state: State, key: string, list: NotificationItemsSlice): State => ({
  ...state,
  slices: { ...state.slices, [key]: list },
});

const withDetail = (state: State, id: EntityId, detail: NotificationItemDetail): State => ({
  ...state,
  details: { ...state.details, [id]: detail },
});

/**
 * Dropping the request means that no further answer can match this list. Without an `error`
 * argument an earlier error is cleared, while ids and cursor stay.
 */
const endPage = (list: NotificationItemsSlice, error?: ApiError): NotificationItemsSlice => ({
  ...list,
  loading: false,
  request: undefined,
  error,
});

export const createNotificationItemsReducer = (
  initialState: State,
  adapter: EntityAdapter<NotificationItem>,
) => {
  // Starts again from the initial state, so requests that were stored until now are forgotten and
  // their late answers match nothing. The epoch goes up by one each time.
  const reset = (state: State, organizationId?: EntityId): State => ({
    ...initialState,
    organizationId,
    epoch: state.epoch + 1,
  });

  // Stamps each item with the sequence of the request that brought it. The stamp decides between
  // equally old versions, and it keeps the undo of an earlier change from writing over this
  // record.
  const store = (state: State, items: readonly NotificationItem[], sequence: number): State => ({
    ...adapter.upsertMany(items, state),
    itemRequestSequences: {
      ...state.itemRequestSequences,
      ...Object.fromEntries(items.map(({ id }) => [id, sequence])),
    },
  });

  return createEntityReducer(initialState, adapter, notificationItemsActions)
    .handleAction(fetchPage, (state, action) => {
      const { organizationId, filters, force, limit, next, replace } = action.payload;
      const key = notificationItemsFilterKey(filters);
      const list = entityOf(state.slices, key);
      // A next page needs a loaded list that still has a cursor. A first page is fetched if the
      // list is not loaded yet or if `force` is set.
      const isReady = next ? list?.loaded && list.nextCursor !== null : !list?.loaded || force;
      if (!isOfOrganization(state, organizationId) || (list?.loading && !replace) || !isReady) return state;
      const request = requestFor(state, action);
      // The defaults stand before `...list`, so a list that exists keeps its ids on show while it
      // loads again. `requestedCursor` stays undefined for a first page, which tells the answer
      // whether to replace or to append.
      return withSlice({ ...state, requestSequence: request.sequence }, key, {
        ids: [],
        nextCursor: null,
        complete: false,
        loaded: false,
        ...list,
        filters: normalizeNotificationItemsFilters(filters),
        loading: true,
        error: undefined,
        requestedCursor: next ? (list?.nextCursor ?? undefined) : undefined,
        limit,
        request,
      });
    })
    .handleAnswer(fetchPage.success, (state, { payload: page, meta: { key, request } }) => {
      const list = entityOf(state.slices, key);
      if (list?.request !== request) return state;
      // One record of another organization rejects the whole page: nothing is stored, and the ids
      // shown so far stay next to the error. An empty page passes.
      if (!page.data.every(({ organizationId }) => isOfOrganization(state, organizationId))) {
        return withSlice(state, key, endPage(list, new ApiError(new Error(MISMATCH))));
      }
      // An item that was evicted after this page was asked for must not come back with it.
      const candidates = page.data.filter(({ id }) => !isOlderThanEviction(state, id, request));
      // An outdated version is not stored, but its id can still join the list through
      // `candidates`, where the newer held record is shown for it.
      const accepted = candidates.filter((item) => acceptsItemSnapshot(state, item, request));
      const shown = accepted.map((item) => withPending(state, item));
      // `withPending` returns another object when a running change alters the item, so identity
      // shows which records stand just as the service sent them.
      const asTold = new Set(shown.filter((item, i) => item === accepted[i]).map(({ id }) => id));
      const next = store(state, shown, request.sequence);
      // What a change that runs has taken out of the list must not come back with an answer that does not know of it.
      const keepsInSlice = ({ id }: NotificationItem) =>
        asTold.has(id) ||
        !entityOf(state.entities, id) ||
        list.ids.includes(id) ||
        notificationItemMatchesFilters(entityOf(next.entities, id)!, list.filters);
      // A first page replaces the ids and a next page adds to them: `[a, b]` followed by a page of
      // `[b, c]` becomes `[a, b, c]`.
      const before = list.requestedCursor === undefined ? [] : list.ids;
      // An answer without a cursor counts as the last page and marks the list as complete.
      const nextCursor = page.meta?.nextCursor ?? null;
      return {
        ...withSlice(next, key, {
          ...endPage(list),
          ids: [...new Set([...before, ...candidates.filter(keepsInSlice).map(({ id }) => id)])],
          nextCursor,
          complete: nextCursor === null,
          loaded: true,
        }),
        badge: acceptCount(state.badge, page.meta, request),
      };
    })
    .handleAnswer(fetchPage.fail, (state, { payload: error, meta: { key, request } }) => {
      const list = entityOf(state.slices, key);
      // What was loaded before stays visible after a failure; only the loading state and the error
      // change.
      return list?.request === request ? withSlice(state, key, endPage(list, error)) : state;
    })
    .handleAction(fetchItem, (state, action) => {
      const { organizationId, id, force, replace } = action.payload;
      const detail = entityOf(state.details, id);
      // Both `force` and `replace` are needed to displace a request that is running; `force` alone
      // only reloads a detail that is at rest.
      const isBusy = detail?.loading && !(force && replace);
      if (!isOfOrganization(state, organizationId) || isBusy || (detail?.loaded && !force)) return state;
      const request = requestFor(state, action);
      return withDetail({ ...state, requestSequence: request.sequence }, id, {
        loaded: detail?.loaded ?? false,
        loading: true,
        request,
      });
    })
    .handleAnswer(fetchItem.success, (state, { payload: item, meta: { id, request } }) => {
      const detail = entityOf(state.details, id);
      if (detail?.request !== request) return state;
      // An answer for another item or organization is not stored. `loaded` keeps its value, since
      // the record held before is untouched.
      if (item.id !== id || !isOfOrganization(state, item.organizationId)) {
        const error = new ApiError(new Error(MISMATCH));
        return withDetail(state, id, { loaded: detail.loaded, loading: false, error });
      }
      // The item was evicted while the request ran, so the answer is dropped and the detail counts
      // as not loaded, which lets a later request fetch it again.
      if (isOlderThanEviction(state, id, request)) {
        return withDetail(state, id, { loaded: false, loading: false });
      }
      // If the held version is newer it stays, and the detail still counts as loaded because there
      // is a record to show.
      const next = acceptsItemSnapshot(state, item, request)
        ? store(state, [withPending(state, item)], request.sequence)
        : state;
      return withDetail(next, id, { loaded: true, loading: false });
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta: { id, request } }) => {
      if (entityOf(state.details, id)?.request !== request) return state;
      // A denied request takes the record away; any other failure leaves it in place and only
      // notes the error.
      const isGone = isDeniedApiError(error);
      return withDetail(isGone ? evict(state, id) : state, id, { loaded: false, loading: false, error });
    })
    .handleAction(fetchUnreadCount, (state, action) => {
      const { organizationId, force } = action.payload;
      // With `force` a new count displaces the running one, whose answer then no longer matches
      // `badge.request`.
      if (!isOfOrganization(state, organizationId) || (state.badge.loading && !force)) return state;
      const request = requestFor(state, action);
      return {
        ...state,
        requestSequence: request.sequence,
        badge: { ...state.badge, loading: true, error: undefined, request },
      };
    })
    .handleAnswer(fetchUnreadCount.success, (state, { payload: count, meta: request }) =>
      state.badge.request === request
        ? {
            ...state,
            badge: { ...acceptCount(state.badge, count, request), loading: false, request: undefined },
          }
        : state,
    )
    .handleAction(fetchUnreadCount.fail, (state, { payload: error, meta: request }) =>
      state.badge.request === request
        ? { ...state, badge: { ...state.badge, loading: false, request: undefined, error } }
        : state,
    )
    .handleAction(updateItem, startOperation)
    .handleAnswer(updateItem.success, (state, { payload: item, meta }) => {
      const { id, request } = meta;
      // A later change to the same item has taken over the entry, so this answer says nothing
      // about what is shown now.
      if (!isPendingOperation(state, meta)) return state;
      // The entry goes even if the answer brings no item or an outdated one. The record then stays
      // as the change has shown it.
      const next = { ...state, mutations: dropEntry(state.mutations, id) };
      const isTaken =
        item?.id === id &&
        isOfOrganization(state, item.organizationId) &&
        !isOlderThanEviction(state, id, request) &&
        acceptsItemSnapshot(state, item, request);
      return isTaken ? adapter.upsertOne(applyNotificationItemOperation(item, 'readOnOpen'), next) : next;
    })
    .handleAnswer(updateItem.fail, undoOperation)
    .handleAction(updateAll, startBulk)
    .handleAnswer(updateAll.success, (state, { meta: request }) =>
      state.bulk?.request === request ? { ...state, bulk: undefined } : state,
    )
    .handleAnswer(updateAll.fail, undoBulk)
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction(workspaceEndActions, (state) => reset(state))
    .handleAction(removeAll, (state) => reset(state, state.organizationId));
};

type Reduce = (state: State | undefined, action: { type: string }) => State;

/** The slice's reducer, which also follows what happens elsewhere. */
export const withNotificationItemsLiveEvents =
  (reduce: Reduce): Reduce =>
  (state, action) => {
    // The live events need the state from before and after the action. On the very first call
    // there is none before, so the new state stands for both.
    const next = reduce(state, action);
    return followLiveEvents(state ?? next, next, action);
  };
