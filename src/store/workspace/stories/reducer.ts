import type { StoredStory } from '@/shared/records/story';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { storiesActions } from './actions';

export type StoriesState = EntityState<StoredStory> & SpacelessState;

export const createStoriesReducer = (initialState: StoriesState, adapter: EntityAdapter<StoredStory>) =>
  createEntityReducer(initialState, adapter, storiesActions)
    .handleAction(storiesActions.fetchItemsSuccess, (state, { payload }) =>
      adapter.setAll(payload.items, state),
    )
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => spacelessIdReads.reset(state, initialState));
