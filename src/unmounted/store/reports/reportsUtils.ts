import type { Report } from '@/shared/records/report';
import {
  normalizeCreator,
  normalizeCreators,
  type WithCreatorId,
} from '@/store/workspace/createdBys/creators';

export type StoredReport = WithCreatorId<Report>;

/** How reports are kept: each with the id of its creator. */
export const reportsUtils = {
  normalizeReportsList: (reports: readonly Report[]) => normalizeCreators(reports),
  normalizeReportItem: (report: Report) => normalizeCreator(report),
};
