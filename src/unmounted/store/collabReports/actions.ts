/*
 * Defines the entity actions for these reports and a request that reads one of them by its id.
 */
import type { EntityId } from '@/store/core/actions';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { SingleReport } from '../singleReports';

export const collabReportsActions = {
  ...entityActionsBuilder('@collabReports')<SingleReport>(),
  ...requestActions('@collabReports/fetchItem')<EntityId, SingleReport>(),
};
