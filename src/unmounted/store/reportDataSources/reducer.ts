import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type ReportDataSourceList, reportDataSourcesActions } from './actions';

export type ReportDataSourcesState = EntityState<ReportDataSourceList>;

export const createReportDataSourcesReducer = (
  initialState: ReportDataSourcesState,
  adapter: EntityAdapter<ReportDataSourceList>,
) =>
  createEntityReducer(initialState, adapter, reportDataSourcesActions)
    .handleAction(reportDataSourcesActions.fetchItems.success, (state, { payload }) =>
      adapter.setOne(payload, state),
    )
    .handleAction(spaceEndActions, () => initialState);
