import { map, type Observable } from 'rxjs';
import type { CrmIntegrationServiceApiService } from '@/api/crmServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readList } from '@/store/core/requests';
import { crmIntegrationServicesActions } from './actions';
import type { CrmIntegrationServicesState } from './reducer';

const { fetchActiveSpaceItems, fetchItems } = crmIntegrationServicesActions;

export const crmIntegrationServicesEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (
    action$: Action$,
    state$: Observable<CrmIntegrationServicesState>,
    serviceApi: CrmIntegrationServiceApiService,
  ) =>
    readList(
      action$,
      state$,
      crmIntegrationServicesActions,
      ({ payload: spaceId }) => serviceApi.fetchAvailableServices(spaceId),
      { until: whenSpaceEnds(action$) },
    ),
};
