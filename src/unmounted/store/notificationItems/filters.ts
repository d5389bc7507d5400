import type { NotificationItem } from '@/shared/records/notificationItem';

/** What a list of notifications shows. */
export interface NotificationItemsFilters {
  status?: 'active' | 'cleared';
  /** Only those that are unread. */
  unread?: boolean;
  categories?: string[];
  spaceIds?: string[];
}

export type NormalFilters = Required<NotificationItemsFilters>;

const inOrder = (values?: readonly string[]) => [...new Set(values)].sort();

export const normalizeNotificationItemsFilters = (filters?: NotificationItemsFilters): NormalFilters => ({
  status: filters?.status ?? 'active',
  unread: filters?.unread === true,
  categories: inOrder(filters?.categories),
  spaceIds: inOrder(filters?.spaceIds),
});

/** Filters that mean the same have the same key, and with it the same list. */
export const notificationItemsFilterKey = (filters?: NotificationItemsFilters) => {
  const { status, unread, categories, spaceIds } = normalizeNotificationItemsFilters(filters);
  return JSON.stringify([status, unread, categories, spaceIds]);
};

const isIn = (chosen: readonly string[], values?: readonly (string | undefined)[]) =>
  chosen.length === 0 || !!values?.some((value) => value !== undefined && chosen.includes(value));

export const notificationItemMatchesFilters = (
  { categories, spaceId, state }: NotificationItem,
  filters?: NotificationItemsFilters,
) => {
  const chosen = normalizeNotificationItemsFilters(filters);
  return (
    (chosen.status === 'cleared') === (state === 'cleared') &&
    (!chosen.unread || state === 'unread') &&
    isIn(chosen.categories, categories) &&
    isIn(chosen.spaceIds, [spaceId])
  );
};
