import type { EventCalendar } from '@/shared/records/eventCalendar';
import {
  normalizeCreator,
  normalizeCreators,
  type WithCreatorId,
} from '@/store/workspace/createdBys/creators';

export type StoredCalendar = WithCreatorId<EventCalendar>;

/** How calendars are kept: each with the id of its creator. */
export const calendarsUtils = {
  normalizeCalendarsList: (calendars: readonly EventCalendar[]) => normalizeCreators(calendars),
  normalizeCalendarItem: (calendar: EventCalendar) => normalizeCreator(calendar),
};
