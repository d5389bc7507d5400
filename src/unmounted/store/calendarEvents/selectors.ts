/*
 * Joins the stored events, which hold just a creator's id, with the creators of the createdBys
 * slice. Everything else comes from the base class, which receives the joined selector in place of
 * the plain one.
 */
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import { joinCreators } from '@/store/workspace/createdBys/creators';
import type { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
import type { StoredCalendarEvent } from './calendarEventsUtils';
import type { CalendarEventsState } from './reducer';

/** Hands out events with their creator, or null where the creator isn't known. */
export class CalendarEventsSelectors extends BaseEntitySelectors<CalendarEvent, CalendarEventsState> {
  constructor(state: RootSelector<CalendarEventsState>, createdBys: CreatedBysSelectors) {
    super(state, joinCreators<CalendarEvent, StoredCalendarEvent>(state, createdBys));
  }
}
