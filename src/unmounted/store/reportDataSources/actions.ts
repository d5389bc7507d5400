import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** What a report may draw on. */
export type ReportDataSourceList = {
  /** Of the report. */
  id: EntityId;
  items: unknown[];
};

export const reportDataSourcesActions = {
  ...entityActionsBuilder('@reportDataSources')<ReportDataSourceList>(),
  fetchActiveReportItems: createActionFactory('@reportDataSources/fetchActiveReportItems')(),
  /** Called with the report's id. */
  ...requestActions('@reportDataSources/fetchItems')<EntityId, ReportDataSourceList>(),
};
