import type { ReportTemplate } from '@/shared/records/report';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

export const reportTemplatesActions = {
  ...entityActionsBuilder('@reportTemplates')<ReportTemplate>(),
  fetchActiveOrgItems: createActionFactory('@reportTemplates/fetchActiveOrgItems')(),
  /** Announces a read: it ends whichever ran before. */
  requestStarted: createActionFactory('@reportTemplates/requestStarted')<{
    action: StoreAction<string>;
    revision: number;
  }>(),
  /** Called with the organization's id. `refetch` reads again what is held. */
  ...requestActions('@reportTemplates/fetchItems')<
    string,
    ReportTemplate[],
    { meta: { refetch?: boolean } | undefined }
  >(),
};
