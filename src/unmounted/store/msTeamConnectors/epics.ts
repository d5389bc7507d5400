import { map, type Observable } from 'rxjs';
import type { MsTeamConnectorsApiService } from '@/api/msTeamConnectorServices';
import type { EntityId } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, readList, writeEach } from '@/store/core/requests';
import { orWithoutId, withLatestId } from '../spaceWishes';
import { msTeamConnectorsActions } from './actions';
import { type MsTeamConnectorsState, SPACE_CHANGES } from './reducer';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchItems, updateItem } = msTeamConnectorsActions;

type ConnectorApi = MsTeamConnectorsApiService;

const whenSpaceChanges = (action$: Action$) => action$.pipe(isOfType(SPACE_CHANGES));

export const msTeamConnectorsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withLatestId(action$, fetchActiveSpaceItems, spaceId$).pipe(
      map(([action, spaceId]) => fetchItems(spaceId, action)),
    ),

  fetchItems: (action$: Action$, state$: Observable<MsTeamConnectorsState>, connectorApi: ConnectorApi) =>
    readList(
      action$,
      state$,
      msTeamConnectorsActions,
      ({ payload: spaceId }) => connectorApi.getTeamConnectors(spaceId),
      { until: orWithoutId(whenSpaceChanges(action$)) },
    ),

  createItem: (action$: Action$, connectorApi: ConnectorApi) =>
    writeEach(action$, createItem, ({ payload: { spaceId, item } }) => connectorApi.add(spaceId, item), {
      until: whenSpaceChanges(action$),
    }),

  updateItem: (action$: Action$, connectorApi: ConnectorApi) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => connectorApi.update(id, item).pipe(changesRecord(id)),
      {
        until: whenSpaceChanges(action$),
      },
    ),

  deleteItem: (action$: Action$, connectorApi: ConnectorApi) =>
    writeEach(action$, deleteItem, ({ payload: id }) => connectorApi.remove(id), {
      until: whenSpaceChanges(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),
};
