/*
 * Runs seeded random sequences of member actions, service work and live events against the
 * notification reducer and epics, then compares the result with a fake service. A dispatched
 * action makes an epic call the service, which queues the call in `calls`; `handle` does the work
 * and moves the reply to `waiting`, and a later step delivers it. Events queue separately and can
 * be heard in any order. After the random steps `settle` drains both queues, a resync is asked
 * for, and the list, the count and the open mutations have to agree with the service.
 */
import { defer, Subject, take } from 'rxjs';
import { refusal } from '@/api/testing/refusal';
import { watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { bindAll } from '../bindAllForTests';
import { notificationItemsActions, notificationItemsLiveActions } from './actions';
import { notificationItemsEpics, notificationItemsLiveEpics } from './epics';
import { type NotificationItemsFilters, notificationItemMatchesFilters } from './filters';
import { applyNotificationItemOperation, BULK_STEPS, bulkScope, compareActivityTime } from './itemOperations';
import { createNotificationItemsReducer, withNotificationItemsLiveEvents } from './reducer';
import { NotificationItemsSelectors } from './selectors';
import { NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE } from './state';

// A service whose answers, refusals and events come in any order, or not at all. `RUNS=20000` draws many more runs,
// SEED=17 repeats one.

const RUNS = Number(process.env.RUNS ?? 300);
const FIRST_SEED = Number(process.env.SEED ?? 1);
const STEPS = 40;

const adapter = createEntityAdapter<any>();
const slice = (state: any) => state.slice;
const items = new NotificationItemsSelectors(slice);
const organizationId = 'o';
const LISTS: NotificationItemsFilters[] = [{}, { unread: true }, { status: 'cleared' }];
const OPERATIONS = ['readOnOpen', 'markRead', 'markUnread', 'archive', 'unarchive'] as const;
const BULKS = ['markAllRead', 'clearAll'] as const;

/**
 * The same seed gives the same draws, which is what makes a failed run repeatable. The steps stay
 * in 32-bit integers, and `>>> 0` makes the last one unsigned, so the quotient is at least 0 and
 * below 1.
 */
const createRandom = (seed: number) => {
  let state = seed;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  // As the draw stays below 1 the index stays below the length: 0.5 with five values gives index
  // 2. An empty array gives undefined in spite of the type.
  const pick = <T>(values: readonly T[]): T => values[Math.floor(next() * values.length)]!;
  return { chance: (odds: number) => next() < odds, pick };
};

/**
 * A request that has reached the service but has not been worked on. `handle` does the work when
 * it is called, and `answer$` carries the reply, which may come much later.
 */
interface Call {
  handle: () => unknown;
  answer$: Subject<unknown>;
}

const createService = () => {
  let clock = Date.parse('2027-01-01T00:00:00Z');
  const feed = new Map<string, any>();
  const calls: Call[] = [];
  const events: any[] = [];

  // Moves the clock on by one second at each call, so no two changes carry the same time and their
  // order is never in doubt.
  const now = () => {
    clock += 1000;
    return new Date(clock).toISOString();
  };
  const list = (filters: NotificationItemsFilters) =>
    [...feed.values()]
      .filter((item) => notificationItemMatchesFilters(item, filters))
      .sort((a, b) => compareActivityTime(b.updatedAt, a.updatedAt));
  const count = () => ({ unreadCount: list({ unread: true }).length, unreadCountCapped: false });
  // The count is taken when the event is made, not when it is heard, so an event that is heard
  // late brings an outdated count.
  const tell = (event: object) => events.push({ organizationId, ...count(), ...event });

  // An operation that changes nothing has to return the same object, since only a different one is
  // told as an event.
  const change = (id: string, operation: (typeof OPERATIONS)[number]) => {
    const before = feed.get(id);
    const after = applyNotificationItemOperation(before, operation);
    feed.set(id, after);
    const status = after.state;
    if (after !== before) tell({ id, spaceId: 's', status, reason: 'statusChanged', updatedAt: now() });
    return after;
  };
  // The record is written anew, so an archived item comes back unread with one story. The reason
  // must be read before the `set`; after it every story would count as added to a known item.
  const addStory = (id: string) => {
    const updatedAt = now();
    const reason = feed.has(id) ? 'storyAdded' : 'created';
    feed.set(id, { id, organizationId, spaceId: 's', state: 'unread', updatedAt, unreadStoryCount: 1 });
    tell({ id, spaceId: 's', status: 'unread', reason, updatedAt });
  };
  const changeAll = (operation: (typeof BULKS)[number], filters: NotificationItemsFilters) => {
    // The given filters come last and override the defaults, so `{}` means the active items of
    // every category and space.
    const normal = { status: 'active' as const, unread: false, categories: [], spaceIds: [], ...filters };
    for (const item of list(bulkScope(operation, normal))) {
      feed.set(item.id, applyNotificationItemOperation(item, BULK_STEPS[operation]));
    }
    tell({ op: operation, updatedAt: now() });
  };

  // `defer` registers the call on subscription, so a repeated subscription counts as a new call.
  // The subject never completes by itself; `take(1)` ends the stream after its first answer.
  const ask = (handle: Call['handle']) =>
    defer(() => {
      const answer$ = new Subject<any>();
      calls.push({ handle, answer$ });
      return answer$.pipe(take(1));
    });
  const api = {
    list: (_id: string, filters: any) =>
      ask(() => ({ data: list(filters), meta: { nextCursor: null, ...count() } })),
    item: (id: string, isOpened?: boolean) => ask(() => (isOpened ? change(id, 'readOnOpen') : feed.get(id))),
    unreadCount: () => ask(count),
    ...Object.fromEntries(OPERATIONS.map((name) => [name, (id: string) => ask(() => void change(id, name))])),
    ...Object.fromEntries(
      BULKS.map((name) => [name, (_id: string, body: any) => ask(() => changeAll(name, body))]),
    ),
  };
  return { addStory, api, calls, change, count, events, list };
};

const run = (seed: number) => {
  const { chance, pick } = createRandom(seed);
  const service = createService();
  // The channel epic is left out because the run dispatches the live actions itself, through
  // `hear`.
  const { userChannelEvents: _ofTheMember, ...live } = notificationItemsLiveEpics;
  const initialState = adapter.getInitialState(NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE);
  const reducer = withNotificationItemsLiveEvents(createNotificationItemsReducer(initialState, adapter));
  const { dispatch, read, stop } = createTestWorkspace(
    {
      slice: {
        ...bindAll(notificationItemsEpics, watch(slice), () => service.api),
        ...bindAll(live, watch(slice)),
      },
    },
    { unmounted: { slice: reducer as any } },
  );
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const waiting: (() => void)[] = [];

  /** The service does its work now; the member hears of it later. */
  const handle = ({ answer$, handle: work }: Call, isSmooth = false) => {
    // Refused before the work is done: the service stays as it was, and the member's change has to
    // be taken back.
    if (!isSmooth && chance(0.15)) return waiting.push(() => answer$.error(refusal(500)));
    const answer = work();
    // Here the work is done and only the answer is lost, so the member undoes a change that the
    // service has kept. Only an event or a new request can put that right.
    const isLost = !isSmooth && chance(0.1);
    return waiting.push(() => (isLost ? answer$.error(refusal(503)) : answer$.next(answer)));
  };
  // Removes a random entry from the array itself, which is how answers and events overtake each
  // other.
  const take1 = <T>(values: T[]): T | undefined => values.splice(values.indexOf(pick(values)), 1)[0];

  const { fetchItem, fetchPage, updateAll, updateItem } = notificationItemsActions;
  const { itemsBulkUpdated, itemUpdated, listShown, resync } = notificationItemsLiveActions;
  const hear = (event: any) => dispatch(event.op ? itemsBulkUpdated(event) : itemUpdated(event));
  // Each step is equally likely, so an entry that is listed twice is drawn twice as often. A step
  // whose queue is empty does nothing but still counts towards `STEPS`.
  const steps = [
    () =>
      dispatch(fetchPage({ organizationId, filters: pick(LISTS), force: chance(0.5), replace: chance(0.5) })),
    () => dispatch(fetchItem({ organizationId, id: pick(ids), force: chance(0.5) })),
    () => dispatch(updateItem({ organizationId, id: pick(ids), operation: pick(OPERATIONS) })),
    () => dispatch(updateItem({ organizationId, id: pick(ids), operation: pick(OPERATIONS) })),
    () =>
      chance(0.4) && dispatch(updateAll({ organizationId, operation: pick(BULKS), filters: pick(LISTS) })),
    () => dispatch(listShown({ organizationId, filters: pick(LISTS) })),
    () => service.addStory(pick(ids)),
    () => service.change(pick(ids), pick(OPERATIONS)),
    () => service.calls.length > 0 && handle(take1(service.calls)!),
    () => service.calls.length > 0 && handle(take1(service.calls)!),
    () => waiting.length > 0 && take1(waiting)!(),
    () => waiting.length > 0 && take1(waiting)!(),
    () => service.events.length > 0 && chance(0.9) && hear(take1(service.events)),
  ];

  for (const id of ids) service.addStory(id);
  // The organization has to be set first, as the reducer ignores a request for any other one.
  dispatch(organizationsActions.setCurrentItemId(organizationId), fetchPage({ organizationId }));
  for (let step = 0; step < STEPS; step++) pick(steps)();

  // The weather clears: all that runs comes to its end, and what was missed is asked for once.
  const settle = () => {
    // The lengths are read anew at each turn because an answer can make an epic send further
    // calls. The limit turns an endless exchange into a failure.
    for (let turn = 0; service.calls.length + waiting.length > 0; turn++) {
      if (turn > 500) throw new Error('It never comes to rest.');
      if (service.calls.length > 0) handle(service.calls.shift()!, true);
      else waiting.shift()!();
    }
  };
  settle();
  // Events not heard by now are dropped, so the state has to come right through the requests below
  // and not through them.
  service.events.length = 0;
  const filters = pick(LISTS);
  dispatch(listShown({ organizationId, filters }), fetchPage({ organizationId, filters }), resync());
  settle();

  const brief = (list: any[]) => list.map(({ id, state }) => `${id} ${state}`);
  // The seed is part of both sides so that a failed comparison prints the run to repeat.
  const told = { seed, list: brief(read(items.sliceItems(filters))), count: read(items.unreadCount) };
  expect(told).toEqual({ seed, list: brief(service.list(filters)), count: service.count() });
  // A mutation left over here would mean that a change never learned of its answer.
  expect(Object.keys(slice(read((state) => state)).mutations)).toEqual([]);
  stop();
};

it('once all has come to rest, the member sees what the service holds', () => {
  for (let seed = FIRST_SEED; seed < FIRST_SEED + RUNS; seed++) run(seed);
});
