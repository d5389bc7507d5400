import type { EntityTagging } from '@/shared/records/tag';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { entityTaggingsActions } from './actions';

export type EntityTaggingsState = EntityState<EntityTagging> & SpacelessState;

const { fetchItemSuccess, updateItemSuccess } = entityTaggingsActions;

export const createEntityTaggingsReducer = (
  initialState: EntityTaggingsState,
  adapter: EntityAdapter<EntityTagging>,
) =>
  createEntityReducer(initialState, adapter, entityTaggingsActions)
    .handleAction([fetchItemSuccess, updateItemSuccess], (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => spacelessIdReads.reset(state, initialState));
