import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { StoredReportSchedule } from './reportSchedulesUtils';

export const reportSchedulesActions = {
  ...entityActionsBuilder('@reportSchedules')<StoredReportSchedule>(),
  fetchActiveReportItems: createActionFactory('@reportSchedules/fetchActiveReportItems')(),
  ...requestActions('@reportSchedules/fetchItems')<
    { spaceId: EntityId | undefined; reportId: EntityId },
    StoredReportSchedule[]
  >(),
  /** Called with the report's id: all its schedules are there. */
  reportItemsLoaded: createActionFactory('@reportSchedules/reportItemsLoaded')<EntityId>(),
  ...requestActions('@reportSchedules/createItem')<
    { spaceId: EntityId; item: object },
    StoredReportSchedule
  >(),
  ...requestActions('@reportSchedules/updateItem')<{ id: EntityId; item: object }, StoredReportSchedule>(),
  ...requestActions('@reportSchedules/deleteItem')<EntityId, EntityId>(),
};
