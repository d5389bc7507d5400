import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { EntityProgress } from '@/unmounted/shared/utils/EntityProgress';
import { type ReportWidgetInsight, reportWidgetInsightsActions } from './actions';

export type ReportWidgetInsightsState = EntityState<ReportWidgetInsight>;

const { fetchItemFail, fetchItemStarted, fetchItemSuccess } = reportWidgetInsightsActions;

/** Each record tells of the last read alone: what was there before is gone. */
export const createReportWidgetInsightsReducer = (
  initialState: ReportWidgetInsightsState,
  adapter: EntityAdapter<ReportWidgetInsight>,
) =>
  createEntityReducer(initialState, adapter, reportWidgetInsightsActions)
    .handleAction(fetchItemStarted, (state, { payload: { id } }) =>
      adapter.setOne({ id, status: EntityProgress.IN_PROGRESS }, state),
    )
    .handleAction(fetchItemSuccess, (state, { payload: { id, data } }) =>
      adapter.setOne({ id, data, status: EntityProgress.SUCCESS }, state),
    )
    .handleAction(fetchItemFail, (state, { payload: { id, error } }) =>
      adapter.setOne({ id, error, status: EntityProgress.FAIL }, state),
    )
    .handleAction(spaceEndActions, () => initialState);
