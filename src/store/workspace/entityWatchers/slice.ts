import { EntityApiService } from '@/api/commonServices';
import type { EntityWatcher } from '@/shared/records/watcher';
import { bindEpic, service } from '@/store/core/bindEpic';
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

export const entityWatchersAdapter = createEntityAdapter<EntityWatcher>();

const initialState: EntityWatchersState = entityWatchersAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityWatchersReducer = createEntityWatchersReducer(initialState, entityWatchersAdapter);

export const entityWatchersSelectors = new EntityWatchersSelectors((state) => state.entityWatchers);

const api = service(EntityApiService);

export const entityWatchersEpicBindings = {
  fetchItems: bindEpic(entityWatchersEpics.fetchItems, api),
  updateItem: bindEpic(entityWatchersEpics.updateItem, api),
} satisfies EpicBindings;
