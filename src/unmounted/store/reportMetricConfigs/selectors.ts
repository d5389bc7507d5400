import { BaseEntitySelectors } from '@/store/core/selectors';
import type { MetricConfigRecord } from './actions';
import type { ReportMetricConfigsState } from './reducer';

export class ReportMetricConfigsSelectors extends BaseEntitySelectors<
  MetricConfigRecord,
  ReportMetricConfigsState
> {
  readonly configs = this.cs([this.all], (records) => records.map(({ config }) => config));

  widgetConfigById(metricName: string) {
    return this.cs([this.itemById(metricName)], (record) => record?.config);
  }
}
