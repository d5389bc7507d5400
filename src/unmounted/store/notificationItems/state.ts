import type { ApiError } from '@/api/http/ApiError';
import type { NotificationItem } from '@/shared/records/notificationItem';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { createEntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import type {
  NotificationItemOperation,
  NotificationItemsBulkOperation,
  NotificationItemsRequest,
  NotificationItemsUnreadCount,
  NotificationItemUpdatedEvent,
} from './actions';
import type { NormalFilters } from './filters';

/** One list, under the key of its filters. */
export interface NotificationItemsSlice {
  filters: NormalFilters;
  ids: EntityId[];
  /** null: no further page. */
  nextCursor: string | null;
  complete: boolean;
  /** Whether any page is there. */
  loaded: boolean;
  loading: boolean;
  error?: ApiError;
  /** What the running read asked for; absent for the first page. */
  requestedCursor?: string;
  limit?: number;
  request?: NotificationItemsRequest;
}

/** The read of a single notification. */
export interface NotificationItemDetail {
  loaded: boolean;
  loading: boolean;
  error?: ApiError;
  request?: NotificationItemsRequest;
}

export interface NotificationItemsBadge {
  /** Absent until a count is known. */
  data?: NotificationItemsUnreadCount;
  loading: boolean;
  loaded: boolean;
  error?: ApiError;
  request?: NotificationItemsRequest;
  /** Which request or event the count is of. */
  acceptedSequence: number;
}

/** What operations change, and what is restored when one is refused. */
export type NotificationItemRecipientState = Pick<
  NotificationItem,
  'state' | 'unreadStoryCount' | 'primaryStory' | 'display'
>;

/** A change of one notification that shows already and is not confirmed yet. */
export interface NotificationItemMutation {
  request: NotificationItemsRequest;
  operation: NotificationItemOperation;
  previous: NotificationItemRecipientState;
  /** What it did to the badge; undone with it. */
  badgeDelta: number;
  /** The badge could not be changed, and must be counted anew. */
  recount: boolean;
  /** What a refusal restores may be wrong: the record is read again. */
  resync: boolean;
  /** Another change ran at the same time. */
  overlapped: boolean;
  /** Its place in the lists that it left, by their keys. */
  removedFrom: Record<string, number>;
}

/** The same for a change of many. */
export interface NotificationItemsBulk {
  request: NotificationItemsRequest;
  operation: NotificationItemsBulkOperation;
  filters: NormalFilters;
  previous: Record<EntityId, NotificationItemRecipientState>;
  /** The lists that lost some, as they were. */
  previousIds: Record<string, EntityId[]>;
  /** What the single changes that run would have restored before this one. */
  rebased: Record<EntityId, NotificationItemRecipientState>;
  overlapped: boolean;
}

/** A status that an event told; answers to earlier requests do not undo it. */
export interface NotificationItemMaskedStatus {
  state: NotificationItem['state'];
  sequence: number;
}

/** A notification that is to be read again, and where it then goes. Without a flag its time decides. */
export interface NotificationItemPromotion {
  top?: boolean;
  keepPosition?: boolean;
  request?: NotificationItemsRequest;
}

export interface NotificationItemsLiveState {
  /** The list that the member looks at. */
  activeKey?: string;
  /** It may have become wrong, and is to be read from its first page. */
  reloadActive: boolean;
  /** The time of the last change of status that was told, by notification. */
  statusChangedAt: Record<EntityId, NotificationItemUpdatedEvent['updatedAt']>;
  states: Record<EntityId, NotificationItemMaskedStatus>;
  promotions: Record<EntityId, NotificationItemPromotion>;
}

interface ExtraState {
  loading: boolean;
  loaded: boolean;
  organizationId?: EntityId;
  /** Raised whenever everything is dropped. */
  epoch: number;
  /** The last number given to a request or event. */
  requestSequence: number;
  slices: Record<string, NotificationItemsSlice>;
  details: Record<EntityId, NotificationItemDetail>;
  /** The last number at the time that a notification was found gone. */
  evictedAt: Record<EntityId, number>;
  /** The number of whatever wrote each notification last. */
  itemRequestSequences: Record<EntityId, number>;
  badge: NotificationItemsBadge;
  mutations: Record<EntityId, NotificationItemMutation>;
  bulk?: NotificationItemsBulk;
  bulkError?: ApiError;
  live: NotificationItemsLiveState;
}

export type NotificationItemsState = EntityState<NotificationItem> & ExtraState;

export const NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE: ExtraState = {
  loading: false,
  loaded: false,
  epoch: 0,
  requestSequence: 0,
  slices: {},
  details: {},
  evictedAt: {},
  itemRequestSequences: {},
  badge: { loading: false, loaded: false, acceptedSequence: 0 },
  mutations: {},
  live: { statusChangedAt: {}, states: {}, promotions: {}, reloadActive: false },
};

type State = NotificationItemsState;

const records = createEntityAdapter<NotificationItem>();

/** Only for notifications that are held. */
export const replaceItems = (state: State, items: readonly NotificationItem[]): State =>
  records.setMany(items, state);

/** Changes the entries of a map, or drops those that become nothing; the same map when none does. */
export const changeEach = <T>(
  map: Record<string, T>,
  change: (value: T, key: string) => T | undefined,
): Record<string, T> => {
  const before = Object.entries(map);
  const after = before.flatMap(([key, value]) => {
    const changed = change(value, key);
    return changed === undefined ? [] : [[key, changed] as const];
  });
  const isSame = after.length === before.length && after.every(([, value], i) => value === before[i]![1]);
  return isSame ? map : Object.fromEntries(after);
};

export const dropEntry = <T>(map: Record<string, T>, dropped: string) =>
  changeEach(map, (value, key) => (key === dropped ? undefined : value));

export const changeSlices = (
  state: State,
  change: (list: NotificationItemsSlice, key: string) => NotificationItemsSlice | undefined,
): State => {
  const slices = changeEach(state.slices, change);
  return slices === state.slices ? state : { ...state, slices };
};

export const withoutId = (list: NotificationItemsSlice, id: EntityId): NotificationItemsSlice =>
  list.ids.includes(id) ? { ...list, ids: list.ids.filter((other) => other !== id) } : list;

export const isOfOrganization = (state: State, organizationId: EntityId | undefined) =>
  !!organizationId && organizationId === state.organizationId;

export const requestFor = (state: State, action: StoreAction): NotificationItemsRequest => ({
  action,
  organizationId: state.organizationId as EntityId,
  epoch: state.epoch,
  sequence: state.requestSequence + 1,
});

export const sequenceOf = (state: State, id: EntityId) => entityOf(state.itemRequestSequences, id) ?? 0;

/** An answer to an earlier request tells of a time when the notification was still there. */
export const isOlderThanEviction = (state: State, id: EntityId, { sequence }: NotificationItemsRequest) =>
  sequence <= (entityOf(state.evictedAt, id) ?? 0);

export const evict = (state: State, id: EntityId): State => ({
  ...changeSlices(records.removeOne(id, state), (list) => withoutId(list, id)),
  evictedAt: { ...state.evictedAt, [id]: state.requestSequence },
});

/** The list that the member looks at, when it is due to be read again. */
export const notificationItemsActiveReload = ({ live, slices }: State): NotificationItemsSlice | undefined =>
  live.reloadActive && live.activeKey !== undefined ? slices[live.activeKey] : undefined;
