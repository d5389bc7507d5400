import type { ApiError } from '@/api/http/ApiError';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, type StoreAction } from '@/store/core/actions';
import type { EntityProgress } from '@/unmounted/shared/utils/EntityProgress';
import type { InsightsRange } from '../reports/actions';

/** The figures of a widget, as the service gives them; the period before only where the widget compares. */
export type WidgetInsights = { current: unknown; previous?: unknown };

export type ReportWidgetInsight = {
  /** Of the widget. */
  id: EntityId;
  status: EntityProgress;
  data?: WidgetInsights;
  error?: ApiError;
};

/** `invalidate` reads again what is held or on its way. */
export type InsightsRequest = {
  id: EntityId;
  range?: InsightsRange;
  timezone?: string;
  invalidate?: boolean;
};

type Start = StoreAction<InsightsRequest>;

export const reportWidgetInsightsActions = {
  ...entityActionsBuilder('@reportWidgetInsights')<ReportWidgetInsight>(),
  fetchItem: createActionFactory('@reportWidgetInsights/fetchItem')<InsightsRequest>(),
  fetchItemStarted: createActionFactory('@reportWidgetInsights/fetchItem/started')<{ id: EntityId }, Start>(),
  fetchItemSuccess: createActionFactory('@reportWidgetInsights/fetchItem/success')<
    { id: EntityId; data: WidgetInsights },
    Start
  >(),
  fetchItemFail: createActionFactory('@reportWidgetInsights/fetchItem/fail')<
    { id: EntityId; error: ApiError },
    Start
  >(),
};
