import { map } from 'rxjs';
import { SpaceApiService } from '@/api/spaceServices';
import type { Space } from '@/shared/records/space';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { spacesEpics } from './epics';
import { createSpacesReducer, type SpacesState } from './reducer';
import { SpacesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    spaces: SpacesState;
  }
}

export const spacesAdapter = createEntityAdapter<Space>({ selectId: ({ id }) => id, sortComparer: false });

const initialState: SpacesState = spacesAdapter.getInitialState({ loading: false, loaded: false });

export const spacesReducer = createSpacesReducer(initialState, spacesAdapter);

export const spacesSelectors = new SpacesSelectors((state) => state.spaces);

export const spacesEpicBindings = {
  fetchItems: (action$, state$, { ApiContainer }) =>
    spacesEpics.fetchItems(
      action$,
      state$.pipe(map(spacesSelectors.state)),
      ApiContainer.get(SpaceApiService),
    ),
  fetchMembership: (action$, state$, { ApiContainer }) =>
    spacesEpics.fetchMembership(action$, currentSpaceId$(state$), ApiContainer.get(SpaceApiService)),
  fetchPermissions: (action$, state$, { ApiContainer }) =>
    spacesEpics.fetchPermissions(action$, currentSpaceId$(state$), ApiContainer.get(SpaceApiService)),
  fetchSettings: (action$, state$, { ApiContainer }) =>
    spacesEpics.fetchSettings(action$, currentSpaceId$(state$), ApiContainer.get(SpaceApiService)),
  syncInit: (action$, state$, { pusher }) =>
    spacesEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(({ onlineMembers }) => onlineMembers.ids)),
    ),
  updateSpacePin: (action$, _state$, { ApiContainer }) =>
    spacesEpics.updateSpacePin(action$, ApiContainer.get(SpaceApiService)),
} satisfies EpicBindings;
