/*
 * Reads and writes the calendars of a space, and starts the reads of events that follow a new
 * selection or new dates. `fetchActiveSpaceItems` merely adds the current space's id and hands
 * over to `fetchItems`, whose answer fills the own and the subscribed calendars. The event actions
 * sent from here carry a space or a section; selection and dates reach the events epic through the
 * calendars state.
 */
import { map, mergeMap, type Observable } from 'rxjs';
import type { CalendarApiService } from '@/api/publishServices';
import type { EntityId } from '@/store/core/actions';
import { whenSpaceEnds, withCurrentId } from '@/store/core/lifetimes';
import type { Action$ } from '@/store/core/operators';
import { changesRecord, readEach, writeEach } from '@/store/core/requests';
import { succeedWithCreator } from '@/store/workspace/createdBys/creators';
import { calendarEventsActions } from '../calendarEvents/actions';
import { withLatestId } from '../spaceWishes';
import { calendarsActions } from './actions';
import { calendarsUtils } from './calendarsUtils';

const { normalizeCalendarsList } = calendarsUtils;

const {
  createItem,
  deleteItem,
  fetchActiveSpaceItems,
  fetchItems,
  setDefault,
  stateLoaded,
  stateLoading,
  subscribeItem,
  updateDates,
  updateItem,
  updateSelectedCalendars,
  updateSubscribedCalendars,
} = calendarsActions;

type SpaceId$ = Observable<EntityId | undefined>;

/**
 * Shared by the requests to the API, so that they end with the space and report their progress
 * through the same action. It is spread first, and `results` is added beside it.
 */
const ofSpace = (action$: Action$) => ({ until: whenSpaceEnds(action$), loading: stateLoading });

export const calendarsEpics = {
  fetchActiveSpaceItems: (action$: Action$, spaceId$: SpaceId$) =>
    withCurrentId(action$, fetchActiveSpaceItems, spaceId$).pipe(map(([, spaceId]) => fetchItems(spaceId))),

  fetchItems: (action$: Action$, calendarApi: CalendarApiService) =>
    readEach(action$, fetchItems, ({ payload: spaceId }) => calendarApi.getAllCalendars(spaceId), {
      ...ofSpace(action$),
      // Creators precede the calendars that point to them, and `stateLoaded` comes last, when both
      // lists have been handed over. A missing subscribed list becomes an empty one, since
      // `allCalendars` spreads it and would throw on undefined.
      results: ({ data, subscribedCalendars }, succeed) => {
        const { createdBysAction, entities } = normalizeCalendarsList(data);
        return [
          createdBysAction,
          succeed(entities),
          updateSubscribedCalendars(subscribedCalendars ?? []),
          stateLoaded(true),
        ];
      },
    }),

  createItem: (action$: Action$, calendarApi: CalendarApiService) =>
    writeEach(
      action$,
      createItem,
      ({ payload: { spaceId, item } }) => calendarApi.createItem(spaceId, item),
      { ...ofSpace(action$), results: succeedWithCreator },
    ),

  updateItem: (action$: Action$, calendarApi: CalendarApiService) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, item } }) => calendarApi.updateItem(id, item).pipe(changesRecord(id)),
      {
        ...ofSpace(action$),
        results: succeedWithCreator,
      },
    ),

  // What is passed on is the new default alone. Taking the mark off the one before is left to the
  // reducer.
  setDefault: (action$: Action$, calendarApi: CalendarApiService) =>
    writeEach(
      action$,
      setDefault,
      ({ payload: { id } }) => calendarApi.setDefault(id).pipe(changesRecord(id)),
      {
        ...ofSpace(action$),
        results: succeedWithCreator,
      },
    ),

  deleteItem: (action$: Action$, calendarApi: CalendarApiService) =>
    writeEach(action$, deleteItem, ({ payload: id }) => calendarApi.deleteItem(id), {
      ...ofSpace(action$),
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),

  subscribeItem: (action$: Action$, calendarApi: CalendarApiService) =>
    writeEach(
      action$,
      subscribeItem,
      ({ payload: { spaceId, calendar, subscribe } }) =>
        subscribe
          ? calendarApi.subscribeCalendar(spaceId, calendar.id)
          : calendarApi.unsubscribeCalendar(spaceId, calendar.id),
      {
        ...ofSpace(action$),
        // Nothing from the answer is used: the calendar and the direction come from the request,
        // which is all the reducer needs to add or drop it.
        results: (_answer, succeed, { payload: { calendar, subscribe } }) => [
          succeed({ calendar, subscribe }),
        ],
      },
    ),

  // `removeAll` has to go first, because the events reducer merges lists and would keep the events
  // of a deselected calendar. With an empty selection the fetch then sends nothing and the view
  // stays empty. A change of dates does not clear, so events already read remain held.
  updateSelectedCalendars: (action$: Action$, spaceId$: SpaceId$) =>
    withLatestId(action$, updateSelectedCalendars, spaceId$).pipe(
      mergeMap(([, spaceId]) => [
        calendarEventsActions.removeAll(),
        calendarEventsActions.fetchItems({ spaceId }),
      ]),
    ),

  /** A section of a project shows its events in every space. */
  updateDates: (action$: Action$, spaceId$: SpaceId$) =>
    withLatestId(action$, updateDates, spaceId$).pipe(
      map(([{ payload }, spaceId]) =>
        calendarEventsActions.fetchItems(payload.sectionId ? { sectionId: payload.sectionId } : { spaceId }),
      ),
    ),
};
