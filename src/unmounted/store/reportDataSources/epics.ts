import { concatMap, filter, map, type Observable, startWith, switchMap, take } from 'rxjs';
import type { ReportApiService } from '@/api/reportServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { type ReportDataSourceList, reportDataSourcesActions } from './actions';

const { fetchActiveReportItems, fetchItems, stateLoaded, stateLoading } = reportDataSourcesActions;

export const reportDataSourcesEpics = {
  fetchActiveReportItems: (action$: Action$, reportId$: Observable<EntityId | undefined>) =>
    withCurrentId(action$, fetchActiveReportItems, reportId$).pipe(
      map(([, reportId]) => fetchItems(reportId)),
    ),

  /** In turn: what the one before has brought need not be asked for again. Another space begins with nobody waiting. */
  fetchItems: (
    action$: Action$,
    sources$: (reportId: EntityId) => Observable<ReportDataSourceList | undefined>,
    reportApi: ReportApiService,
  ) => {
    const answer = read(action$, fetchItems, ({ payload: reportId }) => reportApi.getDataSources(reportId), {
      loading: stateLoading,
      results: (items, succeed, { payload: id }) => [succeed({ id, items }), stateLoaded(true)],
    });
    const inTurn$ = action$.pipe(
      isOfType(fetchItems),
      concatMap((action) =>
        sources$(action.payload).pipe(
          take(1),
          filter((list) => !list),
          concatMap(() => answer(action)),
        ),
      ),
    );
    return whenSpaceEnds(action$).pipe(
      startWith(undefined),
      switchMap(() => inTurn$),
    );
  },
};
