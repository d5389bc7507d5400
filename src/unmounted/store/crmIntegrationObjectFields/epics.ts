import { concat, filter, map, mergeMap, type Observable, of, take, takeUntil } from 'rxjs';
import type { CrmIntegrationConnectionApiService } from '@/api/crmServices';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { read, toList, write } from '@/store/core/requests';
import { crmIntegrationObjectFieldsActions } from './actions';
import {
  type CrmIntegrationObjectFieldsEntity,
  CrmIntegrationObjectFieldsLoaded,
  crmIntegrationObjectFieldsEntityId,
  type ObjectFieldsParams,
} from './objectFields';

const { fetchItemFields, itemLoading, reorderItemFields, updateItemField } =
  crmIntegrationObjectFieldsActions;

type Entity = CrmIntegrationObjectFieldsEntity;
type ConnectionApi = CrmIntegrationConnectionApiService;

const mustRead = (entity: Entity | undefined, visibleOnly = false) => {
  if (!entity) return true;
  const { All, Visible } = CrmIntegrationObjectFieldsLoaded;
  return visibleOnly ? entity.loaded !== Visible : !entity.loading && entity.loaded !== All;
};

/** Tells that the fields are busy before the answer to a start action comes. */
const showingItsLoad =
  <Start extends StoreAction<ObjectFieldsParams>>(answer: (start: Start) => Observable<StoreAction>) =>
  (start: Start) =>
    concat(of(itemLoading(start.payload)), answer(start));

export const crmIntegrationObjectFieldsEpics = {
  fetchItemFields: (
    action$: Action$,
    entity$: (id: EntityId) => Observable<Entity | undefined>,
    connectionApi: ConnectionApi,
  ) => {
    const answer = showingItsLoad(
      read(
        action$,
        fetchItemFields,
        ({ payload: { integrationConnection, objectType, visibleOnly } }) =>
          connectionApi.getIntegrationConnectionObjectFields(integrationConnection, objectType, visibleOnly),
        {
          results: (items, succeed, { payload: params }) => [succeed({ items: toList(items), params })],
          failure: (error, { payload: params }) => ({ error, params }),
        },
      ),
    );
    return action$.pipe(
      isOfType(fetchItemFields),
      mergeMap((action) =>
        entity$(crmIntegrationObjectFieldsEntityId(action.payload)).pipe(
          take(1),
          filter((entity) => mustRead(entity, action.payload.visibleOnly)),
          map(() => action),
        ),
      ),
      mergeMap((action) => answer(action).pipe(takeUntil(whenSpaceEnds(action$)))),
    );
  },

  reorderItemFields: (action$: Action$, connectionApi: ConnectionApi) =>
    action$.pipe(
      isOfType(reorderItemFields),
      mergeMap(
        showingItsLoad(
          write(
            reorderItemFields,
            ({ payload: { integrationConnection, objectType, fields } }) =>
              connectionApi.reorderFields(
                integrationConnection,
                objectType,
                fields.map(({ id }) => id),
              ),
            {
              until: whenSpaceEnds(action$),
              results: (_answer, succeed, { payload }) => [succeed(payload)],
              failure: (error, { payload: params }) => ({ error, params }),
            },
          ),
        ),
      ),
    ),

  /** Of two changes of one field the newer counts. */
  updateItemField: (action$: Action$, connectionApi: ConnectionApi) =>
    action$.pipe(
      isOfType(updateItemField),
      switchMapByKey(
        ({ payload: { integrationConnection, objectType, id } }) =>
          JSON.stringify([integrationConnection, objectType, id]),
        showingItsLoad(
          write(
            updateItemField,
            ({ payload: { integrationConnection, objectType, id, visible, isReadOnly } }) =>
              connectionApi.updateConnectionField(integrationConnection, objectType, id, visible, isReadOnly),
            {
              until: whenSpaceEnds(action$),
              results: (_answer, succeed, { payload }) => [succeed(payload)],
              failure: (error, { payload: params }) => ({ error, params }),
            },
          ),
        ),
      ),
    ),
};
