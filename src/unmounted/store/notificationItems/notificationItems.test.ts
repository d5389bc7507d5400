/*
 * Runs the notification slice with its epics in a test workspace, where requests wait until a test
 * answers or refuses them. Each test that needs this calls open for a fresh host, loads lists
 * through it, dispatches changes or events, and then compares what the selectors show with the
 * requests sent or waiting. The order in which answers are given is the point of many tests, since
 * it need not be the order of asking. The subscription to the member's channel is tested by itself
 * with a stubbed pusher, and the last tests call the plain helper functions directly.
 */
import { BehaviorSubject, firstValueFrom, Subject, toArray } from 'rxjs';
import { NotificationItemApiService } from '@/api/organizationServices';
import { refusal } from '@/api/testing/refusal';
import { service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { bindAll } from '../bindAllForTests';
import { notificationItemsActions, notificationItemsLiveActions } from './actions';
import { notificationItemsEpics, notificationItemsLiveEpics } from './epics';
import {
  normalizeNotificationItemsFilters,
  notificationItemMatchesFilters,
  notificationItemsFilterKey,
} from './filters';
import { compareActivityTime } from './itemOperations';
import { createNotificationItemsReducer, withNotificationItemsLiveEvents } from './reducer';
import { NotificationItemsSelectors } from './selectors';
import { NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE, type NotificationItemsState } from './state';

const adapter = createEntityAdapter<any>();
const slice = (state: any): NotificationItemsState => state.slice;
/**
 * The selectors look where open mounts the reducer, under the key slice; the two must agree.
 */
const items = new NotificationItemsSelectors(slice);

const LIST = 'NotificationItemApiService.list';
const ITEM = 'NotificationItemApiService.item';
const COUNT = 'NotificationItemApiService.unreadCount';
const { fetchItem, fetchPage, fetchUnreadCount, updateAll, updateItem } = notificationItemsActions;
const { itemsBulkUpdated, itemUpdated, listHidden, listShown, resync } = notificationItemsLiveActions;

const organizationId = 'o';
const UNREAD = { unread: true };
const CLEARED = { status: 'cleared' as const };

/**
 * Times differ only in their seconds, so a greater argument is a newer time: at(5) ends in
 * 10:00:05Z. The argument has to stay below 60 to be a valid time.
 */
const at = (second: number) => `2027-01-01T10:00:${String(second).padStart(2, '0')}Z`;
/**
 * Unread with two unread stories and the time at(1), which makes it older than an event with
 * default values.
 */
const item = (id: string, more: object = {}): any => ({
  id,
  organizationId,
  spaceId: 's',
  state: 'unread',
  updatedAt: at(1),
  unreadStoryCount: 2,
  ...more,
});
/**
 * By default this is the last page, and its count is 5. Events bring 7, so a test can tell from
 * the number which of the two was taken.
 */
const page = (data: any[], meta: object = {}) => ({
  data,
  meta: { nextCursor: null, unreadCount: 5, unreadCountCapped: false, ...meta },
});
/**
 * The default time at(2) is newer than a default item but older than one given at(5), which is how
 * tests make an event stale.
 */
const event = (id: string, more: object = {}): any => ({
  organizationId,
  id,
  spaceId: 's',
  updatedAt: at(2),
  unreadCount: 7,
  unreadCountCapped: false,
  status: 'unread',
  reason: 'storyAdded',
  ...more,
});

const open = () => {
  // This epic needs a user, a switch and a pusher as arguments, so it cannot be bound like the
  // others and is left out here.
  const { userChannelEvents: _ofTheMember, ...live } = notificationItemsLiveEpics;
  const initialState = adapter.getInitialState(NOTIFICATION_ITEMS_INITIAL_EXTRA_STATE);
  const host = createTestWorkspace(
    {
      slice: {
        ...bindAll(notificationItemsEpics, watch(slice), service(NotificationItemApiService)),
        ...bindAll(live, watch(slice)),
      },
    },
    {
      unmounted: {
        slice: withNotificationItemsLiveEvents(createNotificationItemsReducer(initialState, adapter)) as any,
      },
    },
  );
  // Must come before any load: the slice has to belong to the organization whose answers and
  // events it is to accept.
  host.dispatch(organizationsActions.setCurrentItemId(organizationId));
  // Asks and answers in one go, leaving the list loaded. It answers a waiting list request, so a
  // test that holds one back uses fetchPage itself.
  const load = (data: any[], filters?: object, meta?: object) => {
    host.dispatch(fetchPage({ organizationId, filters }));
    host.answer(LIST, page(data, meta));
  };
  const change = (id: string, operation: any) => host.dispatch(updateItem({ organizationId, id, operation }));
  const shown = (filters?: object) => host.read(items.sliceItems(filters)).map(({ id }) => id);
  const held = (id: string): any => host.read(items.itemById(id));
  const count = () => host.read(items.unreadCount);
  return { ...host, load, change, shown, held, count, slice: () => slice(host.state()) };
};

describe('lists', () => {
  // The order and the repetition of categories do not matter, so the second fetch finds the list
  // loaded and sends nothing. The next page repeats b, which is still shown once, and its empty
  // cursor means that the last fetch is not sent: two requests in all.
  it('that mean the same are one, and go on page by page', () => {
    const { dispatch, answer, load, sentCount, shown, waiting } = open();
    load([item('a'), item('b')], { categories: ['y', 'x', 'y'] }, { nextCursor: 'next' });
    dispatch(fetchPage({ organizationId, filters: { categories: ['x', 'y'] } }));
    expect(sentCount(LIST)).toBe(1);
    dispatch(fetchPage({ organizationId, filters: { categories: ['x', 'y'] }, next: true }));
    expect(waiting(LIST)[0]![1]).toMatchObject({ cursor: 'next', categories: ['x', 'y'] });
    answer(LIST, page([item('b'), item('c')]));
    dispatch(fetchPage({ organizationId, filters: { categories: ['x', 'y'] }, next: true }));
    expect([shown({ categories: ['x', 'y'] }), sentCount(LIST)]).toEqual([['a', 'b', 'c'], 2]);
  });

  // The third answer is well formed but belongs to another organization. It must fail as a whole,
  // leaving no entity behind and the list neither loading nor loaded.
  it.each<[string, any]>([
    ['that is empty', null],
    ['without a list', { meta: {} }],
    ['of another organization', page([item('a', { organizationId: 'another' })])],
  ])('an answer %s is a failure, and nothing of it is kept', (_name, answer) => {
    const host = open();
    host.dispatch(fetchPage({ organizationId }));
    host.answer(LIST, answer);
    expect(host.slice().ids).toEqual([]);
    expect(host.read(items.slice())).toMatchObject({
      loading: false,
      loaded: false,
      error: expect.any(Error),
    });
  });

  it('a reload may take the place of one that runs, whose answer is never heard', () => {
    const { answer, dispatch, shown, waiting } = open();
    // After these two and the replacing one below, a single request waits. Its answer fills the
    // list, so nothing of the earlier ones is needed.
    dispatch(fetchPage({ organizationId }), fetchPage({ organizationId, force: true }));
    dispatch(fetchPage({ organizationId, force: true, replace: true }));
    expect(waiting(LIST)).toHaveLength(1);
    answer(LIST, page([item('a')]));
    expect(shown()).toEqual(['a']);
  });
});

// Time comes first, order of asking second. The answer at(4) loses to the one held at(5) although
// it was asked for later; the next one has the same time at(5), so the later request wins.
it('of two answers about a notification the later asked for counts, unless the other is newer', () => {
  const { answer, dispatch, held, load } = open();
  load([item('a', { updatedAt: at(5), note: 'newest' })]);
  dispatch(fetchItem({ organizationId, id: 'a' }));
  answer(ITEM, item('a', { updatedAt: at(4), note: 'old' }));
  expect(held('a').note).toBe('newest');
  dispatch(fetchItem({ organizationId, id: 'a', force: true }));
  answer(ITEM, item('a', { updatedAt: at(5), note: 'asked for later' }));
  expect(held('a').note).toBe('asked for later');
});

it('one that is gone leaves every list, also when an earlier request still knows it', () => {
  const { answer, dispatch, load, refuse, shown } = open();
  load([item('a'), item('b')]);
  // Both requests are sent before the notification is known to be gone. The 404 comes first, and
  // the list answered after it still contains a, which must not return.
  dispatch(fetchPage({ organizationId, filters: UNREAD }), fetchItem({ organizationId, id: 'a' }));
  refuse(ITEM, refusal(404));
  answer(LIST, page([item('a'), item('b')]));
  expect([shown(), shown(UNREAD)]).toEqual([['b'], ['b']]);
});

describe('a change', () => {
  // Archiving takes b out, sets its unread stories from 2 to 0 and the badge from 5 to 4. After
  // the refusal all of it is back, and b stands between a and c again, not at an end.
  it('shows at once, and is taken back where it was when it is refused', () => {
    const { change, count, held, load, refuse, shown } = open();
    load([item('a'), item('b'), item('c')]);
    change('b', 'archive');
    expect([shown(), held('b').state, held('b').unreadStoryCount, count()?.unreadCount]).toEqual([
      ['a', 'c'],
      'cleared',
      0,
      4,
    ]);
    refuse('NotificationItemApiService.archive', refusal(500));
    expect([shown(), held('b').state, held('b').unreadStoryCount, count()?.unreadCount]).toEqual([
      ['a', 'b', 'c'],
      'unread',
      2,
      5,
    ]);
  });

  it('an opened notification leaves the unread ones, one marked as read stays', () => {
    const { answer, change, held, load, shown } = open();
    load([item('a'), item('b')], UNREAD);
    change('a', 'readOnOpen');
    change('b', 'markRead');
    // The answer has a newer time and still says unread, yet a stays read and out of the list. The
    // notification marked as read remains visible in the unread list.
    answer(ITEM, item('a', { state: 'unread', updatedAt: at(3) }));
    expect([shown(UNREAD), held('a').state]).toEqual([['b'], 'read']);
  });

  it('a badge that cannot tell is counted anew, as is one whose change was refused', () => {
    const { answer, change, count, load, refuse, sentCount } = open();
    // A capped count of 99 only says that there are at least so many, so one less cannot be worked
    // out. It stays as it is until the change is confirmed and a count is asked for.
    load([item('a'), item('b')], {}, { unreadCount: 99, unreadCountCapped: true });
    change('a', 'markRead');
    expect(count()).toEqual({ unreadCount: 99, unreadCountCapped: true });
    answer('NotificationItemApiService.markRead', undefined);
    expect(sentCount(COUNT)).toBe(1);
    change('b', 'markRead');
    // The second request for a count follows from the refusal, where the figure can no longer be
    // relied on either.
    refuse('NotificationItemApiService.markRead', refusal(500));
    expect(sentCount(COUNT)).toBe(2);
  });

  // By the time markRead is refused, archive has taken its place. The refusal therefore must not
  // bring back the earlier status; instead the notification is read again, and a stays archived
  // throughout.
  it('the outcome of an overtaken one leads to a new read, and undoes nothing', () => {
    const { answer, change, held, load, refuse, waiting } = open();
    load([item('a')]);
    change('a', 'markRead');
    change('a', 'archive');
    refuse('NotificationItemApiService.markRead', refusal(500));
    expect([held('a').state, waiting(ITEM)]).toEqual(['cleared', [['a']]]);
    answer('NotificationItemApiService.archive', undefined);
    answer(ITEM, item('a', { state: 'cleared', updatedAt: at(3) }));
    expect(held('a').state).toBe('cleared');
  });
});

describe('a change of all', () => {
  it('covers what its filters mean, and is taken back when it is refused', () => {
    const { dispatch, held, load, read, refuse, shown, waiting } = open();
    // Only a meets both filters: b has no categories, and c has the category but is already read.
    // So a alone is archived and leaves the list, and the refusal puts it back in front.
    load([item('a', { categories: ['x'] }), item('b'), item('c', { categories: ['x'], state: 'read' })]);
    dispatch(
      updateAll({ organizationId, operation: 'clearAll', filters: { categories: ['x'], unread: true } }),
    );
    expect(waiting('NotificationItemApiService.clearAll')).toEqual([
      ['o', { categories: ['x'], unread: true }],
    ]);
    expect([shown(), held('a').state]).toEqual([['b', 'c'], 'cleared']);
    refuse('NotificationItemApiService.clearAll', refusal(500));
    expect([shown(), held('a').state]).toEqual([['a', 'b', 'c'], 'unread']);
    expect(read(items.bulkError)).toMatchObject({ httpStatusCode: 500 });
  });

  it('reads its own list, the others that load, and the count once it is done', () => {
    const { answer, dispatch, load, waiting } = open();
    load([item('a')]);
    dispatch(fetchPage({ organizationId, filters: CLEARED }));
    dispatch(updateAll({ organizationId, operation: 'markAllRead', filters: UNREAD }));
    answer('NotificationItemApiService.markAllRead', undefined);
    // The unread list is read because the change was made with its filters, the archived one
    // because it was loading meanwhile. The default list, already loaded, is not asked for again.
    expect(waiting(LIST).map(([, query]: any) => [query.status, query.unread])).toEqual([
      ['active', true],
      ['cleared', false],
    ]);
    expect(waiting(COUNT)).toEqual([['o']]);
  });

  // The change of all finds a already marked as read by the single change. Once both are refused,
  // in this order, a must be unread as it was before either, not read as the second one found it.
  it('a single change that runs returns to what it found, if both are refused', () => {
    const { change, dispatch, held, load, refuse } = open();
    load([item('a')]);
    change('a', 'markRead');
    dispatch(updateAll({ organizationId, operation: 'markAllRead' }));
    refuse('NotificationItemApiService.markAllRead', refusal(500));
    refuse('NotificationItemApiService.markRead', refusal(500));
    expect(held('a').state).toBe('unread');
  });
});

describe('an event', () => {
  // The foreign event leaves the count at 5. The second is of the right organization but from
  // at(2), older than the notification held at(5): its count of 7 is taken, and no read is
  // started.
  it('of another organization changes nothing, and an old one only the badge', () => {
    const { count, dispatch, load, waiting } = open();
    load([item('a', { updatedAt: at(5) })]);
    dispatch(itemUpdated(event('a', { organizationId: 'another' })));
    expect(count()?.unreadCount).toBe(5);
    dispatch(itemUpdated(event('a')));
    expect([count()?.unreadCount, waiting(ITEM)]).toEqual([7, []]);
  });

  // By its time at(5) the new one belongs between at(9) and at(3). The approval event carries the
  // default at(2), older than b itself, and still counts: b goes to the top although it is the
  // oldest.
  it('brings a new notification to its place, and a settled approval to the top', () => {
    const { answer, dispatch, load, shown } = open();
    load([item('a', { updatedAt: at(9) }), item('b', { updatedAt: at(3) })]);
    dispatch(itemUpdated(event('new', { reason: 'created', updatedAt: at(5) })));
    answer(ITEM, item('new', { updatedAt: at(5) }));
    expect(shown()).toEqual(['a', 'new', 'b']);
    dispatch(itemUpdated(event('b', { reason: 'approvalSettled' })));
    answer(ITEM, item('b', { updatedAt: at(3) }));
    expect(shown()).toEqual(['b', 'a', 'new']);
  });

  // The list request was sent before the event and is answered after it. Its item says unread and
  // even has the later time at(4), so it is the order of asking, not the time, that keeps a
  // archived.
  it('a status that it told is not undone by an answer to an earlier request', () => {
    const { answer, dispatch, held, load, shown } = open();
    load([item('a')]);
    dispatch(fetchPage({ organizationId, force: true }));
    dispatch(itemUpdated(event('a', { reason: 'statusChanged', status: 'cleared' })));
    expect([shown(), held('a').state]).toEqual([[], 'cleared']);
    answer(LIST, page([item('a', { updatedAt: at(4) })]));
    expect([shown(), held('a').state]).toEqual([[], 'cleared']);
  });

  // When the event comes, a is already held as archived, so the event sees no move and takes it
  // out of no list. The single read has to have done that.
  it('finds a notification gone from the list whose archiving a single read has told before', () => {
    const { answer, dispatch, load, shown } = open();
    load([item('a')]);
    dispatch(fetchItem({ organizationId, id: 'a', force: true }));
    answer(ITEM, item('a', { state: 'cleared', updatedAt: at(2) }));
    dispatch(itemUpdated(event('a', { reason: 'statusChanged', status: 'cleared' })));
    expect(shown()).toEqual([]);
  });

  it('the list that is looked at is read again when nobody knows what has changed, the others are dropped', () => {
    const { dispatch, load, read, waiting } = open();
    load([item('a')]);
    load([item('b', { state: 'cleared' })], CLEARED);
    dispatch(listShown({ organizationId, filters: {} }));
    // Two signals in a row lead to one read of the shown list and one count. The archived list is
    // not shown, so it is dropped instead of being read.
    dispatch(itemsBulkUpdated({ ...event('a'), op: 'markAllRead' }), resync());
    expect(read(items.slice(CLEARED))).toBeUndefined();
    expect([waiting(LIST).length, waiting(COUNT).length]).toEqual([1, 1]);
    // With no list shown there is nothing worth reading again, and the default list is dropped as
    // well.
    dispatch(listHidden({ organizationId }), resync());
    expect(read(items.slice())).toBeUndefined();
  });

  it('is heard on the channel of the member, while it is wanted and tells the truth', async () => {
    const told = new Subject<any>();
    const left: string[] = [];
    // The stub uses the user's id as the channel, notes in left whom it unsubscribes, and passes
    // on only what told emits; other event names get a stream that stays silent.
    const pusher: any = {
      userChannelId: (id: string) => id,
      userChannel: (id: string) => new BehaviorSubject(id),
      unsubscribe: async (id: string) => left.push(id),
      on: (name: string) => (name === 'notificationItemUpdated' ? told : new Subject()),
    };
    const userId$ = new BehaviorSubject<string | undefined>('u');
    const isOn$ = new BehaviorSubject(true);
    // The subscription starts here, before the first event, because a Subject does not repeat what
    // was missed. toArray gives its list only on completion, so the promise stays open until
    // userId$ completes below.
    const heard = firstValueFrom(
      notificationItemsLiveEpics.userChannelEvents(userId$, isOn$, pusher).pipe(toArray()),
    );
    told.next({ data: event('a') });
    // The next two are dropped for their contents: b has a count given as text, c a reason that is
    // not known. The event for d arrives while the switch is off.
    told.next({ data: event('b', { unreadCount: '7' }) });
    told.next({ data: event('c', { reason: 'unknown' }) });
    isOn$.next(false);
    told.next({ data: event('d') });
    // Switching off stops the listening but does not leave the channel; that happens once there is
    // no user.
    expect(left).toEqual([]);
    userId$.next(undefined);
    userId$.complete();
    expect((await heard).map(({ payload }) => payload.id)).toEqual(['a']);
    expect(left).toEqual(['u']);
  });
});

it('another organization begins with nothing, and hears nothing of the one before', () => {
  const { answer, dispatch, load, slice: held, waiting } = open();
  load([item('a')]);
  dispatch(
    updateItem({ organizationId, id: 'a', operation: 'markRead' }),
    fetchUnreadCount({ organizationId }),
    organizationsActions.setCurrentItemId('o'),
  );
  expect(waiting(COUNT)).toHaveLength(1);
  dispatch(organizationsActions.setCurrentItemId('o2'));
  expect(waiting(COUNT)).toEqual([]);
  // The host throws because no such request waits any longer; the change of the earlier
  // organization has been let go along with its state.
  expect(() => answer('NotificationItemApiService.markRead', undefined)).toThrow();
  expect(held()).toMatchObject({ ids: [], slices: {}, mutations: {}, epoch: 2, organizationId: 'o2' });
});

// The result is in milliseconds where these differ. Digits beyond them still decide the sign, so
// .1234 against .123 gives 1. Trailing zeros and the colon in an offset make no difference, and
// 11:00:00.5+01:00 is 10:00:00.5Z, hence -500. A text that is no time gives NaN, which toBe
// accepts as equal to itself.
it.each<[string, string, number]>([
  ['2024-05-01T10:00:00.1234Z', '2024-05-01T10:00:00.123Z', 1],
  ['2024-05-01T10:00:00.120+02:00', '2024-05-01T10:00:00.12+0200', 0],
  ['2024-05-01T10:00:00Z', '2024-05-01T11:00:00.5+01:00', -500],
  ['yesterday', '2024-05-01T10:00:00Z', Number.NaN],
])('%s against %s', (a, b, expected) => {
  expect(compareActivityTime(a, b)).toBe(expected);
});

// A value that is not a boolean does not switch the unread filter on. Leaving the filters out
// gives the full key with its defaults, so callers with and without filters share one list.
it('the same filters in other words have the same key', () => {
  expect(normalizeNotificationItemsFilters({ unread: 'yes' as any }).unread).toBe(false);
  expect(notificationItemsFilterKey()).toBe('["active",false,[],[]]');
});

// Null categories must not throw. They match no category that is asked for, but without a category
// filter the notification is listed like any other.
it('one without categories is in no list of a category, and stops none', () => {
  const item: any = { id: 'a', state: 'unread', categories: null };
  expect(notificationItemMatchesFilters(item, { categories: ['mention'] })).toBe(false);
  expect(notificationItemMatchesFilters(item)).toBe(true);
});
