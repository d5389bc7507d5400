import {
  NOTIFICATION_ITEM_BULK_OPERATIONS,
  NOTIFICATION_ITEM_STATES,
  NOTIFICATION_ITEM_UPDATE_REASONS,
} from '@/unmounted/shared/constants/NotificationConstants';
import type { NotificationItemsBulkUpdatedEvent, NotificationItemUpdatedEvent } from './actions';

type Unchecked = Record<string, unknown>;

const isText = (value: unknown) => typeof value === 'string';
const isOneOf = (values: readonly unknown[], value: unknown) => values.includes(value);

const hasLiveBase = (data: unknown): data is Unchecked => {
  if (typeof data !== 'object' || data === null) return false;
  const { organizationId, unreadCount, unreadCountCapped, updatedAt } = data as Unchecked;
  return (
    isText(organizationId) &&
    isText(updatedAt) &&
    typeof unreadCount === 'number' &&
    typeof unreadCountCapped === 'boolean'
  );
};

export const isNotificationItemUpdatedEventData = (data: unknown): data is NotificationItemUpdatedEvent =>
  hasLiveBase(data) &&
  isText(data.id) &&
  isText(data.spaceId) &&
  isOneOf(NOTIFICATION_ITEM_STATES, data.status) &&
  isOneOf(NOTIFICATION_ITEM_UPDATE_REASONS, data.reason);

export const isNotificationItemsBulkUpdatedEventData = (
  data: unknown,
): data is NotificationItemsBulkUpdatedEvent =>
  hasLiveBase(data) && isOneOf(NOTIFICATION_ITEM_BULK_OPERATIONS, data.op);
