import type { EntityId } from '@/store/core/actions';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { SingleReport } from '../singleReports';

export const internalReportsActions = {
  ...entityActionsBuilder('@internalReports')<SingleReport>(),
  ...requestActions('@internalReports/fetchItem')<EntityId, SingleReport>(),
};
