/*
 * Reads the notification state for the views, from single fields up to the items of a filtered
 * list. Every selector starts from `this.state` and accepts that it is missing, giving undefined
 * where there is nothing to read.
 */
import type { NotificationItem } from '@/shared/records/notificationItem';
import type { EntityId } from '@/store/core/actions';
import { entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { NotificationItemsUnreadCount } from './actions';
import { type NotificationItemsFilters, notificationItemsFilterKey } from './filters';
import type { NotificationItemsState } from './state';

type Field<K extends keyof NotificationItemsState> = RootSelector<NotificationItemsState[K] | undefined>;

export class NotificationItemsSelectors extends BaseEntitySelectors<
  NotificationItem,
  NotificationItemsState
> {
  readonly organizationId: Field<'organizationId'> = this.cs([this.state], (state) => state?.organizationId);
  readonly badge: Field<'badge'> = this.cs([this.state], (state) => state?.badge);
  /**
   * Uses `this.badge` while the instance is being built, so `badge` has to be declared above it.
   */
  readonly unreadCount: RootSelector<NotificationItemsUnreadCount | undefined> = this.cs(
    [this.badge],
    (badge) => badge?.data,
  );
  readonly bulk: Field<'bulk'> = this.cs([this.state], (state) => state?.bulk);
  readonly bulkError: Field<'bulkError'> = this.cs([this.state], (state) => state?.bulkError);

  slice(filters: NotificationItemsFilters = {}) {
    // The same key function as in the reducer, so filters that give equal keys share one list.
    const key = notificationItemsFilterKey(filters);
    return this.cs([this.state], (state) => entityOf(state?.slices, key));
  }

  sliceItems(filters?: NotificationItemsFilters) {
    // A list that was never requested is read as one without ids.
    return this.cs([this.slice(filters), this.entities], (list, entities) =>
      this.emptyCheck(entitiesOf(entities, list?.ids ?? [])),
    );
  }

  mutation(id: EntityId) {
    // Undefined as soon as no change to this item is running.
    return this.cs([this.state], (state) => entityOf(state?.mutations, id));
  }

  detail(id: EntityId) {
    return this.cs([this.state], (state) => entityOf(state?.details, id));
  }
}
