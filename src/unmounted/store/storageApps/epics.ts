import { forkJoin, map, type Observable, take, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { StorageAppApiService } from '@/api/storageAppServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { sessionEndActions } from '@/store/core/contextActions';
import { type Action$, isOfType } from '@/store/core/operators';
import { readEach, readList, writeEach } from '@/store/core/requests';
import { type StorageApp, type StorageAppAccount, storageAppsActions } from './actions';
import type { StorageAppsState } from './reducer';

const { STORAGE_APPS } = CommonConstants;
const { fetchItem, removeItem } = storageAppsActions;

const whenSessionEnds = (action$: Action$) => action$.pipe(isOfType(Object.values(sessionEndActions)));

/** The name becomes part of an address, so that nothing but a known one may get there. */
const ofKnown = <T>(app: StorageApp, call: () => Observable<T>): Observable<T> =>
  STORAGE_APPS.includes(app)
    ? call()
    : throwError(() => new ApiError(new Error(`There is no storage app "${app}".`)));

const readAccount = (storageApi: StorageAppApiService, app: StorageApp): Observable<StorageAppAccount> =>
  ofKnown(app, () => storageApi.getAppAccount(app)).pipe(
    take(1),
    map((data) => ({ id: app, data })),
  );

export const storageAppsEpics = {
  fetchItems: (action$: Action$, state$: Observable<StorageAppsState>, storageApi: StorageAppApiService) =>
    readList(
      action$,
      state$,
      storageAppsActions,
      () => forkJoin(STORAGE_APPS.map((app) => readAccount(storageApi, app))),
      { until: whenSessionEnds(action$) },
    ),

  fetchItem: (action$: Action$, storageApi: StorageAppApiService) =>
    readEach(action$, fetchItem, ({ payload: app }) => readAccount(storageApi, app), {
      until: whenSessionEnds(action$),
    }),

  removeItem: (action$: Action$, storageApi: StorageAppApiService) =>
    writeEach(action$, removeItem, ({ payload: app }) => ofKnown(app, () => storageApi.remove(app)), {
      until: whenSessionEnds(action$),
      results: (_answer, succeed, { payload: app }) => [succeed(app)],
    }),
};
