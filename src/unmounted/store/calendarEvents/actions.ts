import type { CalendarEvent } from '@/shared/records/calendarEvent';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { StoredCalendarEvent } from './calendarEventsUtils';

type NewEvent = Partial<CalendarEvent> & Pick<CalendarEvent, 'calendarId'>;

/** The events of the chosen calendars of a space, or those of a project's section. */
export type EventsWish = { spaceId?: string; sectionId?: string };

export const calendarEventsActions = {
  ...entityActionsBuilder('@calendarEvents')<StoredCalendarEvent>(),

  ...requestActions('@calendarEvents/fetchItems')<EventsWish, StoredCalendarEvent[]>(),
  /** `shouldUpdate`: the event's calendar is among those that are shown. */
  ...requestActions('@calendarEvents/createItem')<
    NewEvent,
    { event: StoredCalendarEvent; shouldUpdate: boolean }
  >(),
  ...requestActions('@calendarEvents/updateItem')<
    { id: string; event: Partial<CalendarEvent> },
    StoredCalendarEvent
  >(),
  ...requestActions('@calendarEvents/patchItem')<
    { id: string; data: Partial<CalendarEvent> },
    StoredCalendarEvent
  >(),
  ...requestActions('@calendarEvents/deleteItem')<string, string>(),
  ...requestActions('@calendarEvents/fetchItem')<string, StoredCalendarEvent>(),
  clearSelectedItem: createActionFactory('@calendarEvents/clearSelectedItem')(),
};
