/*
 * Defines what can be asked of the calendars slice: entity actions, requests with their outcomes,
 * and plain actions for dates, selection and subscriptions. The epics turn requests into calls,
 * and the reducer stores what succeeds. New dates or a new selection also lead to a read of
 * events.
 */
import type { EventCalendar } from '@/shared/records/eventCalendar';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { StoredCalendar } from './calendarsUtils';

type DateValue = string | number | Date;

/** `sectionId`: the section of a project whose events are shown. */
export type CalendarDates = { startDate: DateValue; endDate: DateValue; sectionId?: string };

/**
 * Carries the whole calendar and not just its id, because the reducer adds it to the subscribed
 * ones without another read.
 */
type Subscription = { calendar: EventCalendar; subscribe: boolean };

/**
 * `setAsDefault` is the one request with a second argument: epics and reducer take it from here as
 * `setDefault`.
 */
export const calendarsActions = {
  ...entityActionsBuilder('@calendars')<StoredCalendar>(),

  fetchActiveSpaceItems: createActionFactory('@calendars/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@calendars/fetchItems')<string, StoredCalendar[]>(),
  ...requestActions('@calendars/createItem')<
    { spaceId: string; item: Partial<EventCalendar> },
    StoredCalendar
  >(),
  ...requestActions('@calendars/updateItem')<{ id: string; item: Partial<EventCalendar> }, StoredCalendar>(),
  ...requestActions('@calendars/setAsDefault', 'setDefault')<{ id: string }, StoredCalendar>(),
  ...requestActions('@calendars/deleteItem')<string, string>(),
  ...requestActions('@calendars/subscribeItem')<Subscription & { spaceId: string }, Subscription>(),

  updateDates: createActionFactory('@calendars/updateDates')<CalendarDates>(),
  updateSelectedCalendars: createActionFactory('@calendars/updateSelectedCalendars')<string[]>(),
  updateSubscribedCalendars: createActionFactory('@calendars/updateSubscribedCalendars')<EventCalendar[]>(),
};
