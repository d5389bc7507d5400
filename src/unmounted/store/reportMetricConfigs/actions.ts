import type { ReportMetricConfig } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

/** Kept under the name of the metric. */
export type MetricConfigRecord = { id: EntityId; config: ReportMetricConfig };

export const reportMetricConfigsActions = {
  ...entityActionsBuilder('@reportMetricConfigs')<MetricConfigRecord>(),
  /** `metrics` are names. */
  ...requestActions('@reportMetricConfigs/fetchItems')<
    { spaceId: EntityId; metrics: string[] },
    ReportMetricConfig[]
  >(),
};
