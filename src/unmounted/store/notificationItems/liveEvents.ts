/*
 * Works out what live events and the answers to requests mean for the notification state, after
 * the slice's own reducer has run. followLiveEvents gets the state from before and after that step
 * and picks what to do by the action. Events and requests are numbered from one counter,
 * requestSequence, and the status an event told is kept in live.states with its number, so that an
 * answer to an earlier request can be recognised and corrected. Notifications that an event
 * announces without their contents wait in live.promotions for a read. Lists in doubt are dropped,
 * except the active one, for which live.reloadActive asks for a new read.
 */
import type { NotificationItem } from '@/shared/records/notificationItem';
import { type ActionOf, type EntityId, isActionOf } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import {
  type NotificationItemsBulkUpdatedEvent,
  type NotificationItemsRequest,
  type NotificationItemUpdatedEvent,
  notificationItemsActions,
  notificationItemsLiveActions,
} from './actions';
import { type NormalFilters, notificationItemMatchesFilters, notificationItemsFilterKey } from './filters';
import { asRead, compareActivityTime, withPending } from './itemOperations';
import { isPendingOperation } from './operations';
import {
  changeEach,
  changeSlices,
  dropEntry,
  isOfOrganization,
  type NotificationItemPromotion,
  type NotificationItemsLiveState,
  type NotificationItemsSlice,
  type NotificationItemsState,
  replaceItems,
  sequenceOf,
  withoutId,
} from './state';

// What happens elsewhere: events tell of it, in any order with the answers to what was asked here.

type State = NotificationItemsState;
type Action = { type: string };
type Status = NotificationItem['state'];

const { fetchItem, fetchPage, updateAll, updateItem } = notificationItemsActions;
const { itemUpdated, itemsBulkUpdated, listHidden, listShown, resync } = notificationItemsLiveActions;

/**
 * Merges one level deep: a record such as promotions or states is replaced whole, so callers
 * spread the old one into what they pass.
 */
const withLive = (state: State, changes: Partial<NotificationItemsLiveState>): State => ({
  ...state,
  live: { ...state.live, ...changes },
});

/**
 * With no list shown, activeKey is undefined and equals no key, so every list counts as hidden.
 */
const isActive = ({ live }: State, key: string) => key === live.activeKey;

/** Drops the lists that may have become wrong; the one that is looked at stays and is read again. */
const withWrongLists = (state: State, isWrong: (list: NotificationItemsSlice) => boolean): State => {
  // The keys are collected before anything is dropped, because the last line must still know
  // whether the active list was among them.
  const wrong = Object.keys(state.slices).filter((key) => isWrong(state.slices[key]!));
  const next = changeSlices(state, (list, key) =>
    wrong.includes(key) && !isActive(state, key) ? undefined : list,
  );
  return wrong.some((key) => isActive(state, key)) ? withLive(next, { reloadActive: true }) : next;
};

/**
 * The flag is set outright, not only raised: with no active list it becomes false, since nothing
 * is left to read again.
 */
const withoutHiddenLists = (state: State): State =>
  withLive(
    changeSlices(state, (list, key) => (isActive(state, key) ? list : undefined)),
    { reloadActive: state.live.activeKey !== undefined },
  );

/** For when nobody tells what has changed: whatever is not looked at is forgotten. */
const withHiddenSlicesDropped = (state: State): State => {
  // Promotions outlive the lists but lose their request. The answer to a read that already runs
  // then no longer fulfils them in onItemRead; they wait for a read that begins after this point.
  const next = withoutHiddenLists(state);
  const promotions = changeEach(next.live.promotions, ({ request: _earlier, ...promotion }) => promotion);
  return withLive(next, { promotions });
};

/** A refusal then restores no place in a list, and leads to a new read. */
const withRollbacksInvalidated = (state: State): State => ({
  ...state,
  mutations: changeEach(state.mutations, (mutation) => ({ ...mutation, resync: true, removedFrom: {} })),
  bulk: state.bulk && { ...state.bulk, previous: {}, previousIds: {}, rebased: {} },
});

/** An event's count is the newest there is: changes that run no longer undo what they did to it. */
const withEventBadge = (
  state: State,
  { unreadCount, unreadCountCapped }: NotificationItemUpdatedEvent | NotificationItemsBulkUpdatedEvent,
): State => {
  // The count takes a number of its own, higher than that of requests numbered so far, so
  // acceptedSequence marks it as newer than their answers. Running changes give up their
  // badgeDelta for the same reason: taking it back after a refusal would falsify a count that
  // never included it, so they ask for a recount instead.
  const sequence = state.requestSequence + 1;
  return {
    ...state,
    requestSequence: sequence,
    badge: {
      ...state.badge,
      data: { unreadCount, unreadCountCapped },
      loaded: true,
      error: undefined,
      acceptedSequence: sequence,
    },
    mutations: changeEach(state.mutations, (mutation) =>
      mutation.badgeDelta === 0 ? mutation : { ...mutation, badgeDelta: 0, recount: true },
    ),
  };
};

/**
 * An answer under way may have been put together before or after the event, so a list that loads
 * can be trusted to show neither.
 */
const withInFlightListsInvalidated = (state: State) => withWrongLists(state, ({ loading }) => loading);

/** The lists that the notification has joined elsewhere do not hold it yet. */
const withJoinedListsRefreshed = (
  state: State,
  id: EntityId,
  mayMatch: (filters: NormalFilters) => boolean,
) =>
  withWrongLists(
    state,
    ({ filters, ids, loaded, loading }) => (loaded || loading) && !ids.includes(id) && mayMatch(filters),
  );

/** A refusal must not put the notification back into lists that its new status has taken it out of. */
const withRollbackPruned = (state: State, item: NotificationItem): State => ({
  ...state,
  mutations: changeEach(state.mutations, (mutation, id) => {
    // Only the places remembered for this notification are looked at. A place goes when its list
    // is held and the new status no longer matches that list's filters; for a list that is not
    // held there are no filters to ask, so its place stays.
    if (id !== item.id) return mutation;
    const removedFrom = changeEach(mutation.removedFrom, (place, key) => {
      const list = entityOf(state.slices, key);
      return !list || notificationItemMatchesFilters(item, list.filters) ? place : undefined;
    });
    // The comparison is by identity, so a mutation stays the same object when changeEach hands
    // back the same record.
    return removedFrom === mutation.removedFrom ? mutation : { ...mutation, removedFrom };
  }),
});

/**
 * Does for a running change of all what withRollbackPruned does for single ones. Here whole id
 * lists are remembered, so the notification is filtered out of those that its status no longer
 * fits, and the other ids keep their order.
 */
const withBulkRollbackPruned = (state: State, item: NotificationItem): State => {
  const { bulk } = state;
  if (!bulk) return state;
  const previousIds = changeEach(bulk.previousIds, (ids, key) => {
    const list = entityOf(state.slices, key);
    const isLeft = list && ids.includes(item.id) && !notificationItemMatchesFilters(item, list.filters);
    return isLeft ? ids.filter((id) => id !== item.id) : ids;
  });
  return { ...state, bulk: { ...bulk, previousIds } };
};

/**
 * An event tells a status but no counts. Leaving unread can be worked out with asRead; returning
 * to unread sets the status alone and leaves the old counts, which is why onItemUpdated then asks
 * for a read.
 */
const withState = (item: NotificationItem, status: Status): NotificationItem => {
  if (item.state === status) return item;
  return status === 'unread' ? { ...item, state: status } : { ...asRead(item), state: status };
};

/** As far as an event tells: its notification's categories are not known. */
const eventMayMatch =
  ({ spaceId, status }: NotificationItemUpdatedEvent) =>
  (filters: NormalFilters) =>
    (filters.status === 'cleared') === (status === 'cleared') &&
    (!filters.unread || status === 'unread') &&
    (filters.spaceIds.length === 0 || filters.spaceIds.includes(spaceId));

/** Lists run from the newest to the oldest. */
const listsBefore = (a: NotificationItem, b: NotificationItem) => {
  // The difference is positive when a is newer. Equal times are settled by the greater id, so the
  // order does not depend on which of the two is asked first. An unreadable time gives NaN, for
  // which both comparisons are false, and a is not placed before b.
  const difference = compareActivityTime(a.updatedAt, b.updatedAt);
  return difference > 0 || (difference === 0 && a.id > b.id);
};

/** Puts the notification where it belongs in every list that shows it. */
const withPromoted = (state: State, item: NotificationItem, isTop = false): State => {
  const matches = ({ filters }: NotificationItemsSlice) => notificationItemMatchesFilters(item, filters);
  // A matching list that still loads may get an answer without the notification at its new place,
  // so it is dropped or, if active, read again.
  const next = withWrongLists(state, (list) => list.loading && matches(list));
  return changeSlices(next, (list) => {
    if (!list.loaded) return list;
    // The notification is taken out first, so that its old place does not shift the index found
    // below. A list it no longer matches is left with it removed.
    const ids = list.ids.filter((id) => id !== item.id);
    if (!matches(list)) return ids.length === list.ids.length ? list : { ...list, ids };
    // Finds the first held notification that is older; ids without an entity are passed over. With
    // a from second 9 and b from second 3, one from second 5 gets index 1 and stands between them.
    // When none is older it goes to the end.
    const follower = ids.findIndex((id) => {
      const other = entityOf(state.entities, id);
      return other && listsBefore(item, other);
    });
    const place = isTop ? 0 : follower < 0 ? ids.length : follower;
    return { ...list, ids: [...ids.slice(0, place), item.id, ...ids.slice(place)] };
  });
};

/**
 * A settled approval is never stale, whatever its time. Other events are stale when older than the
 * notification held, and a status also when older than the last status told, which matters when
 * the notification itself is not held or has an older time. Equal times pass.
 */
const isStale = (state: State, { id, reason, updatedAt }: NotificationItemUpdatedEvent) => {
  if (reason === 'approvalSettled') return false;
  const item = entityOf(state.entities, id);
  const isOlder = item !== undefined && compareActivityTime(updatedAt, item.updatedAt) < 0;
  const changedAt = entityOf(state.live.statusChangedAt, id);
  const isOvertaken = changedAt !== undefined && compareActivityTime(updatedAt, changedAt) < 0;
  return isOlder || (reason === 'statusChanged' && isOvertaken);
};

/**
 * The mask remembers a told status together with its number, and moves requestSequence on to that
 * number. Later requests then rank above it and earlier ones below, which is what
 * onSnapshotsAccepted relies on.
 */
const withMask = (state: State, id: EntityId, status: Status, sequence: number): State =>
  withLive(
    { ...state, requestSequence: sequence },
    {
      states: { ...state.live.states, [id]: { state: status, sequence } },
    },
  );

const withStatusChanged = (state: State, event: NotificationItemUpdatedEvent): State => {
  const { id, status } = event;
  const sequence = state.requestSequence + 1;
  const held = entityOf(state.entities, id);
  // Without the notification there is nothing to rewrite. The mask waits for an answer that brings
  // it, and lists that might show it are judged by the event alone.
  if (!held) {
    return withJoinedListsRefreshed(withMask(state, id, status, sequence), id, eventMayMatch(event));
  }
  // Two versions are kept apart: live is what the event tells, shown is the same with running
  // changes laid over it. The state holds shown, while the rollbacks are pruned by live, because
  // that is what remains if those changes are refused.
  const live = withState(held, status);
  const shown = withPending(state, live);
  const written = {
    ...replaceItems(withMask(state, id, live.state, sequence), [shown]),
    itemRequestSequences: { ...state.itemRequestSequences, [id]: sequence },
  };
  const next = withBulkRollbackPruned(withRollbackPruned(written, live), live);
  const matches = (filters: NormalFilters) => notificationItemMatchesFilters(shown, filters);
  // Only crossing between archived and not archived takes it out of lists. One that merely became
  // read stays in a list of unread ones, so it does not vanish while someone looks at it.
  const hasMoved = (held.state === 'cleared') !== (shown.state === 'cleared');
  const left = hasMoved
    ? changeSlices(next, (list) => (matches(list.filters) ? list : withoutId(list, id)))
    : next;
  return withJoinedListsRefreshed(left, id, matches);
};

const withPromotion = (state: State, id: EntityId, promotion: NotificationItemPromotion) =>
  withLive(state, { promotions: { ...state.live.promotions, [id]: promotion } });

const onItemUpdated = (before: State, event: NotificationItemUpdatedEvent): State => {
  // The order matters here: an event of another organization changes nothing, but a stale one
  // still delivers its count, so the badge is written before isStale is asked.
  if (!isOfOrganization(before, event.organizationId)) return before;
  const { id, reason, status, updatedAt } = event;
  const state = withEventBadge(before, event);
  if (isStale(state, event)) return state;
  const held = entityOf(state.entities, id);

  // These events announce activity but not the contents, so a promotion is noted and fulfilled by
  // onItemRead. If the notification is not held and no list has loaded, there is no place to bring
  // it to, and only lists that are loading are in doubt.
  if (reason !== 'statusChanged') {
    const isShown = held || Object.values(state.slices).some(({ loaded }) => loaded);
    return isShown
      ? withPromotion(state, id, { top: reason === 'approvalSettled' })
      : withInFlightListsInvalidated(state);
  }

  const statusChangedAt = { ...state.live.statusChangedAt, [id]: updatedAt };
  const next = withStatusChanged(withLive(state, { statusChangedAt }), event);
  if (!held || held.state === 'unread' || status !== 'unread') return next;
  // Its new counts and labels are not known yet.
  const { request: _earlier, ...promotion } = entityOf(state.live.promotions, id) ?? { keepPosition: true };
  return withPromotion(next, id, promotion);
};

/** Keeps what an event told from being undone by answers to earlier requests. */
const onSnapshotsAccepted = (
  state: State,
  items: readonly NotificationItem[],
  { sequence }: NotificationItemsRequest,
): State =>
  items.reduce((current, { id, state: status }) => {
    // Suppose the counter stands at 5 when a status event arrives: its count takes 6 and its mask
    // 7. An answer to request 5 is then corrected by the mask, while an answer to request 8 may
    // replace or remove it.
    const mask = entityOf(current.live.states, id);
    if (!mask) return current;
    const written = sequenceOf(current, id);
    const pending = [entityOf(current.mutations, id), current.bulk];
    const isAfterPending = pending.some((change) => change && change.request.sequence < sequence);
    // The answer is newer than the mask but a change is still running over it. What the server
    // said is kept as the new mask, so that onMaskedStatusSettled can compare it once that change
    // has ended.
    if (sequence > mask.sequence && isAfterPending && written <= sequence) {
      const states = { ...current.live.states, [id]: { state: status, sequence } };
      return withLive(current, { states });
    }
    // A newer answer, or a newer write to the notification, has taken over from the event, and the
    // mask has done its work.
    if (sequence > mask.sequence || written > mask.sequence) {
      return withLive(current, { states: dropEntry(current.live.states, id) });
    }
    // The answer is older than the event. The told status is put back, with running changes laid
    // over it again.
    const held = entityOf(current.entities, id);
    return held && held.state !== mask.state
      ? replaceItems(current, [withPending(current, withState(held, mask.state))])
      : current;
  }, state);

/** A change that is confirmed or refused shows what an event told meanwhile only after a new read. */
const onMaskedStatusSettled = (
  state: State,
  ids: readonly EntityId[],
  { sequence }: NotificationItemsRequest,
) => {
  // A mask counts only if it was set after the change was asked for and differs from the status
  // now shown. One such notification is enough to put the lists in doubt.
  const isHidden = (id: EntityId) => {
    const mask = entityOf(state.live.states, id);
    return mask && mask.sequence > sequence && mask.state !== entityOf(state.entities, id)?.state;
  };
  return ids.some(isHidden) ? withoutHiddenLists(state) : state;
};

/** What was taken back may be wrong. */
const onUntrustedRollback = (
  before: State,
  state: State,
  { meta }: ActionOf<typeof updateItem.fail>,
): State =>
  entityOf(before.mutations, meta.id)?.resync && state.live.activeKey !== undefined
    ? withLive(state, { reloadActive: true })
    : state;

const onOperationEnded = (
  before: State,
  state: State,
  action: ActionOf<typeof updateItem.success | typeof updateItem.fail>,
): State => {
  // The reducer has already settled the change in state, so only before can tell whether it was
  // still the current one. The end of an overtaken change has no effect here.
  if (!isPendingOperation(before, action.meta)) return state;
  const next = isActionOf(updateItem.fail, action) ? onUntrustedRollback(before, state, action) : state;
  return onMaskedStatusSettled(next, [action.meta.id], action.meta.request);
};

/** Ties the read of a notification to what is to become of it, and places it once it is there. */
const onItemRead = (
  state: State,
  action: ActionOf<typeof fetchItem | typeof fetchItem.success | typeof fetchItem.fail>,
): State => {
  if (isActionOf(fetchItem, action)) {
    const { id } = action.payload;
    // The promotion is tied only if the details took up this very action; a fetch that started no
    // request of its own must not claim it.
    const request = entityOf(state.details, id)?.request;
    const promotion = entityOf(state.live.promotions, id);
    return promotion && request?.action === action
      ? withPromotion(state, id, { ...promotion, request })
      : state;
  }
  const { id, request } = action.meta;
  const promotion = entityOf(state.live.promotions, id);
  // Only the tied request may end the promotion. An answer to an earlier read, or one that came
  // after the tie was cut, leaves it waiting. A failed read ends it too, but places nothing.
  if (!promotion?.request || promotion.request !== request) return state;
  const next = withLive(state, { promotions: dropEntry(state.live.promotions, id) });
  const item = entityOf(state.entities, id);
  return isActionOf(fetchItem.success, action) && item && !promotion.keepPosition
    ? withPromoted(next, item, promotion.top)
    : next;
};

/** The list that is looked at is being read again. */
const onPageRead = (state: State, action: ActionOf<typeof fetchPage>): State => {
  // The flag is lowered only when the first page of the active list is really being read: a next
  // page would not correct what is already shown, and a fetch the slice did not take up brings no
  // answer.
  const { filters, next, organizationId } = action.payload;
  const { activeKey, reloadActive } = state.live;
  const key = notificationItemsFilterKey(filters);
  const isReload = reloadActive && !next && key === activeKey && isOfOrganization(state, organizationId);
  const isTaken = entityOf(state.slices, key)?.request?.action === action;
  return isReload && isTaken ? withLive(state, { reloadActive: false }) : state;
};

/** A list of archived notifications holds no other, and the other way round. */
const isMisplaced = (state: State, { filters }: NotificationItemsSlice, id: EntityId) => {
  // An id without an entity is not called misplaced, as its status is unknown.
  const item = entityOf(state.entities, id);
  return !!item && (item.state === 'cleared') !== (filters.status === 'cleared');
};

/**
 * Must run after onSnapshotsAccepted. The page may list a notification as active that a mask has
 * just set back to archived, and only the corrected status shows that it does not belong here.
 */
const onPageAccepted = (state: State, key: string): State =>
  changeSlices(state, (list, other) => {
    if (other !== key) return list;
    const ids = list.ids.filter((id) => !isMisplaced(state, list, id));
    return ids.length === list.ids.length ? list : { ...list, ids };
  });

/**
 * A single read can reveal a move between archived and active, so the notification leaves each
 * held list on the wrong side of it.
 */
const onItemAccepted = (state: State, id: EntityId): State =>
  changeSlices(state, (list) => (isMisplaced(state, list, id) ? withoutId(list, id) : list));

/**
 * Showing the same list again keeps a reload that is still due; turning to another list, or to
 * none, cancels it.
 */
const onListShown = (state: State, activeKey: string | undefined) =>
  activeKey === state.live.activeKey ? state : withLive(state, { activeKey, reloadActive: false });

const isAnswer = isActionOf([
  fetchPage.success,
  fetchItem.success,
  fetchItem.fail,
  updateItem.success,
  updateItem.fail,
  updateAll.success,
]);

/** What follows from an action, once the slice's own reducer has made `state` of `before`. */
export const followLiveEvents = (before: State, state: State, action: Action): State => {
  // The branches below read the request out of meta, so an answer that came without one is left to
  // the slice's own reducer.
  if (isAnswer(action) && !action.meta) return state;
  if (isActionOf(itemUpdated, action)) return onItemUpdated(state, action.payload);
  if (isActionOf(itemsBulkUpdated, action)) {
    return isOfOrganization(state, action.payload.organizationId)
      ? withRollbacksInvalidated(withHiddenSlicesDropped(withEventBadge(state, action.payload)))
      : state;
  }
  if (isActionOf(resync, action)) {
    return state.organizationId ? withRollbacksInvalidated(withHiddenSlicesDropped(state)) : state;
  }
  if (isActionOf(fetchPage, action)) return onPageRead(state, action);
  if (isActionOf(fetchPage.success, action)) {
    const { key, request } = action.meta;
    return onPageAccepted(onSnapshotsAccepted(state, action.payload.data, request), key);
  }
  if (isActionOf(fetchItem.success, action)) {
    const { id, request } = action.meta;
    // Runs from the inside out: first the status is corrected by its mask, then wrong lists lose
    // the notification, and only then is it put in its place by its final status.
    return onItemRead(onItemAccepted(onSnapshotsAccepted(state, [action.payload], request), id), action);
  }
  if (isActionOf([fetchItem, fetchItem.fail], action)) {
    return onItemRead(state, action as ActionOf<typeof fetchItem.fail>);
  }
  if (isActionOf([updateItem.success, updateItem.fail], action)) {
    return onOperationEnded(before, state, action as ActionOf<typeof updateItem.success>);
  }
  if (isActionOf(updateAll.success, action)) {
    // The reducer may already have cleared bulk, so before tells whether this answer belongs to
    // the change that was running. It can have touched any notification, hence all masks are
    // compared.
    const isTaken = before.bulk?.request === action.meta;
    return isTaken ? onMaskedStatusSettled(state, Object.keys(state.live.states), action.meta) : state;
  }
  if (isActionOf(listShown, action) && isOfOrganization(state, action.payload.organizationId)) {
    return onListShown(state, notificationItemsFilterKey(action.payload.filters));
  }
  if (isActionOf(listHidden, action) && isOfOrganization(state, action.payload.organizationId)) {
    return onListShown(state, undefined);
  }
  return state;
};
