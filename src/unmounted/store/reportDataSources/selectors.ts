import { entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, createEmptyItemsArray, type RootSelector } from '@/store/core/selectors';
import type { ReportsSelectors } from '../reports/selectors';
import type { ReportDataSourceList } from './actions';
import type { ReportDataSourcesState } from './reducer';

const NO_SOURCES = createEmptyItemsArray<unknown>();

export class ReportDataSourcesSelectors extends BaseEntitySelectors<
  ReportDataSourceList,
  ReportDataSourcesState
> {
  readonly activeReportDataSources: RootSelector<unknown[]>;
  readonly activeReportDataSourcesLoaded: RootSelector<boolean>;

  constructor(state: RootSelector<ReportDataSourcesState>, reports: Pick<ReportsSelectors, 'currentItemId'>) {
    super(state);
    const active = this.cs([this.entities, reports.currentItemId], entityOf);
    this.activeReportDataSources = this.cs([active], (list) => list?.items ?? NO_SOURCES);
    this.activeReportDataSourcesLoaded = this.cs([active], (list) => list !== undefined);
  }
}
