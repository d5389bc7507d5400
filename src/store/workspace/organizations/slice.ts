import { map } from 'rxjs';
import { OrganizationApiService } from '@/api/organizationServices';
import type { Organization } from '@/shared/records/organization';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '../spaces/slice';
import { organizationsEpics } from './epics';
import { createOrganizationsReducer, type OrganizationsState } from './reducer';
import { OrganizationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    organizations: OrganizationsState;
  }
}

export const selectId = ({ id }: Organization) => id;

export const organizationsAdaptor = createEntityAdapter<Organization>({ selectId, sortComparer: false });

const initialState: OrganizationsState = organizationsAdaptor.getInitialState({
  loading: false,
  loaded: false,
});

export const organizationsReducer = createOrganizationsReducer(initialState, organizationsAdaptor);

export const organizationSelectors = new OrganizationsSelectors((state) => state.organizations);

export const organizationsEpicBindings = {
  fetchItem: (action$, _state$, { ApiContainer }) =>
    organizationsEpics.fetchItem(action$, ApiContainer.get(OrganizationApiService)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    organizationsEpics.fetchItems(
      action$,
      state$.pipe(map(organizationSelectors.state)),
      ApiContainer.get(OrganizationApiService),
    ),
  updateItem: (action$, _state$, { ApiContainer }) =>
    organizationsEpics.updateItem(action$, ApiContainer.get(OrganizationApiService)),
  setCurrentOrganizationId: (action$, state$) =>
    organizationsEpics.setCurrentOrganizationId(
      action$,
      currentOrganizationId$(state$),
      state$.pipe(map(spacesSelectors.currentItem)),
    ),
  fetchSettings: (action$, state$, { ApiContainer }) =>
    organizationsEpics.fetchSettings(
      action$,
      currentOrganizationId$(state$),
      ApiContainer.get(OrganizationApiService),
    ),
  updateSettings: (action$, _state$, { ApiContainer }) =>
    organizationsEpics.updateSettings(action$, ApiContainer.get(OrganizationApiService)),
} satisfies EpicBindings;
