import { map } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import type { EntityTagging } from '@/shared/records/tag';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { entityTaggingsEpics } from './epics';
import { createEntityTaggingsReducer, type EntityTaggingsState } from './reducer';
import { EntityTaggingsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    entityTaggings: EntityTaggingsState;
  }
}

export const entityTaggingsAdapter = createEntityAdapter<EntityTagging>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: EntityTaggingsState = entityTaggingsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityTaggingsReducer = createEntityTaggingsReducer(initialState, entityTaggingsAdapter);

export const entityTaggingsSelectors = new EntityTaggingsSelectors((state) => state.entityTaggings);

export const entityTaggingsEpicBindings = {
  fetchItem: (action$, _state$, { ApiContainer }) =>
    entityTaggingsEpics.fetchItem(action$, ApiContainer.get(EntityApiService)),
  updateItem: (action$, _state$, { ApiContainer }) =>
    entityTaggingsEpics.updateItem(action$, ApiContainer.get(EntityApiService)),
  syncInit: (action$, state$, { pusher }) =>
    entityTaggingsEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(entityTaggingsSelectors.entities)),
    ),
} satisfies EpicBindings;
