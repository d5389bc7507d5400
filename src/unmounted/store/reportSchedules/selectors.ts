import type { ReportSchedule } from '@/shared/records/report';
import type { EntityId } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '@/store/workspace/createdBys/creators';
import type { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
import type { ReportsSelectors } from '../reports/selectors';
import type { ReportSchedulesState } from './reducer';
import type { StoredReportSchedule } from './reportSchedulesUtils';

/** Hands out schedules with their creator, or null where the creator isn't known. */
export class ReportSchedulesSelectors extends BaseEntitySelectors<ReportSchedule, ReportSchedulesState> {
  readonly reportsLoaded = this.cs([this.state], (state) => state.reportsLoaded);
  readonly currentReportSchedules: RootSelector<ReportSchedule[]>;
  readonly currentReportSchedulesLoaded: RootSelector<boolean>;

  constructor(
    state: RootSelector<ReportSchedulesState>,
    reports: Pick<ReportsSelectors, 'currentItemId'>,
    createdBys: CreatedBysSelectors,
  ) {
    super(state, joinCreators<ReportSchedule, StoredReportSchedule>(state, createdBys));
    this.currentReportSchedules = this.cs([this.entities, reports.currentItemId], (schedules, reportId) =>
      this.emptyCheck(reportId ? this.schedulesByReportIdFn(schedules, reportId) : []),
    );
    this.currentReportSchedulesLoaded = this.cs(
      [this.reportsLoaded, reports.currentItemId],
      (loaded, reportId) => !!reportId && loaded.includes(reportId),
    );
  }

  schedulesByReportIdFn(schedules: EntityMap<ReportSchedule>, reportId: EntityId) {
    return Object.values(schedules).filter(({ report }) => report?.id === reportId);
  }

  itemsLoadedByReportId(reportId: EntityId) {
    return this.cs([this.reportsLoaded], (loaded) => loaded.includes(reportId));
  }

  itemsByReportId(reportId: EntityId) {
    return this.cs([this.entities], (schedules) => this.schedulesByReportIdFn(schedules, reportId));
  }
}
