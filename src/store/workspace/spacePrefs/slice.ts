import { createEntityAdapter } from '@/store/core/entityAdapter';
import { spacesSelectors } from '../spaces/slice';
import type { SpacePrefs } from './actions';
import { createSpacePrefsReducer, type SpacePrefsState } from './reducer';
import { SpacePrefsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    spacePrefs: SpacePrefsState;
  }
}

export const spacePrefsAdapter = createEntityAdapter<SpacePrefs>();

const initialState: SpacePrefsState = spacePrefsAdapter.getInitialState({ loading: false, loaded: false });

export const spacePrefsReducer = createSpacePrefsReducer(initialState, spacePrefsAdapter);

export const spacePrefsSelectors = new SpacePrefsSelectors((state) => state.spacePrefs, spacesSelectors);
