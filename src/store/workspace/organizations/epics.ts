import {
  catchError,
  concat,
  EMPTY,
  exhaustMap,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  timer,
  withLatestFrom,
} from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { OrganizationApiService } from '@/api/organizationServices';
import type { Space } from '@/shared/records/space';
import { type Action$, isOfType } from '@/store/core/operators';
import { spacesActions } from '../spaces/actions';
import { organizationsActions } from './actions';
import type { OrganizationsState } from './reducer';

const {
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
  fetchSettings,
  fetchSettingsFail,
  fetchSettingsSuccess,
  setCurrentItemId,
  stateLoaded,
  stateLoading,
  updateItem,
  updateItemFail,
  updateItemSuccess,
  updateSettings,
  updateSettingsFail,
  updateSettingsSuccess,
} = organizationsActions;

type CurrentOrganizationId$ = Observable<string | undefined>;

/** The settings hold the ban on phone access: while they are unknown, the app keeps asking. */
export const SETTINGS_RETRY_DELAY = 30_000;

export const organizationsEpics = {
  fetchItem: (action$: Action$, organizationApi: OrganizationApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap((action) =>
        organizationApi.getById(action.payload.id).pipe(
          map((organization) => fetchItemSuccess(organization, action)),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
        ),
      ),
    ),

  fetchItems: (
    action$: Action$,
    state$: Observable<OrganizationsState>,
    organizationApi: OrganizationApiService,
  ) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([, { loading, loaded }]) => !loading && !loaded),
      exhaustMap(([action]) =>
        concat(
          of(stateLoading(true)),
          organizationApi.getOrganizations().pipe(
            mergeMap((organizations) => [fetchItemsSuccess(organizations, action), stateLoaded(true)]),
            catchError((error: ApiError) => of(fetchItemsFail(error, action))),
          ),
          of(stateLoading(false)),
        ),
      ),
    ),

  updateItem: (action$: Action$, organizationApi: OrganizationApiService) =>
    action$.pipe(
      isOfType(updateItem),
      mergeMap((action) =>
        organizationApi.update(action.payload.id, action.payload.item).pipe(
          map((organization) => updateItemSuccess(organization, action)),
          catchError((error: ApiError) => of(updateItemFail(error, action))),
        ),
      ),
    ),

  /** The current organization follows the current space, as soon as that space's record is known. */
  setCurrentOrganizationId: (
    action$: Action$,
    organizationId$: CurrentOrganizationId$,
    space$: Observable<Space | undefined>,
    settingsFailed$: Observable<boolean>,
  ) =>
    action$.pipe(
      isOfType(spacesActions.setCurrentItemId),
      withLatestFrom(organizationId$, space$, settingsFailed$),
      mergeMap(([, organizationId, space, settingsFailed]) => {
        if (!space?.organizationId) return EMPTY;
        if (space.organizationId !== organizationId) return of(setCurrentItemId(space.organizationId));
        return settingsFailed ? of(fetchSettings()) : EMPTY;
      }),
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
        return organizationApi.fetchSettings(organizationId).pipe(
          map((settings) => fetchSettingsSuccess(settings, action)),
          catchError((error: ApiError) =>
            concat(
              of(fetchSettingsFail(error, action)),
              timer(SETTINGS_RETRY_DELAY).pipe(map(() => fetchSettings())),
            ),
          ),
        );
      }),
    ),

  updateSettings: (action$: Action$, organizationApi: OrganizationApiService) =>
    action$.pipe(
      isOfType(updateSettings),
      mergeMap((action) =>
        organizationApi.updateSettings(action.payload.id, action.payload.settings).pipe(
          map((settings) => updateSettingsSuccess(settings, action)),
          catchError((error: ApiError) => of(updateSettingsFail(error, action))),
        ),
      ),
    ),
};
