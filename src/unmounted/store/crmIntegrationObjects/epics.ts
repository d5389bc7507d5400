import { concat, filter, map, merge, mergeMap, type Observable, of, take, takeUntil } from 'rxjs';
import type { CrmIntegrationContactApiService } from '@/api/crmServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { crmIntegrationObjectsActions } from './actions';
import {
  type ContactObjectsParams,
  type CrmIntegrationObjectsEntity,
  CrmIntegrationObjectsLoaded,
  crmIntegrationObjectsEntityId,
} from './contactObjects';

const { fetchContactAssociation, itemLoading, unlinkContactAssociation } = crmIntegrationObjectsActions;

const isSameObjects = (a: ContactObjectsParams, b: ContactObjectsParams) =>
  crmIntegrationObjectsEntityId(a) === crmIntegrationObjectsEntityId(b);

export const crmIntegrationObjectsEpics = {
  fetchContactAssociation: (
    action$: Action$,
    entity$: (id: EntityId) => Observable<CrmIntegrationObjectsEntity | undefined>,
    contactApi: CrmIntegrationContactApiService,
  ) => {
    const answer = read(
      action$,
      fetchContactAssociation,
      ({ payload: { contactId, integrationConnection } }) =>
        contactApi.fetchAssociation(contactId, integrationConnection).pipe(take(1)),
      {
        changed: ({ payload }) =>
          action$.pipe(
            isOfType(unlinkContactAssociation),
            filter((unlinked) => isSameObjects(unlinked.payload, payload)),
          ),
        // A contact without any record there is an answer too.
        mayBeEmpty: true,
        results: (item, succeed, { payload }) => [succeed({ ...payload, item })],
        failure: (error, { payload: params }) => ({ error, params }),
      },
    );
    return action$.pipe(
      isOfType(fetchContactAssociation),
      mergeMap((action) =>
        entity$(crmIntegrationObjectsEntityId(action.payload)).pipe(
          take(1),
          filter(
            (entity) =>
              !entity ||
              !!action.payload.force ||
              (!entity.loading && entity.loaded !== CrmIntegrationObjectsLoaded.Success),
          ),
          map(() => action),
        ),
      ),
      mergeMap((action) => {
        const replaced$ = action$.pipe(
          isOfType(fetchContactAssociation),
          filter((other) => other !== action && !!other.payload.force),
          filter((other) => isSameObjects(other.payload, action.payload)),
        );
        return concat(of(itemLoading(action.payload)), answer(action)).pipe(
          takeUntil(merge(whenSpaceEnds(action$), replaced$)),
        );
      }),
    );
  },
};
