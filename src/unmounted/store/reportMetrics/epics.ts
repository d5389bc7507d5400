import { map, type Observable } from 'rxjs';
import type { ReportMetricApiService } from '@/api/reportServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { readList, toList } from '@/store/core/requests';
import { reportMetricsActions } from './actions';
import type { ReportMetricsState } from './reducer';

const { fetchActiveSpaceItems, fetchItems } = reportMetricsActions;

export const reportMetricsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, state$: Observable<ReportMetricsState>, metricApi: ReportMetricApiService) =>
    readList(
      action$,
      state$,
      reportMetricsActions,
      ({ payload: spaceId }) => metricApi.getReportMetrics(spaceId),
      {
        until: whenSpaceEnds(action$),
        results: (answer, succeed) => [succeed({ ...answer, metrics: toList(answer.metrics) })],
      },
    ),
};
