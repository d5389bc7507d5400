import { EntityApiService } from '@/api/commonServices';
import type { EntityTagging } from '@/shared/records/tag';
import { bindEpic, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { catchUp, entityTaggingsEpics } from './epics';
import { createEntityTaggingsReducer, type EntityTaggingsState } from './reducer';
import { EntityTaggingsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    entityTaggings: EntityTaggingsState;
  }
}

export const entityTaggingsAdapter = createEntityAdapter<EntityTagging>();

const initialState: EntityTaggingsState = entityTaggingsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const entityTaggingsReducer = createEntityTaggingsReducer(initialState, entityTaggingsAdapter);

export const entityTaggingsSelectors = new EntityTaggingsSelectors((state) => state.entityTaggings);

const api = service(EntityApiService);

export const entityTaggingsEpicBindings = {
  fetchItem: bindEpic(entityTaggingsEpics.fetchItem, api),
  updateItem: bindEpic(entityTaggingsEpics.updateItem, api),
  syncInit: bindEpic(
    entityTaggingsEpics.syncInit,
    realtime,
    currentSpaceId$,
    watch(entityTaggingsSelectors.entities),
  ),
} satisfies EpicBindings;

/** What only this app does: reads again the tags that it may have missed. */
export const entityTaggingsUpkeepBindings = {
  catchUp: bindEpic(catchUp, realtime, currentSpaceId$, watch(entityTaggingsSelectors.entities)),
} satisfies EpicBindings;
