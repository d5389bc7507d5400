import { EntityApiService } from '@/api/commonServices';
import type { EntityWatcher } from '@/shared/records/watcher';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { entityWatchersEpics } from './epics';
import { createEntityWatchersReducer, type EntityWatchersState } from './reducer';
import { EntityWatchersSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    entityWatchers: EntityWatchersState;
  }
}

export const entityWatchersAdapter = createEntityAdapter<EntityWatcher>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: EntityWatchersState = entityWatchersAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityWatchersReducer = createEntityWatchersReducer(initialState, entityWatchersAdapter);

export const entityWatchersSelectors = new EntityWatchersSelectors((state) => state.entityWatchers);

export const entityWatchersEpicBindings = {
  fetchItems: (action$, _state$, { ApiContainer }) =>
    entityWatchersEpics.fetchItems(action$, ApiContainer.get(EntityApiService)),
  updateItem: (action$, _state$, { ApiContainer }) =>
    entityWatchersEpics.updateItem(action$, ApiContainer.get(EntityApiService)),
} satisfies EpicBindings;
