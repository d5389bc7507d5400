import type { EntityId } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { reportSchedulesActions } from './actions';
import type { StoredReportSchedule } from './reportSchedulesUtils';

export type ReportSchedulesState = EntityState<StoredReportSchedule> & {
  /** Reports whose schedules are all there. */
  reportsLoaded: EntityId[];
};

const { createItem, deleteItem, fetchItems, reportItemsLoaded, updateItem } = reportSchedulesActions;

export const createReportSchedulesReducer = (
  initialState: ReportSchedulesState,
  adapter: EntityAdapter<StoredReportSchedule>,
) =>
  createEntityReducer(initialState, adapter, reportSchedulesActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(reportItemsLoaded, (state, { payload: reportId }) =>
      state.reportsLoaded.includes(reportId)
        ? state
        : { ...state, reportsLoaded: [...state.reportsLoaded, reportId] },
    )
    .handleAction(createItem.success, (state, { payload }) => adapter.setOne(payload, state))
    .handleAction(updateItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => initialState);
