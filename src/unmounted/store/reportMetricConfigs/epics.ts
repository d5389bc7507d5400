import {
  catchError,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  throwError,
  timer,
  toArray,
} from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { ReportMetricApiService } from '@/api/reportServices';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, readable } from '@/store/core/requests';
import { type MetricConfigRecord, reportMetricConfigsActions } from './actions';

const { fetchItems, stateLoading } = reportMetricConfigsActions;

/** While a report is drawn, each of its widgets asks; the last one names them all. */
const BURST_MS = 300;

export const reportMetricConfigsEpics = {
  fetchItems: (
    action$: Action$,
    config$: (metricName: string) => Observable<MetricConfigRecord | undefined>,
    metricApi: ReportMetricApiService,
  ) => {
    const isMissing = (name: string) =>
      config$(name).pipe(
        take(1),
        filter((record) => !record),
        map(() => name),
      );
    return action$.pipe(
      isOfType(fetchItems),
      switchMap((action) =>
        timer(BURST_MS).pipe(
          map(() => action),
          takeUntil(whenSpaceEnds(action$)),
        ),
      ),
      filter(({ payload: { metrics } }) => metrics.length > 0),
      mergeMap(
        read(
          action$,
          fetchItems,
          ({ payload: { spaceId, metrics } }) => {
            const errors: ApiError[] = [];
            return from(metrics).pipe(
              concatMap(isMissing),
              toArray(),
              mergeMap((names) =>
                from(names).pipe(
                  // One metric that cannot be had must not hide the others.
                  mergeMap((name) =>
                    metricApi.getMetricConfig(spaceId, name).pipe(
                      readable(),
                      catchError((error: ApiError) => {
                        errors.push(error);
                        return EMPTY;
                      }),
                    ),
                  ),
                  toArray(),
                ),
              ),
              mergeMap((configs) =>
                configs.length === 0 && errors[0] ? throwError(() => errors[0]) : of(configs),
              ),
            );
          },
          { until: whenSpaceEnds(action$), loading: stateLoading },
        ),
      ),
    );
  },
};
