import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { spacesActions } from '../spaces/actions';
import { type EntityStory, entityStoriesActions } from './actions';

export type EntityStoriesState = EntityState<EntityStory> & SpacelessState;

const { createItem, deleteItem, fetchItem, fetchStoryItem, getBulkEntityStories } = entityStoriesActions;

export const createEntityStoriesReducer = (
  initialState: EntityStoriesState,
  adapter: EntityAdapter<EntityStory>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, entityStoriesActions)
      .handleAction(fetchItem.success, (state, { payload: { id, storyIds } }) =>
        adapter.upsertOne({ id, storyIds, fetched: true }, state),
      )
      .handleAction([fetchStoryItem.success, createItem.success], (state, { payload: { id, storyIds } }) =>
        adapter.upsertOne({ id, storyIds }, state),
      )
      .handleAction(deleteItem.success, (state, { payload: { id, storyId } }) => {
        const feed = entityOf(state.entities, id);
        if (!feed?.storyIds.includes(storyId)) return state;
        const storyIds = feed.storyIds.filter((other) => other !== storyId);
        return adapter.updateOne({ id, changes: { storyIds } }, state);
      })
      .handleAction(getBulkEntityStories.success, (state, { payload }) =>
        adapter.upsertMany(
          Object.entries(payload).map(([id, stories]) => {
            const feed = entityOf(state.entities, id);
            const known = feed?.fetched ? feed.storyIds : [];
            return { id, storyIds: [...new Set([...known, ...stories.map((story) => story.id)])] };
          }),
          state,
        ),
      )
      .handleAction(spacesActions.setCurrentItemId, (state) =>
        adapter.updateMany(
          Object.values(state.entities)
            .filter(({ fetched }) => fetched)
            .map(({ id }) => ({ id, changes: { fetched: false } })),
          state,
        ),
      ),
    initialState,
  );
