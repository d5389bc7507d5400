import type { ApiError } from '@/api/http/ApiError';
import type { ReportWidget } from '@/shared/records/report';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

type NewWidget = { sectionId: string; item: object };
/** `sectionId`: where the copy goes; absent for the section of the original. */
type WidgetCopy = { widgetId: string; sectionId?: string };
type WidgetRemoval = { widgetId: string; sectionId: string; report?: string };

const createItemNames = createApiActionNames('@reportWidgets/createItem');
const duplicateItemNames = createApiActionNames('@reportWidgets/duplicateItem');
const deleteItemNames = createApiActionNames('@reportWidgets/deleteItem');

export const reportWidgetsActions = {
  ...entityActionsBuilder('@reportWidgets')<ReportWidget>(),

  createItem: createActionFactory(createItemNames.init)<NewWidget>(),
  createItemSuccess: createActionFactory(createItemNames.success)<ReportWidget, StoreAction<NewWidget>>(),
  createItemFail: createActionFactory(createItemNames.fail)<ApiError, StoreAction<NewWidget>>(),

  duplicateItem: createActionFactory(duplicateItemNames.init)<WidgetCopy>(),
  duplicateItemSuccess: createActionFactory(duplicateItemNames.success)<
    ReportWidget,
    StoreAction<WidgetCopy>
  >(),
  duplicateItemFail: createActionFactory(duplicateItemNames.fail)<ApiError, StoreAction<WidgetCopy>>(),

  deleteItem: createActionFactory(deleteItemNames.init)<WidgetRemoval>(),
  deleteItemSuccess: createActionFactory(deleteItemNames.success)<
    WidgetRemoval,
    StoreAction<WidgetRemoval>
  >(),
  deleteItemFail: createActionFactory(deleteItemNames.fail)<ApiError, StoreAction<WidgetRemoval>>(),
};
