/*
 * Computes the state for changes to one item or to many, when they start and when they fail. A
 * start writes the expected result into the records and lists, and keeps in `mutations` or `bulk`
 * what an undo needs. An undo acts only if its request is still the stored one, and restores a
 * record only if its sequence number shows no later write. Single and bulk changes can run at the
 * same time, so each start also marks or adapts what the other has kept.
 */
import { isDeniedApiError } from '@/api/http/ApiError';
import type { NotificationItem } from '@/shared/records/notificationItem';
import type { ActionOf, EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import type {
  NotificationItemOperation,
  NotificationItemsRequest,
  notificationItemsActions,
} from './actions';
import { normalizeNotificationItemsFilters, notificationItemMatchesFilters } from './filters';
import { applyNotificationItemOperation, BULK_STEPS, bulkScope } from './itemOperations';
import {
  changeEach,
  changeSlices,
  dropEntry,
  evict,
  isOfOrganization,
  type NotificationItemRecipientState,
  type NotificationItemsBadge,
  type NotificationItemsSlice,
  type NotificationItemsState,
  replaceItems,
  requestFor,
  sequenceOf,
  withoutId,
} from './state';

// Changes by the member: they show at once and are taken back when the service refuses them.

type State = NotificationItemsState;
type Actions = typeof notificationItemsActions;

/** The highest number that the badge counts up to. */
const MOST_UNREAD = 99;

/**
 * These are the fields that an undo puts back; the rest of the record stays as it is by then.
 */
const recipientState = ({
  state,
  unreadStoryCount,
  primaryStory,
  display,
}: NotificationItem): NotificationItemRecipientState => ({ state, unreadStoryCount, primaryStory, display });

const isUnread = ({ state }: NotificationItem) => Number(state === 'unread');
/**
 * Gives 1 when the item becomes unread, -1 when it stops being so and 0 otherwise.
 */
const unreadDelta = (before: NotificationItem, after: NotificationItem) => isUnread(after) - isUnread(before);
const isCleared = ({ state }: NotificationItem) => state === 'cleared';

/** Nothing when the badge cannot tell, and has to be counted anew. */
const adjustBadge = (
  badge: NotificationItemsBadge,
  delta: number,
  sequence: number,
): NotificationItemsBadge | undefined => {
  // A capped count only says that there are more than it shows, so one more or less cannot be
  // worked out from it.
  if (!badge.data || badge.data.unreadCountCapped) return undefined;
  // With 99 shown, a delta of 1 makes 100, which is stored as 99 and capped. With 0 shown, a delta
  // of -1 stays at 0.
  const count = Math.max(0, badge.data.unreadCount + delta);
  return {
    ...badge,
    data: { unreadCount: Math.min(count, MOST_UNREAD), unreadCountCapped: count > MOST_UNREAD },
    acceptedSequence: Math.max(badge.acceptedSequence, sequence),
  };
};

/** What is read stays where it is, unless it was opened: then a list of unread ones lets it go. */
const leavesSlice = (
  before: NotificationItem,
  after: NotificationItem,
  { filters, ids }: NotificationItemsSlice,
  operation?: NotificationItemOperation,
) =>
  (isCleared(before) !== isCleared(after) || operation === 'readOnOpen') &&
  ids.includes(before.id) &&
  !notificationItemMatchesFilters(after, filters);

/** The record, as long as nothing has written it since this request. */
const restorable = (state: State, id: EntityId, { sequence }: NotificationItemsRequest) =>
  sequenceOf(state, id) === sequence ? entityOf(state.entities, id) : undefined;

/**
 * Puts `b` back at place 1 of `[a, c]` to give `[a, b, c]`. If the list has become shorter than
 * the place, the id goes to the end, and an id that is already there is not added twice.
 */
const restoreAt = (ids: EntityId[], id: EntityId, place: number) =>
  ids.includes(id) ? ids : [...ids.slice(0, place), id, ...ids.slice(place)];

export const startOperation = (state: State, action: ActionOf<Actions['updateItem']>): State => {
  const { organizationId, id, operation } = action.payload;
  const item = entityOf(state.entities, id);
  // Without a held record there is nothing to show or to restore, so no mutation is stored and a
  // later failure finds nothing to undo.
  if (!isOfOrganization(state, organizationId) || !item) return state;

  const request = requestFor(state, action);
  const changed = applyNotificationItemOperation(item, operation);
  const delta = unreadDelta(item, changed);
  // An undefined badge has two meanings: the delta is 0, or the count cannot be adjusted.
  // `recount` below is set only for the second, and `badgeDelta` stays 0 so that an undo does not
  // subtract what was never added.
  const badge = delta === 0 ? undefined : adjustBadge(state.badge, delta, request.sequence);
  const left = Object.entries(state.slices).filter(([, list]) => leavesSlice(item, changed, list, operation));
  // The places are taken before the id is removed, so that an undo can put it back where it stood.
  const removedFrom = Object.fromEntries(left.map(([key, { ids }]) => [key, ids.indexOf(id)]));
  // A second change replaces the entry of the first, whose answer is then ignored. Its `previous`
  // is the record as the first change showed it, which the service may have refused; `resync`
  // marks that case.
  const isSecond = entityOf(state.mutations, id) !== undefined;
  const mutation = {
    request,
    operation,
    previous: recipientState(item),
    badgeDelta: badge ? delta : 0,
    recount: delta !== 0 && !badge,
    resync: isSecond,
    overlapped: isSecond || state.bulk !== undefined,
    removedFrom,
  };
  // The item gets the sequence number of this request, the one that `restorable` compares on
  // failure. A bulk change that is running is marked as overlapped too.
  return {
    ...changeSlices(replaceItems(state, [changed]), (list, key) =>
      key in removedFrom ? withoutId(list, id) : list,
    ),
    requestSequence: request.sequence,
    itemRequestSequences: { ...state.itemRequestSequences, [id]: request.sequence },
    badge: badge ?? state.badge,
    mutations: { ...state.mutations, [id]: mutation },
    bulk: state.bulk && { ...state.bulk, overlapped: true },
  };
};

/**
 * Compares the request object and not just the id, so the answer to an earlier change of the same
 * item does not end a later one.
 */
export const isPendingOperation = (
  { mutations }: State,
  { id, request }: { id: EntityId; request: NotificationItemsRequest },
) => entityOf(mutations, id)?.request === request;

export const undoOperation = (
  state: State,
  { payload: error, meta }: ActionOf<Actions['updateItemFail']>,
): State => {
  const { id } = meta;
  const mutation = entityOf(state.mutations, id);
  if (!mutation || !isPendingOperation(state, meta)) return state;
  const ended = { ...state, mutations: dropEntry(state.mutations, id) };
  // When access is denied the item is evicted, as there is no point in restoring a record that the
  // member may not see.
  if (isDeniedApiError(error)) return evict(ended, id);

  const { badgeDelta, previous, removedFrom, request } = mutation;
  // Sequence 0 leaves `acceptedSequence` as it was, since the higher of the two is kept. A change
  // that took 1 off the badge adds it again here.
  const badge = badgeDelta === 0 ? undefined : adjustBadge(state.badge, -badgeDelta, 0);
  const untouched = restorable(state, id, request);
  const item = entityOf(state.entities, id);
  // Only the recipient fields go back, so other fields that were updated in the meantime are kept.
  const restored = item && { ...item, ...previous };
  const next = untouched && restored ? replaceItems(ended, [restored]) : ended;
  return {
    ...changeSlices(next, (list, key) => {
      // A place is known only for lists that this change took the item out of, and the item
      // returns only if it still fits their filters.
      const place = entityOf(removedFrom, key);
      return restored && place !== undefined && notificationItemMatchesFilters(restored, list.filters)
        ? { ...list, ids: restoreAt(list.ids, id, place) }
        : list;
    }),
    badge: badge ?? state.badge,
  };
};

export const startBulk = (state: State, action: ActionOf<Actions['updateAll']>): State => {
  const { organizationId, operation } = action.payload;
  const filters = normalizeNotificationItemsFilters(action.payload.filters);
  // One bulk change runs at a time, as `bulk` has room for the undo data of just one.
  if (!isOfOrganization(state, organizationId) || state.bulk || filters.status === 'cleared') return state;

  const request = requestFor(state, action);
  const scope = bulkScope(operation, filters);
  const step = BULK_STEPS[operation];
  const changes = new Map<EntityId, { before: NotificationItem; after: NotificationItem }>();
  // Goes through all held records, not just those of the list on screen, so other lists that share
  // an item change with it.
  for (const before of Object.values(state.entities)) {
    const after = notificationItemMatchesFilters(before, scope)
      ? applyNotificationItemOperation(before, step)
      : before;
    if (after !== before) changes.set(before.id, { before, after });
  }

  const previousIds: Record<string, EntityId[]> = {};
  const leaves = (list: NotificationItemsSlice) => (id: EntityId) => {
    const change = changes.get(id);
    // No operation is passed, so only items whose cleared state changed can leave. An item that
    // was merely read stays in a list of unread ones.
    return change !== undefined && leavesSlice(change.before, change.after, list);
  };
  const replaced = replaceItems(
    state,
    [...changes.values()].map(({ after }) => after),
  );
  const next = changeSlices(replaced, (list, key) => {
    const isLeaving = leaves(list);
    const ids = list.ids.filter((id) => !isLeaving(id));
    // An unchanged list gets no entry in `previousIds`, and `undoBulk` then leaves it alone.
    if (ids.length === list.ids.length) return list;
    previousIds[key] = list.ids;
    return { ...list, ids };
  });

  // A single change that runs would restore what was before both; from now on it returns to what this one makes.
  const rebased: Record<EntityId, NotificationItemRecipientState> = {};
  const mutations = changeEach(state.mutations, (mutation, id) => {
    const item = entityOf(state.entities, id);
    if (!item) return mutation;
    // The item as it would look if the single change were undone now. The bulk step is applied to
    // this version as well, so that a refusal of the single change does not bring back a state
    // from before the bulk.
    const found = { ...item, ...mutation.previous };
    if (!notificationItemMatchesFilters(found, scope)) {
      return changes.has(id) ? { ...mutation, overlapped: true } : mutation;
    }
    const after = applyNotificationItemOperation(found, step);
    if (after === found) return mutation;
    // Keeps the replaced value, because `undoBulk` has to return it to the mutation if the bulk
    // change fails.
    rebased[id] = mutation.previous;
    return { ...mutation, previous: recipientState(after), resync: true, overlapped: true };
  });

  const ids = [...changes.keys()];
  return {
    ...next,
    requestSequence: request.sequence,
    itemRequestSequences: {
      ...state.itemRequestSequences,
      ...Object.fromEntries(ids.map((id) => [id, request.sequence])),
    },
    mutations,
    bulk: {
      request,
      operation,
      filters,
      previous: Object.fromEntries(ids.map((id) => [id, recipientState(changes.get(id)!.before)])),
      previousIds,
      rebased,
      overlapped: Object.values(mutations).some(({ overlapped }) => overlapped),
    },
    bulkError: undefined,
  };
};

export const undoBulk = (
  state: State,
  { payload: error, meta: request }: ActionOf<Actions['updateAllFail']>,
): State => {
  const { bulk } = state;
  if (bulk?.request !== request) return state;
  // Records that were written after the bulk change started are skipped, so newer data is not
  // overwritten by old.
  const restored = Object.entries(bulk.previous).flatMap(([id, previous]) => {
    const item = restorable(state, id, request);
    return item ? [{ ...item, ...previous }] : [];
  });
  return {
    ...changeSlices(replaceItems(state, restored), (list, key) => {
      const before = entityOf(bulk.previousIds, key);
      if (!before) return list;
      // Ids whose record is gone by now are left out. The old order comes first and newer ids
      // follow: `[a, b, c]` before and `[b, d]` now give `[a, b, c, d]`.
      const held = before.filter((id) => entityOf(state.entities, id));
      return { ...list, ids: [...new Set([...held, ...list.ids])] };
    }),
    mutations: changeEach(state.mutations, (mutation, id) => {
      const previous = entityOf(bulk.rebased, id);
      return previous ? { ...mutation, previous } : mutation;
    }),
    bulk: undefined,
    bulkError: error,
  };
};
