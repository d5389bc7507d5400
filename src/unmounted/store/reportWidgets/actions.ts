import type { ReportWidget } from '@/shared/records/report';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

type NewWidget = { sectionId: string; item: object };
/** `sectionId`: where the copy goes; absent for the section of the original. */
type WidgetCopy = { widgetId: string; sectionId?: string };
type WidgetRemoval = { widgetId: string; sectionId: string; report?: string };

export const reportWidgetsActions = {
  ...entityActionsBuilder('@reportWidgets')<ReportWidget>(),
  ...requestActions('@reportWidgets/createItem')<NewWidget, ReportWidget>(),
  ...requestActions('@reportWidgets/duplicateItem')<WidgetCopy, ReportWidget>(),
  ...requestActions('@reportWidgets/deleteItem')<WidgetRemoval, WidgetRemoval>(),
};
