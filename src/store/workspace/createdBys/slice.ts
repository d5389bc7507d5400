import type { CreatedBy } from '@/shared/records/createdBy';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { type CreatedBysState, createCreatedBysReducer } from './reducer';
import { CreatedBysSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    createdBys: CreatedBysState;
  }
}

export const createdBysAdapter = createEntityAdapter<CreatedBy>();

const initialState: CreatedBysState = createdBysAdapter.getInitialState({ loading: false, loaded: false });

export const createdBysReducer = createCreatedBysReducer(initialState, createdBysAdapter);

export const createdBysSelectors = new CreatedBysSelectors((state) => state.createdBys);
