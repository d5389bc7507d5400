import { map, type Observable } from 'rxjs';
import { EntityApiService } from '@/api/commonServices';
import type { EntityTagging } from '@/shared/records/tag';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$, restartOnRevision } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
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
  reads: {},
});

export const entityTaggingsReducer = createEntityTaggingsReducer(initialState, entityTaggingsAdapter);

export const entityTaggingsSelectors = new EntityTaggingsSelectors((state) => state.entityTaggings);

/** Raised when the organization's records are dropped: answers that were asked for before must not land. */
const revision$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ entityTaggings }) => entityTaggings.revision ?? 0));

export const entityTaggingsEpicBindings = {
  fetchItem: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      entityTaggingsEpics.fetchItem(action$, ApiContainer.get(EntityApiService)),
      revision$(state$),
    ),
  updateItem: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      entityTaggingsEpics.updateItem(action$, ApiContainer.get(EntityApiService)),
      revision$(state$),
    ),
  syncInit: (action$, state$, { pusher }) =>
    entityTaggingsEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(entityTaggingsSelectors.entities)),
    ),
} satisfies EpicBindings;
