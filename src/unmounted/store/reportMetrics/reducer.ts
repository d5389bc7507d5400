import type { ReportMetricCategory } from '@/shared/records/report';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type MetricRecord, reportMetricsActions } from './actions';

export type ReportMetricsState = EntityState<MetricRecord> & { categories?: ReportMetricCategory[] };

export const createReportMetricsReducer = (
  initialState: ReportMetricsState,
  adapter: EntityAdapter<MetricRecord>,
) =>
  createEntityReducer(initialState, adapter, reportMetricsActions)
    .handleAction(reportMetricsActions.fetchItems.success, (state, { payload: { metrics, categories } }) => ({
      ...adapter.setAll(
        metrics.map((metric) => ({ id: metric.metricName, metric })),
        state,
      ),
      categories,
    }))
    .handleAction(spaceEndActions, () => initialState);
