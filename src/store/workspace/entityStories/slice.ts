import { EntityApiService } from '@/api/commonServices';
import { bindEpic, realtime, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { storiesSelectors } from '../stories/slice';
import type { EntityStory } from './actions';
import { catchUp, entityStoriesEpics } from './epics';
import { createEntityStoriesReducer, type EntityStoriesState } from './reducer';
import { EntityStoriesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    entityStories: EntityStoriesState;
  }
}

export const entityStoriesAdapter = createEntityAdapter<EntityStory>();

const initialState: EntityStoriesState = entityStoriesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityStoriesReducer = createEntityStoriesReducer(initialState, entityStoriesAdapter);

export const entityStoriesSelectors = new EntityStoriesSelectors(
  (state) => state.entityStories,
  storiesSelectors,
);

const feedOf = watchEach((entityId: string) => entityStoriesSelectors.itemById(entityId));

const api = service(EntityApiService);

export const entityStoriesEpicBindings = {
  fetchItem: bindEpic(entityStoriesEpics.fetchItem, api),
  fetchStoryItem: bindEpic(entityStoriesEpics.fetchStoryItem, feedOf, api),
  createItem: bindEpic(
    entityStoriesEpics.createItem,
    feedOf,
    api,
    watch(({ user }) => user.user?.id),
  ),
  deleteItem: bindEpic(entityStoriesEpics.deleteItem, api),
  syncInit: bindEpic(
    entityStoriesEpics.syncInit,
    realtime,
    currentSpaceId$,
    watch(entityStoriesSelectors.entities),
  ),
} satisfies EpicBindings;

/** What only this app does: reads the notes of the open record that it may have missed. */
export const entityStoriesUpkeepBindings = {
  catchUp: bindEpic(catchUp, realtime, currentSpaceId$, api),
} satisfies EpicBindings;
