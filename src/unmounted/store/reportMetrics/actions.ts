import type { ReportMetric, ReportMetricCategory } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** Kept under the name of the metric. */
export type MetricRecord = { id: EntityId; metric: ReportMetric };

export const reportMetricsActions = {
  ...entityActionsBuilder('@reportMetrics')<MetricRecord>(),
  fetchActiveSpaceItems: createActionFactory('@reportMetrics/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@reportMetrics/fetchItems')<
    EntityId,
    { metrics: ReportMetric[]; categories: ReportMetricCategory[] }
  >(),
};
