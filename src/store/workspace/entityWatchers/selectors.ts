import type { EntityWatcher, Watcher } from '@/shared/records/watcher';
import type { EntityId } from '@/store/core/actions';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import type { EntityWatchersState } from './reducer';

const NO_WATCHERS = createEmptyItemsArray<Watcher>();

export class EntityWatchersSelectors extends BaseEntitySelectors<EntityWatcher, EntityWatchersState> {
  watchersByEntityRef(id: EntityId | undefined) {
    return this.cs([this.itemById(id)], (entry) => entry?.watchers ?? NO_WATCHERS);
  }
}
