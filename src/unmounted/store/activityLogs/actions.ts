import type { Paging } from '@/shared/utils/paging';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const ACTION_PRE = '@activityLogs';

/** Stands for a story, which lives with all others. */
export type ActivityLogEntry = { id: string };

type ActivityLogPage = { items: ActivityLogEntry[]; paging: Paging };

export const activityLogsActions = {
  ...entityActionsBuilder(ACTION_PRE)<ActivityLogEntry>(),
  updateFilters: createActionFactory(`${ACTION_PRE}/updateFilters`)<{ spaceId: string; filters: unknown }>(),
  fetchActiveSpaceItems: createActionFactory(`${ACTION_PRE}/fetchActiveSpaceItems`)(),
  /** Called with the space's id; brings the next page. */
  ...requestActions(`${ACTION_PRE}/fetchItems`)<string, ActivityLogPage>(),
};

export default activityLogsActions;
