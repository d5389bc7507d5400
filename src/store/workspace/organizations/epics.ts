import { EMPTY, mergeMap, type Observable, switchMap, withLatestFrom } from 'rxjs';
import type { OrganizationApiService } from '@/api/organizationServices';
import type { Space } from '@/shared/records/space';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, readEach, readList, writeEach } from '@/store/core/requests';
import { spacesActions } from '../spaces/actions';
import { organizationsActions } from './actions';
import type { OrganizationsState } from './reducer';

const { fetchItem, fetchSettings, setCurrentItemId, updateItem, updateSettings } = organizationsActions;

type CurrentOrganizationId$ = Observable<string | undefined>;

/** An organization that has set nothing has settings without a field. */
const FLAGS = { mayBeEmpty: true };

export const organizationsEpics = {
  fetchItem: (action$: Action$, organizationApi: OrganizationApiService) =>
    readEach(action$, fetchItem, ({ payload }) => organizationApi.getById(payload.id)),

  fetchItems: (
    action$: Action$,
    state$: Observable<OrganizationsState>,
    organizationApi: OrganizationApiService,
  ) => readList(action$, state$, organizationsActions, () => organizationApi.getOrganizations()),

  updateItem: (action$: Action$, organizationApi: OrganizationApiService) =>
    writeEach(action$, updateItem, ({ payload: { id, item } }) =>
      organizationApi.update(id, item).pipe(changesRecord(id, () => organizationApi.getById(id))),
    ),

  /** The current organization follows the current space, as soon as that space's record is known. */
  setCurrentOrganizationId: (
    action$: Action$,
    organizationId$: CurrentOrganizationId$,
    space$: Observable<Space | undefined>,
  ) =>
    action$.pipe(
      isOfType(spacesActions.setCurrentItemId),
      withLatestFrom(organizationId$, space$),
      mergeMap(([, organizationId, space]) =>
        space?.organizationId && space.organizationId !== organizationId
          ? [setCurrentItemId(space.organizationId)]
          : [],
      ),
    ),

  fetchSettings: (
    action$: Action$,
    organizationId$: CurrentOrganizationId$,
    organizationApi: OrganizationApiService,
  ) =>
    action$.pipe(
      isOfType([setCurrentItemId, fetchSettings]),
      withLatestFrom(organizationId$),
      switchMap(([action, organizationId]) => {
        if (!organizationId) return EMPTY;
        const ask = read(action$, fetchSettings, () => organizationApi.fetchSettings(organizationId), FLAGS);
        return ask(action);
      }),
    ),

  updateSettings: (action$: Action$, organizationApi: OrganizationApiService) =>
    writeEach(
      action$,
      updateSettings,
      ({ payload: { id, settings } }) =>
        organizationApi
          .updateSettings(id, settings)
          .pipe(changesRecord(id, () => organizationApi.fetchSettings(id), isPlainRecord)),
      FLAGS,
    ),
};
