import type { EntityWatcher } from '@/shared/records/watcher';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { entityWatchersActions } from './actions';

export type EntityWatchersState = EntityState<EntityWatcher> & SpacelessState;

const { fetchItemsSuccess, updateItemSuccess } = entityWatchersActions;

export const createEntityWatchersReducer = (
  initialState: EntityWatchersState,
  adapter: EntityAdapter<EntityWatcher>,
) =>
  createEntityReducer(initialState, adapter, entityWatchersActions)
    .handleAction([fetchItemsSuccess, updateItemSuccess], (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => spacelessIdReads.reset(state, initialState));
