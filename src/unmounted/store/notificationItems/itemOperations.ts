import type { NotificationItem } from '@/shared/records/notificationItem';
import { entityOf } from '@/store/core/entityAdapter';
import type { NotificationItemOperation, NotificationItemsBulkOperation } from './actions';
import { type NormalFilters, notificationItemMatchesFilters } from './filters';
import type { NotificationItemsState } from './state';

type Display = NonNullable<NotificationItem['display']>;

const TIME = /^(.+?)(?:\.(\d+))?(Z|[+-]\d{2}:?\d{2})$/;

/** The instant to the millisecond, as far as every device reads it, and the digits of the whole fraction. */
const parseTime = (text = '') => {
  const [, seconds = text, fraction = '', zone = ''] = TIME.exec(text) ?? [];
  const milliseconds = fraction.padEnd(3, '0').slice(0, 3);
  const offset = zone.replace(/(\d{2}):?(\d{2})$/, '$1:$2');
  const instant = Date.parse(zone ? `${seconds}${fraction && `.${milliseconds}`}${offset}` : text);
  return { instant, digits: fraction.replace(/0+$/, '') };
};

/** Above zero when the first is later. With a text that is no time it is neither above nor below nor zero. */
export const compareActivityTime = (a: string | undefined, b: string | undefined): number => {
  const [first, second] = [parseTime(a), parseTime(b)];
  const difference = first.instant - second.instant;
  if (difference !== 0 || first.digits === second.digits) return difference;
  return first.digits > second.digits ? 1 : -1;
};

export const withGrayReasonIcon = (display: Display): Display => {
  const icon = display.reason?.icon;
  if (icon?.type !== 'icon') return display;
  const gray = { type: 'icon' as const, icon: { icon: icon.icon.icon, color: 'gray' } };
  return { ...display, reason: { ...display.reason, icon: gray } };
};

export const asRead = (item: NotificationItem): NotificationItem => ({
  ...item,
  state: 'read',
  unreadStoryCount: 0,
  ...(item.primaryStory && { primaryStory: { ...item.primaryStory, unread: false } }),
  ...(item.display && { display: withGrayReasonIcon({ ...item.display, newCount: 0, newLabel: null }) }),
});

/** The very same record when nothing changes. */
export const applyNotificationItemOperation = (
  item: NotificationItem,
  operation: NotificationItemOperation,
): NotificationItem => {
  const { state } = item;
  switch (operation) {
    case 'markUnread':
      return state === 'unread' ? item : { ...item, state: 'unread' };
    case 'archive':
      return state === 'cleared' ? item : { ...asRead(item), state: 'cleared' };
    case 'unarchive':
      return state === 'cleared' ? { ...item, state: 'read' } : item;
    default:
      return state === 'unread' ? asRead(item) : item;
  }
};

/** What an operation on many does to each of them. */
export const BULK_STEPS = { markAllRead: 'markRead', clearAll: 'archive' } as const;

/** Which notifications such an operation is about. */
export const bulkScope = (
  operation: NotificationItemsBulkOperation,
  filters: NormalFilters,
): NormalFilters => ({
  ...filters,
  status: 'active',
  unread: operation === 'markAllRead' || filters.unread,
});

/** Shows what was changed here and is not confirmed yet, also on a record that the service has just told. */
export const withPending = (
  { bulk, mutations }: NotificationItemsState,
  item: NotificationItem,
): NotificationItem => {
  const mutation = entityOf(mutations, item.id);
  const steps = [
    mutation && {
      sequence: mutation.request.sequence,
      apply: (record: NotificationItem) => applyNotificationItemOperation(record, mutation.operation),
    },
    bulk && {
      sequence: bulk.request.sequence,
      apply: (record: NotificationItem) =>
        notificationItemMatchesFilters(record, bulkScope(bulk.operation, bulk.filters))
          ? applyNotificationItemOperation(record, BULK_STEPS[bulk.operation])
          : record,
    },
  ];
  return steps
    .filter((step) => step !== undefined)
    .sort((a, b) => a.sequence - b.sequence)
    .reduce((record, { apply }) => apply(record), item);
};
