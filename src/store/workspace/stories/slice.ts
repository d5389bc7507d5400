import type { StoredStory } from '@/shared/records/story';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { actorsSelectors } from '../actors/slice';
import { createStoriesReducer, type StoriesState } from './reducer';
import { StoriesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    stories: StoriesState;
  }
}

export const storiesAdapter = createEntityAdapter<StoredStory>();

const initialState: StoriesState = storiesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const storiesReducer = createStoriesReducer(initialState, storiesAdapter);

export const storiesSelectors = new StoriesSelectors((state) => state.stories, actorsSelectors);
