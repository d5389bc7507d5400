import { map, type Observable } from 'rxjs';
import type { CrmIntegrationConnectionApiService } from '@/api/crmServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readList, writeEach } from '@/store/core/requests';
import { crmIntegrationConnectionsActions } from './actions';
import type { CrmIntegrationConnectionsState } from './reducer';

const { deleteItem, fetchActiveSpaceItems, fetchItems, stateLoading } = crmIntegrationConnectionsActions;

type ConnectionApi = CrmIntegrationConnectionApiService;

export const crmIntegrationConnectionsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (
    action$: Action$,
    state$: Observable<CrmIntegrationConnectionsState>,
    connectionApi: ConnectionApi,
  ) =>
    readList(
      action$,
      state$,
      crmIntegrationConnectionsActions,
      ({ payload: spaceId }) => connectionApi.getIntegrations(spaceId),
      { until: whenSpaceEnds(action$) },
    ),

  deleteItem: (action$: Action$, connectionApi: ConnectionApi) =>
    writeEach(action$, deleteItem, ({ payload: id }) => connectionApi.delete(id), {
      until: whenSpaceEnds(action$),
      loading: stateLoading,
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),
};
