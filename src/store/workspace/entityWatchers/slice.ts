import { map, type Observable } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import type { EntityWatcher } from '@/shared/records/watcher';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { restartOnRevision } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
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
  reads: {},
});

export const entityWatchersReducer = createEntityWatchersReducer(initialState, entityWatchersAdapter);

export const entityWatchersSelectors = new EntityWatchersSelectors((state) => state.entityWatchers);

/** Raised when the organization's records are dropped: answers that were asked for before must not land. */
const revision$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ entityWatchers }) => entityWatchers.revision ?? 0));

export const entityWatchersEpicBindings = {
  fetchItems: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      entityWatchersEpics.fetchItems(action$, ApiContainer.get(EntityApiService)),
      revision$(state$),
    ),
  updateItem: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      entityWatchersEpics.updateItem(action$, ApiContainer.get(EntityApiService)),
      revision$(state$),
    ),
} satisfies EpicBindings;
