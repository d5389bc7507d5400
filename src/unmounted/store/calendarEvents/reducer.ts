/*
 * Keeps the loaded events and changes them as requests succeed. A list is merged into what is held
 * and does not replace it, so whoever wants a fresh set has to dispatch `removeAll` first, as a
 * change of the selected calendars does. A patch is applied as changes to the held event, while
 * update and fetch upsert the whole one. Clearing the selected item leaves the events alone; the
 * end of the space drops everything.
 */
import type { StoreAction } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { calendarEventsActions } from './actions';
import type { StoredCalendarEvent } from './calendarEventsUtils';

export type CalendarEventsState = EntityState<StoredCalendarEvent>;

const { clearSelectedItem, createItem, deleteItem, fetchItem, fetchItems, patchItem, updateItem } =
  calendarEventsActions;

export const createCalendarEventsReducer = (
  initialState: CalendarEventsState,
  adapter: EntityAdapter<StoredCalendarEvent>,
) =>
  createEntityReducer(initialState, adapter, calendarEventsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(createItem.success, (state, { payload: { event, shouldUpdate } }) =>
      shouldUpdate ? adapter.addOne(event, state) : state,
    )
    .handleAction(
      [updateItem.success, fetchItem.success],
      (state, { payload }: StoreAction<StoredCalendarEvent>) => adapter.upsertOne(payload, state),
    )
    .handleAction(patchItem.success, (state, { payload: { id, ...changes } }) =>
      adapter.updateOne({ id, changes }, state),
    )
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(clearSelectedItem, (state) => ({ ...state, currentItemId: undefined }))
    .handleAction(spaceEndActions, () => initialState);
