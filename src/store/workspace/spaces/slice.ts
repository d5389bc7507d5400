import { SpaceApiService } from '@/api/spaceServices';
import type { Space } from '@/shared/records/space';
import { bindEpic, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { leaveLostSpace, spacesEpics } from './epics';
import { createSpacesReducer, type SpacesState } from './reducer';
import { SpacesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    spaces: SpacesState;
  }
}

export const spacesAdapter = createEntityAdapter<Space>();

const initialState: SpacesState = spacesAdapter.getInitialState({ loading: false, loaded: false });

export const spacesReducer = createSpacesReducer(initialState, spacesAdapter);

export const spacesSelectors = new SpacesSelectors((state) => state.spaces);

const api = service(SpaceApiService);

export const spacesEpicBindings = {
  fetchItems: bindEpic(spacesEpics.fetchItems, watch(spacesSelectors.state), api),
  fetchMembership: bindEpic(spacesEpics.fetchMembership, currentSpaceId$, api),
  fetchPermissions: bindEpic(spacesEpics.fetchPermissions, currentSpaceId$, api),
  fetchSettings: bindEpic(spacesEpics.fetchSettings, currentSpaceId$, api),
  syncInit: bindEpic(
    spacesEpics.syncInit,
    realtime,
    currentSpaceId$,
    watch(({ onlineMembers }) => onlineMembers.ids),
  ),
  updateSpacePin: bindEpic(spacesEpics.updateSpacePin, api),
} satisfies EpicBindings;

/** What only this app does: leaves a space that the member has lost. */
export const spacesUpkeepBindings = {
  leaveLostSpace: bindEpic(leaveLostSpace, currentSpaceId$, api),
} satisfies EpicBindings;
