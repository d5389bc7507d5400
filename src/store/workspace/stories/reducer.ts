import type { StoredStory } from '@/shared/records/story';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { storiesActions } from './actions';

export type StoriesState = EntityState<StoredStory> & SpacelessState;

export const createStoriesReducer = (initialState: StoriesState, adapter: EntityAdapter<StoredStory>) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, storiesActions).handleAction(
      storiesActions.fetchItems.success,
      (state, { payload }) => adapter.setAll(payload.items, state),
    ),
    initialState,
  );
