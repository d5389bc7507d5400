import type { EntityTagging } from '@/shared/records/tag';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from './actions';

export type EntityTaggingsState = EntityState<EntityTagging> & SpacelessState;

const { fetchItem, updateItem } = entityTaggingsActions;

export const createEntityTaggingsReducer = (
  initialState: EntityTaggingsState,
  adapter: EntityAdapter<EntityTagging>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, entityTaggingsActions).handleAction(
      [fetchItem.success, updateItem.success],
      (state, { payload }) => adapter.upsertOne(payload, state),
    ),
    initialState,
  );
