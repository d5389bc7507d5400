import type { CalendarEvent } from '@/shared/records/calendarEvent';
import {
  normalizeCreator,
  normalizeCreators,
  type WithCreatorId,
} from '@/store/workspace/createdBys/creators';

export type StoredCalendarEvent = WithCreatorId<CalendarEvent>;

/** How events are kept: each with the id of its creator. */
export const calendarEventsUtils = {
  normalizeCalendarEventsList: (events: readonly CalendarEvent[]) => normalizeCreators(events),
  normalizeCalendarEventItem: (event: CalendarEvent) => normalizeCreator(event),
};
