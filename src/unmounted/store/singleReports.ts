import { filter, mergeMap, type Observable, take } from 'rxjs';
import type { Report, ReportWidget } from '@/shared/records/report';
import type { EntityActions, EntityId, RequestCreator } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { createEntityReducer } from '@/store/core/reducers';
import { read } from '@/store/core/requests';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';

/** A report that is read by itself, with its widgets. */
export type SingleReport = Report & { widgets?: ReportWidget[] };

type SingleReportActions = EntityActions<SingleReport> & {
  fetchItem: RequestCreator<SingleReport, EntityId>;
};

const NO_WIDGETS = createEmptyItemsArray<ReportWidget>();

/** The reducer of a slice that holds such reports until another space is chosen. */
export const createSingleReportsReducer =
  (actions: SingleReportActions) =>
  (initialState: EntityState<SingleReport>, adapter: EntityAdapter<SingleReport>) =>
    createEntityReducer(initialState, adapter, actions)
      .handleAction(actions.fetchItem.success, (state, { payload }) => adapter.setOne(payload, state))
      .handleAction(spaceEndActions, () => initialState);

/** What is held is not read again. */
export const singleReportsEpics = ({ fetchItem }: SingleReportActions) => ({
  fetchItem: (
    action$: Action$,
    report$: (id: EntityId) => Observable<SingleReport | undefined>,
    reportApi: { getReport: (id: EntityId) => Observable<SingleReport> },
  ) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap((action) =>
        report$(action.payload).pipe(
          take(1),
          filter((report) => !report),
          mergeMap(() =>
            read(action$, fetchItem, ({ payload: id }) => reportApi.getReport(id), {
              until: whenSpaceEnds(action$),
            })(action),
          ),
        ),
      ),
    ),
});

export class SingleReportsSelectors extends BaseEntitySelectors<SingleReport> {
  readonly currentReportWidgets = this.cs([this.currentItem], (report) => report?.widgets ?? NO_WIDGETS);
}
