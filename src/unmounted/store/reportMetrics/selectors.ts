import type { ReportMetricCategory } from '@/shared/records/report';
import { BaseEntitySelectors, createEmptyItemsArray } from '@/store/core/selectors';
import { toReportCategoryMetrics } from '@/unmounted/shared/utils/reports/reportMetrics';
import type { MetricRecord } from './actions';
import type { ReportMetricsState } from './reducer';

const NO_CATEGORIES = createEmptyItemsArray<ReportMetricCategory>();

export class ReportMetricsSelectors extends BaseEntitySelectors<MetricRecord, ReportMetricsState> {
  readonly allMetrics = this.cs([this.all], (records) => records.map(({ metric }) => metric));
  readonly categories = this.cs([this.state], (state) => state.categories ?? NO_CATEGORIES);
  /** Each category with its metrics. */
  readonly categoryMetrics = this.cs([this.categories, this.allMetrics], (categories, metrics) =>
    toReportCategoryMetrics({ categories, metrics }),
  );
}
