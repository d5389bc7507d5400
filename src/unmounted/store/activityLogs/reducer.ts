import type { Paging } from '@/shared/utils/paging';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type ActivityLogEntry, activityLogsActions } from './actions';

/** Loaded once the last page is there. */
export type ActivityLogsState = EntityState<ActivityLogEntry> & {
  filters?: unknown;
  /** Where the last page ended. */
  paging?: Paging;
  /** Whether any page has come since the filter was set. */
  loadedOnce?: boolean;
};

const { fetchItems, removeAll, updateFilters } = activityLogsActions;

export const createActivityLogsReducer = (
  initialState: ActivityLogsState,
  adapter: EntityAdapter<ActivityLogEntry>,
) =>
  createEntityReducer(initialState, adapter, activityLogsActions)
    .handleAction(fetchItems.success, (state, { payload: { items, paging } }) => ({
      ...adapter.addMany(items, state),
      paging,
      loadedOnce: true,
    }))
    .handleAction(updateFilters, (_state, { payload: { filters } }) => ({
      ...adapter.removeAll(initialState),
      filters,
    }))
    .handleAction([...spaceEndActions, removeAll], () => ({ ...initialState }));
