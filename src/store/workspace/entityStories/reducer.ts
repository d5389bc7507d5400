import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { spacesActions } from '../spaces/actions';
import { type EntityStory, entityStoriesActions } from './actions';

export type EntityStoriesState = EntityState<EntityStory> &
  SpacelessState & {
    /** Stories that were deleted. They never come back, whatever a late answer holds. */
    deletedIds?: string[];
  };

const { createItem, deleteItem, fetchItem, fetchStoryItem, getBulkEntityStories } = entityStoriesActions;

const withoutDeleted = ({ deletedIds = [] }: EntityStoriesState, storyIds: string[]) =>
  storyIds.filter((id) => !deletedIds.includes(id));

export const createEntityStoriesReducer = (
  initialState: EntityStoriesState,
  adapter: EntityAdapter<EntityStory>,
) =>
  dropWithOrganization(
    createEntityReducer(initialState, adapter, entityStoriesActions)
      .handleAction(fetchItem.success, (state, { payload: { id, storyIds } }) =>
        adapter.upsertOne({ id, storyIds: withoutDeleted(state, storyIds), fetched: true }, state),
      )
      .handleAction([fetchStoryItem.success, createItem.success], (state, { payload: { id, storyIds } }) =>
        adapter.upsertOne({ id, storyIds: withoutDeleted(state, storyIds) }, state),
      )
      .handleAction(deleteItem.success, (state, { payload: { id, storyId } }) => {
        const feed = entityOf(state.entities, id);
        if (!feed) return state;
        const noted = { ...state, deletedIds: [...(state.deletedIds ?? []), storyId] };
        if (!feed.storyIds.includes(storyId)) return noted;
        return adapter.updateOne({ id, changes: { storyIds: withoutDeleted(noted, feed.storyIds) } }, noted);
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
