import { map, type Observable } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
import { storiesSelectors } from '../stories/slice';
import type { EntityStory } from './actions';
import { entityStoriesEpics } from './epics';
import { createEntityStoriesReducer, type EntityStoriesState } from './reducer';
import { EntityStoriesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    entityStories: EntityStoriesState;
  }
}

export const entityStoriesAdapter = createEntityAdapter<EntityStory>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: EntityStoriesState = entityStoriesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityStoriesReducer = createEntityStoriesReducer(initialState, entityStoriesAdapter);

export const entityStoriesSelectors = new EntityStoriesSelectors(
  (state) => state.entityStories,
  storiesSelectors,
);

type State$ = Observable<RootState>;

const feedLookup = (state$: State$) => (entityId: string) =>
  state$.pipe(map(entityStoriesSelectors.itemById(entityId)));

export const entityStoriesEpicBindings = {
  fetchItem: (action$, _state$, { ApiContainer }) =>
    entityStoriesEpics.fetchItem(action$, ApiContainer.get(EntityApiService)),
  fetchStoryItem: (action$, state$, { ApiContainer }) =>
    entityStoriesEpics.fetchStoryItem(action$, feedLookup(state$), ApiContainer.get(EntityApiService)),
  createItem: (action$, state$, { ApiContainer }) =>
    entityStoriesEpics.createItem(action$, feedLookup(state$), ApiContainer.get(EntityApiService)),
  deleteItem: (action$, _state$, { ApiContainer }) =>
    entityStoriesEpics.deleteItem(action$, ApiContainer.get(EntityApiService)),
  syncInit: (action$, state$, { pusher }) =>
    entityStoriesEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(entityStoriesSelectors.entities)),
    ),
} satisfies EpicBindings;
