import { OrganizationApiService } from '@/api/organizationServices';
import type { Organization } from '@/shared/records/organization';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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

export const organizationsAdaptor = createEntityAdapter<Organization>({ selectId });

const initialState: OrganizationsState = organizationsAdaptor.getInitialState({
  loading: false,
  loaded: false,
});

export const organizationsReducer = createOrganizationsReducer(initialState, organizationsAdaptor);

export const organizationSelectors = new OrganizationsSelectors((state) => state.organizations);

const api = service(OrganizationApiService);

export const organizationsEpicBindings = {
  fetchItem: bindEpic(organizationsEpics.fetchItem, api),
  fetchItems: bindEpic(organizationsEpics.fetchItems, watch(organizationSelectors.state), api),
  updateItem: bindEpic(organizationsEpics.updateItem, api),
  setCurrentOrganizationId: bindEpic(
    organizationsEpics.setCurrentOrganizationId,
    currentOrganizationId$,
    watch(spacesSelectors.currentItem),
  ),
  fetchSettings: bindEpic(organizationsEpics.fetchSettings, currentOrganizationId$, api),
  updateSettings: bindEpic(organizationsEpics.updateSettings, api),
} satisfies EpicBindings;
