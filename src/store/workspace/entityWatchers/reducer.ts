import type { EntityWatcher } from '@/shared/records/watcher';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { entityWatchersActions } from './actions';

export type EntityWatchersState = EntityState<EntityWatcher> & SpacelessState;

const { fetchItems, updateItem } = entityWatchersActions;

export const createEntityWatchersReducer = (
  initialState: EntityWatchersState,
  adapter: EntityAdapter<EntityWatcher>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, entityWatchersActions).handleAction(
      [fetchItems.success, updateItem.success],
      (state, { payload }) => adapter.upsertOne(payload, state),
    ),
    initialState,
  );
