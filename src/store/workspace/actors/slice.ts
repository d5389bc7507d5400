import type { Actor } from '@/shared/records/story';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { type ActorsState, createActorsReducer } from './reducer';
import { ActorsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    actors: ActorsState;
  }
}

export const actorsAdapter = createEntityAdapter<Actor>();

const initialState: ActorsState = actorsAdapter.getInitialState({ loading: false, loaded: false });

export const actorsReducer = createActorsReducer(initialState, actorsAdapter);

export const actorsSelectors = new ActorsSelectors((state) => state.actors);
