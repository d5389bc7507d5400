import type { ReportSchedule } from '@/shared/records/report';
import {
  normalizeCreator,
  normalizeCreators,
  type WithCreatorId,
} from '@/store/workspace/createdBys/creators';

export type StoredReportSchedule = WithCreatorId<ReportSchedule>;

/** How schedules are kept: each with the id of its creator. */
export const reportSchedulesUtils = {
  normalizeReportSchedulesList: (schedules: readonly ReportSchedule[]) => normalizeCreators(schedules),
  normalizeReportScheduleItem: (schedule: ReportSchedule) => normalizeCreator(schedule),
};
