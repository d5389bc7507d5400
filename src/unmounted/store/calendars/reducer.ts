/*
 * Keeps a space's calendars together with the selection, the dates shown and the subscribed
 * calendars. Until the member chooses, a list that arrives selects the default calendar;
 * `updateSelectedCalendars` ends that by setting `isSelectionDirty`. The events epic reads
 * selection and dates from this state. When the space ends all of it is reset, the dirty mark
 * included, so the next space starts with its own default.
 */
import type { EventCalendar } from '@/shared/records/eventCalendar';
import type { EntityId } from '@/store/core/actions';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { type CalendarDates, calendarsActions } from './actions';
import type { StoredCalendar } from './calendarsUtils';

export type CalendarsState = EntityState<StoredCalendar> &
  Partial<CalendarDates> & {
    /** Whose events are shown. */
    selectedCalendars: EntityId[];
    /** The member has chosen them; until then the default calendar is shown. */
    isSelectionDirty: boolean;
    /** Calendars of the service that the space follows. They are not among the entities. */
    subscribedCalendars: EventCalendar[];
  };

const {
  createItem,
  deleteItem,
  fetchItems,
  setDefault,
  subscribeItem,
  updateDates,
  updateItem,
  updateSelectedCalendars,
  updateSubscribedCalendars,
} = calendarsActions;

const isDefaultOne = ({ isDefault }: StoredCalendar) => !!isDefault;

export const createCalendarsReducer = (
  initialState: CalendarsState,
  adapter: EntityAdapter<StoredCalendar>,
) =>
  createEntityReducer(initialState, adapter, calendarsActions)
    .handleAction(fetchItems.success, (state, { payload: calendars }) => {
      const next = adapter.setAll(calendars, state);
      // A selection made by the member survives a new list. Otherwise at most one calendar is
      // selected: of a, b and c with b and c marked as default it is b, and without a default it
      // is none, in which case no events are asked for the space.
      if (state.isSelectionDirty) return next;
      return {
        ...next,
        selectedCalendars: calendars
          .filter(isDefaultOne)
          .slice(0, 1)
          .map(({ id }) => id),
      };
    })
    .handleAction(updateDates, (state, { payload }) => ({ ...state, ...payload }))
    .handleAction(createItem.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(updateItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(setDefault.success, (state, { payload }) => {
      // The old mark has to be removed here, or two calendars would count as default and
      // `defaultCalendar` would give whichever comes first. Without a default so far the state is
      // used as it is.
      const before = state.ids.find((id) => isDefaultOne(state.entities[id]!));
      const cleared = before
        ? adapter.updateOne({ id: before, changes: { isDefault: false } }, state)
        : state;
      // Comes after the clearing, so that setting the same calendar again ends with the mark from
      // the answer and not with the false just written.
      return adapter.upsertOne(payload, cleared);
    })
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(updateSubscribedCalendars, (state, { payload: subscribedCalendars }) => ({
      ...state,
      subscribedCalendars,
    }))
    .handleAction(subscribeItem.success, (state, { payload: { calendar, subscribe } }) => {
      // Taking the calendar out first keeps it from being listed twice: with x and y subscribed,
      // subscribing to x again gives y, x.
      const others = state.subscribedCalendars.filter(({ id }) => id !== calendar.id);
      // Unsubscribing also takes the calendar out of the selection, or its events would still be
      // asked for.
      return subscribe
        ? { ...state, subscribedCalendars: [...others, calendar] }
        : {
            ...state,
            subscribedCalendars: others,
            selectedCalendars: state.selectedCalendars.filter((id) => id !== calendar.id),
          };
    })
    .handleAction(updateSelectedCalendars, (state, { payload: selectedCalendars }) => ({
      ...state,
      selectedCalendars,
      isSelectionDirty: true,
    }))
    .handleAction(spaceEndActions, () => initialState);
