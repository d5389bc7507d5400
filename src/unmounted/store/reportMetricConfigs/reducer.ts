import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type MetricConfigRecord, reportMetricConfigsActions } from './actions';

export type ReportMetricConfigsState = EntityState<MetricConfigRecord>;

export const createReportMetricConfigsReducer = (
  initialState: ReportMetricConfigsState,
  adapter: EntityAdapter<MetricConfigRecord>,
) =>
  createEntityReducer(initialState, adapter, reportMetricConfigsActions)
    .handleAction(reportMetricConfigsActions.fetchItems.success, (state, { payload }) =>
      adapter.upsertMany(
        payload.map((config) => ({ id: config.metric.metricName, config })),
        state,
      ),
    )
    .handleAction(spaceEndActions, () => initialState);
