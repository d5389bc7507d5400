import type { ApiListResponse } from '@/api/http/ApiListResponse';
import type { NotificationItem } from '@/shared/records/notificationItem';
import {
  createActionFactory,
  type EntityId,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';
import type {
  NOTIFICATION_ITEM_BULK_OPERATIONS,
  NOTIFICATION_ITEM_STATES,
  NOTIFICATION_ITEM_UPDATE_REASONS,
} from '@/unmounted/shared/constants/NotificationConstants';
import type { NotificationItemsFilters } from './filters';

/** A request that the slice has taken; its answer counts only as long as the slice holds this very record. */
export interface NotificationItemsRequest {
  action: StoreAction;
  organizationId: EntityId;
  /** How often the slice had been emptied at the start. */
  epoch: number;
  /** Later requests have higher numbers. */
  sequence: number;
}

export interface NotificationItemsUnreadCount {
  unreadCount: number;
  /** There are more than that. */
  unreadCountCapped: boolean;
}

export type NotificationItemOperation = 'readOnOpen' | 'markRead' | 'markUnread' | 'archive' | 'unarchive';
export type NotificationItemsBulkOperation = (typeof NOTIFICATION_ITEM_BULK_OPERATIONS)[number];

interface PageRead {
  organizationId: EntityId;
  filters?: NotificationItemsFilters;
  /** The page that follows those which are there. */
  next?: boolean;
  /** Also when the list is there. */
  force?: boolean;
  /** Also in place of a read that runs. */
  replace?: boolean;
  limit?: number;
}

type PageMeta = Partial<NotificationItemsUnreadCount> & { nextCursor?: string | null };
type ItemRead = { organizationId: EntityId; id: EntityId; force?: boolean; replace?: boolean };
type ItemChange = { organizationId: EntityId; id: EntityId; operation: NotificationItemOperation };
type BulkChange = {
  organizationId: EntityId;
  operation: NotificationItemsBulkOperation;
  filters?: NotificationItemsFilters;
};

type OfList = { trigger: { request: NotificationItemsRequest; key: string } };
type OfItem = { trigger: { request: NotificationItemsRequest; id: EntityId } };
type OfAll = { trigger: NotificationItemsRequest };

/** The answers carry the slice's record of their request, not the action that started it. */
export const notificationItemsActions = {
  ...entityActionsBuilder('@notificationItems')<NotificationItem>(),
  ...requestActions('@notificationItems/fetchPage')<
    PageRead,
    ApiListResponse<NotificationItem, PageMeta>,
    OfList
  >(),
  ...requestActions('@notificationItems/fetchItem')<ItemRead, NotificationItem, OfItem>(),
  ...requestActions('@notificationItems/fetchUnreadCount')<
    { organizationId: EntityId; force?: boolean },
    NotificationItemsUnreadCount,
    OfAll
  >(),
  /** Only "readOnOpen" is answered with the record. */
  ...requestActions('@notificationItems/updateItem')<ItemChange, NotificationItem | undefined, OfItem>(),
  ...requestActions('@notificationItems/updateAll')<BulkChange, void, OfAll>(),
};

interface LiveEvent extends NotificationItemsUnreadCount {
  organizationId: EntityId;
  updatedAt: string;
}

export interface NotificationItemUpdatedEvent extends LiveEvent {
  id: EntityId;
  spaceId: EntityId;
  status: (typeof NOTIFICATION_ITEM_STATES)[number];
  reason: (typeof NOTIFICATION_ITEM_UPDATE_REASONS)[number];
}

export interface NotificationItemsBulkUpdatedEvent extends LiveEvent {
  op: NotificationItemsBulkOperation;
}

export const notificationItemsLiveActions = {
  itemUpdated: createActionFactory('@notificationItems/live/itemUpdated')<NotificationItemUpdatedEvent>(),
  itemsBulkUpdated: createActionFactory(
    '@notificationItems/live/itemsBulkUpdated',
  )<NotificationItemsBulkUpdatedEvent>(),
  /** After events may have been missed. */
  resync: createActionFactory('@notificationItems/live/resync')(),
  /** The list that the member looks at. */
  listShown: createActionFactory('@notificationItems/live/listShown')<{
    organizationId: EntityId;
    filters?: NotificationItemsFilters;
  }>(),
  listHidden: createActionFactory('@notificationItems/live/listHidden')<{ organizationId: EntityId }>(),
};
