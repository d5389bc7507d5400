/*
 * Turns requests about calendar events into API calls, and their answers into store actions. An
 * answered event is taken apart: its creator goes to a slice of its own, as do its taggings and,
 * except for lists, its watchers, unless it answers a patch. The list read takes dates and
 * selected calendars from the calendars state and not from the action, so these have to be set
 * before it is asked for. All calls are bound to the space through `whenSpaceEnds`.
 */
import { EMPTY, type Observable, switchMap, withLatestFrom } from 'rxjs';
import type { ProjectApiService } from '@/api/projectServices';
import type { CalendarEventApiService } from '@/api/publishServices';
import type { CalendarEvent } from '@/shared/records/calendarEvent';
import { dayjs } from '@/shared/utils/dayjs';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { changesRecord, read, readEach, writeEach } from '@/store/core/requests';
import { succeedWithCreator } from '@/store/workspace/createdBys/creators';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import type { CalendarsState } from '../calendars/reducer';
import { calendarEventsActions, type EventsWish } from './actions';
import { calendarEventsUtils, type StoredCalendarEvent } from './calendarEventsUtils';

const { normalizeCalendarEventsList } = calendarEventsUtils;

const { createItem, deleteItem, fetchItem, fetchItems, patchItem, updateItem } = calendarEventsActions;

type EventApi = CalendarEventApiService;
type Succeed = (event: StoredCalendarEvent) => StoreAction;

const DAY = 'YYYY-MM-DD';

const taggingsOf = ({ id, taggings }: CalendarEvent) => ({ id, taggings: taggings ?? [] });

const keepFollowers = (event: CalendarEvent) => [
  entityWatchersActions.upsertOne({ id: event.id, watchers: event.watchers ?? [] }),
  entityTaggingsActions.upsertOne(taggingsOf(event)),
];

/**
 * For answers taken as the whole event, those of update and fetch. The creator's action and the
 * success come first, then watchers and taggings.
 */
const succeedWithAll = (event: CalendarEvent, succeed: Succeed) => [
  ...succeedWithCreator(event, succeed),
  ...keepFollowers(event),
];

export const calendarEventsEpics = {
  fetchItems: (
    action$: Action$,
    calendars$: Observable<CalendarsState>,
    filters$: Observable<unknown[]>,
    eventApi: EventApi,
    projectApi: ProjectApiService,
  ) => {
    // Gives undefined when there is nothing to ask: a date is missing, or there is no section and
    // either no space or no selected calendar. A section wins over a space, and then the selection
    // and the filters play no part.
    const ask = ({ sectionId, spaceId }: EventsWish, calendars: CalendarsState, filters: unknown[]) => {
      const { startDate: from, endDate: to, selectedCalendars } = calendars;
      if (!from || !to) return undefined;
      // The API gets plain days without a time: a start of 2024-03-05 15:30 is sent as 2024-03-05.
      const startDate = dayjs(from).startOf('day').format(DAY);
      const endDate = dayjs(to).endOf('day').format(DAY);
      if (sectionId) return projectApi.getSectionEvents(sectionId, { startDate, endDate });
      if (!spaceId || selectedCalendars.length === 0) return undefined;
      return eventApi.getCalendarEvents(spaceId, startDate, endDate, selectedCalendars, filters);
    };
    return action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(calendars$, filters$),
      // Whatever is to be shown next, the events of before are no longer wanted.
      switchMap(([action, calendars, filters]) => {
        const events$ = ask(action.payload, calendars, filters);
        // EMPTY still passes through `switchMap`, so a wish that asks nothing also drops the read
        // before it. When the last calendar is deselected during a read, that read ends and none
        // follows.
        if (!events$) return EMPTY;
        const answer = read(action$, fetchItems, () => events$, {
          until: whenSpaceEnds(action$),
          results: (events, succeed) => {
            const { createdBysAction, entities } = normalizeCalendarEventsList(events);
            const taggings = entityTaggingsActions.upsertMany(events.map(taggingsOf));
            // Creators go out ahead of the events, so that the events can be joined with them as
            // soon as they are stored.
            return [createdBysAction, taggings, succeed(entities)];
          },
        });
        return answer(action);
      }),
    );
  },

  createItem: (action$: Action$, selectedCalendars$: Observable<EntityId[]>, eventApi: EventApi) =>
    writeEach(
      action$,
      createItem,
      ({ payload }) => eventApi.createItem(payload).pipe(withLatestFrom(selectedCalendars$)),
      {
        until: whenSpaceEnds(action$),
        // The selection is the one in force when the answer arrives, because `withLatestFrom` sits
        // on the call's result. With calendars a and b selected, a new event of c succeeds with
        // `shouldUpdate` false and the reducer leaves it out, yet its watchers and taggings are
        // stored.
        results: ([event, selected], succeed) => [
          ...succeedWithCreator(event, (stored) =>
            succeed({ event: stored, shouldUpdate: selected.includes(event.calendarId) }),
          ),
          ...keepFollowers(event),
        ],
      },
    ),

  updateItem: (action$: Action$, eventApi: EventApi) =>
    writeEach(
      action$,
      updateItem,
      ({ payload: { id, event } }) =>
        eventApi.updateItem(id, event).pipe(changesRecord(id, () => eventApi.fetchItem(id))),
      {
        until: whenSpaceEnds(action$),
        results: succeedWithAll,
      },
    ),

  // Unlike in `updateItem`, watchers and taggings from the answer are not passed on, so the stored
  // ones stay as they are.
  patchItem: (action$: Action$, eventApi: EventApi) =>
    writeEach(
      action$,
      patchItem,
      ({ payload: { id, data } }) =>
        eventApi.patch(id, data).pipe(changesRecord(id, () => eventApi.fetchItem(id))),
      {
        until: whenSpaceEnds(action$),
        results: succeedWithCreator,
      },
    ),

  deleteItem: (action$: Action$, eventApi: EventApi) =>
    writeEach(action$, deleteItem, ({ payload: id }) => eventApi.deleteItem(id), {
      until: whenSpaceEnds(action$),
      // The id to remove comes from the request, as the answer is not used.
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),

  fetchItem: (action$: Action$, eventApi: EventApi) =>
    readEach(action$, fetchItem, ({ payload: id }) => eventApi.fetchItem(id), {
      until: whenSpaceEnds(action$),
      results: succeedWithAll,
    }),
};
