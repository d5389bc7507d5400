/*
 * Checks how the inbox list behaves while pages, polls, patches and refusals cross each other. The
 * tests begin with `start`, which builds a workspace with the store's epics and chooses a space
 * and a folder. They then dispatch actions as a member would, move the fake clock, and answer or
 * refuse the requests that are waiting. What counts is read back through selectors, the state or
 * the number of requests sent, so the order of dispatches, clock steps and answers within a test
 * is part of what it proves.
 */
import { ApiError } from '@/api/http/ApiError';
import type { Conversation } from '@/shared/records/conversation';
import { spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { conversationsActions } from '../conversations/actions';
import { conversationsSelectors } from '../conversations/slice';
import { engageFoldersSelectors } from '../engageFolders/slice';
import { navFoldersActions } from '../navFolders/actions';
import { inboxConversationsActions } from './actions';
import { inboxConversationsSelectors } from './slice';

// The fake clock has to be in place before `start` builds the workspace, since polls and repeats
// are checked to the millisecond.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const LIST = 'EngageFolderApiService.conversations';
const PATCH = 'ConversationApiService.simplePatch';
const { clear, clearPendingIds, fetchItems, syncCancel, syncInit, updateQuery } = inboxConversationsActions;
const { simplePatch } = conversationsActions;
const MINUTE = 60_000;

/**
 * These rows carry no `updatedAt`. A test in which the later of two versions must win gives the
 * times itself, with `at`.
 */
const open = (...ids: (string | number)[]): Conversation[] =>
  ids.map((id) => ({ id: String(id), state: 'OPEN' }));
/**
 * Both ends belong to the range: `numbers(1, 50)` gives 50 ids, `numbers(50, 52)` would give 3.
 */
const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);
const at = (minute: number) => new Date(minute * MINUTE).toISOString();
const close = (id: string) => simplePatch({ id, params: { state: 'CLOSE' } });

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  const { answer, dispatch, read, waiting } = workspace;
  dispatch(spaceEntityActions.setCurrentItemId('s'));
  dispatch(
    navFoldersActions.setItems({
      navArea: 'engage',
      items: [{ id: 'root', kind: 'ROOT', items: [{ id: 'f' }, { id: 'f2' }] }],
    }),
    navFoldersActions.setCurrentItemId({ navArea: 'engage', itemId: 'f' }),
  );
  // One string holds both which rows are visible and their order. Rows that wait in `pendingIds`
  // are in the state but do not appear here.
  const shown = () =>
    read(inboxConversationsSelectors.visible)
      .map(({ id }) => id)
      .join(' ');
  return {
    ...workspace,
    shown,
    // Asks for a page and answers it in one go. Tests about an answer that comes late dispatch
    // `fetchItems` themselves instead.
    load: (data: Conversation[], meta: object = {}) => {
      dispatch(fetchItems('s'));
      answer(LIST, { data, meta });
      return shown();
    },
    // Tells only of requests still waiting for an answer. An answered or abandoned one is no
    // longer listed, which is why `sentCount` is used where the total matters.
    asked: () => waiting(LIST).map(([, folderId, { after, before }]: any) => ({ folderId, after, before })),
    flags: () => {
      const { loaded, loadedOnce, loading } = workspace.state().inboxConversations;
      return { loading, loaded, loadedOnce };
    },
  };
};

// The second page repeats row 50, as happens when a new row pushes the others down; it must keep
// its place and not appear twice. The two requests dispatched together make one call. Once 52 of
// 52 rows are held, a further `fetchItems` sends nothing, and `before` is still `b1`, because only
// the first page knows what is newer than the top.
it('loads page after page up to the short one, and counts the folder', () => {
  const { asked, dispatch, flags, load, read, sentCount } = start();
  load(open(...numbers(1, 50)), { count: 52, before: 'b1', after: 'a1' });
  expect(read(engageFoldersSelectors.currentItem)?.openCount).toBe(52);
  dispatch(fetchItems('s'), fetchItems('s'));
  expect(asked()).toEqual([{ folderId: 'f', after: 'a1', before: undefined }]);
  expect(flags()).toEqual({ loading: true, loaded: false, loadedOnce: true });
  expect(load(open(50, 51, 52), { count: 52, before: 'b2' })).toBe(numbers(1, 52).join(' '));
  expect(read(inboxConversationsSelectors.paging)).toEqual({ cursor: { before: 'b1', after: 'a1' } });
  dispatch(fetchItems('s'));
  expect([sentCount(LIST), flags().loaded]).toEqual([2, true]);
});

// No total is given here, so the end can only be recognised by a page that brings no unknown row.
// Without that, scrolling would ask for the same page for ever.
it('stops asking when the end gives its last full page again', () => {
  const { flags, load } = start();
  load(open(...numbers(1, 50)));
  load(open(...numbers(1, 50)));
  expect(flags().loaded).toBe(true);
});

// Each of these empties the list. The waiting request has to go with it, or its rows would land in
// a list they do not belong to, and `loading` has to fall back so that the new list can be asked
// for.
it.each([
  ['another query', updateQuery({ state: 'CLOSE' })],
  ['a pull to refresh', clear()],
  ['another folder', navFoldersActions.setCurrentItemId({ navArea: 'engage', itemId: 'f2' })],
  ['another space', spaceEntityActions.setCurrentItemId('s2')],
])('leaves a page behind that was asked for before %s', (_what, ending) => {
  const { dispatch, flags, load, shown, waiting } = start();
  load(open(...numbers(1, 50)));
  dispatch(fetchItems('s'), ending);
  expect([shown(), waiting(LIST)]).toEqual(['', []]);
  expect(flags()).toEqual({ loading: false, loaded: false, loadedOnce: false });
});

// The answer holds `new` and `b`, so the stored order becomes `new b a`. Only `new` was unknown
// and is held back; `b` moves up straight away. As `b` is also the open conversation, it is
// fetched afresh. The next poll starts from `b2`, the cursor of the last answer.
it('holds new conversations back until the member asks for them, and moves changed ones up at once', () => {
  const { answer, asked, dispatch, load, read, shown, waiting } = start();
  load(open('a', 'b'), { count: 2, before: 'b1' });
  dispatch(inboxConversationsActions.setCurrentItemId('b'), syncInit('s'));
  jest.advanceTimersByTime(10_000);
  expect(asked()).toEqual([{ folderId: 'f', before: 'b1', after: undefined }]);
  answer(LIST, { data: open('new', 'b'), meta: { count: 3, before: 'b2' } });
  expect([shown(), read(inboxConversationsSelectors.pendingCount)]).toEqual(['b a', 1]);
  expect(waiting('ConversationApiService.getConversation')).toEqual([['b', undefined]]);
  dispatch(clearPendingIds());
  expect(shown()).toBe('new b a');
  jest.advanceTimersByTime(10_000);
  expect(asked()).toEqual([{ folderId: 'f', before: 'b2', after: undefined }]);
});

// Holding rows back protects a member who is reading. Here nothing is shown yet, so the poll's
// rows count as the first page: `pendingIds` stays empty although both ids are new. 9,500 ms and
// 500 ms make up the 10 seconds after which the poll is due.
it.each([
  ['slow', false],
  ['refused', true],
])('shows at once what the poll brings while the first page is %s', (_what, isRefused) => {
  const { answer, dispatch, read, refuse, shown } = start();
  dispatch(syncInit('s'));
  jest.advanceTimersByTime(9_500);
  dispatch(fetchItems('s'));
  // Soon, the page would be asked for again.
  if (isRefused) refuse(LIST, new ApiError({ status: 500 }));
  jest.advanceTimersByTime(500);
  answer(LIST, { data: open('a', 'b'), meta: { count: 2, before: 'b1', after: 'a1' } });
  expect([shown(), read(inboxConversationsSelectors.pendingCount)]).toEqual(['a b', 0]);
});

// Both requests bring the same first page. Whichever is taken in last, the cursor `a1` must
// survive, or row 51 could not be reached.
it('goes on after a first page that the poll has overtaken', () => {
  const { answer, asked, dispatch, shown } = start();
  const page = { data: open(...numbers(1, 50)), meta: { count: 51, before: 'b1', after: 'a1' } };
  dispatch(fetchItems('s'), syncInit('s'));
  jest.advanceTimersByTime(10_000);
  answer(LIST, page);
  answer(LIST, page);
  dispatch(fetchItems('s'));
  expect(asked()).toEqual([{ folderId: 'f', before: undefined, after: 'a1' }]);
  answer(LIST, { data: open(51), meta: { count: 51 } });
  expect(shown()).toBe(numbers(1, 51).join(' '));
});

// Compares by identity, not by content: a poll that changes neither rows, total nor cursors must
// return the very same state, so that selectors keep their results and nothing is drawn again.
it('leaves every result the same object when a poll brings nothing new', () => {
  const { answer, dispatch, load, read, state } = start();
  load(open('a', 'b'), { count: 2, before: 'b1' });
  dispatch(syncInit('s'));
  const before = state();
  const shown = read(inboxConversationsSelectors.visible);
  jest.advanceTimersByTime(10_000);
  answer(LIST, { data: [], meta: { count: 2 } });
  expect(state()).toBe(before);
  expect(read(inboxConversationsSelectors.visible)).toBe(shown);
});

// The answer with `a` and `c` lacks `b`, which the poll has just brought to the top. That absence
// must not be taken for a row that has gone.
it('keeps a row that moved up while the list was read again', () => {
  const { answer, dispatch, load, shown } = start();
  load(open('a', 'b', 'c'));
  dispatch(syncInit('s'), simplePatch({ id: 'a', params: { isPriority: true } }));
  answer(PATCH, { id: 'a', state: 'OPEN' });
  jest.advanceTimersByTime(10_000);
  answer(LIST, { data: open('b') });
  answer(LIST, { data: open('a', 'c') });
  expect(shown()).toBe('b a c');
});

it('lets go of a row that has left the folder with its change, unless the answer has no room for it', () => {
  const { answer, dispatch, load, shown } = start();
  load(open('a', 'b'));
  // Changes the assignee of `a`, then answers the request for the list that follows the patch. The
  // rows in that answer only serve to judge whether `a` is still there; they are not added.
  const handOver = (...later: (string | number)[]) => {
    dispatch(simplePatch({ id: 'a', params: { assignedTo: 'emma' } }));
    answer(PATCH, { ...open('a')[0], updatedAt: at(5) });
    answer(LIST, { data: open(...later) });
    return shown();
  };
  // Fifty rows fill the page, so `a` may stand below them and is kept. With the single row `c`
  // there would have been room for it, so its absence tells that it has left. `b` is missing from
  // both answers too, but it was not changed and stays.
  expect(handOver(...numbers(1, 50))).toBe('a b');
  expect(handOver('c')).toBe('b');
});

it('polls on after a refusal, a refresh and a change of folder, and rests otherwise', () => {
  const { answer, dispatch, refuse, comeBack, sentCount } = start();
  // Counts only what is sent during the given time, so that the steps below do not depend on the
  // total so far.
  const sentWithin = (ms: number) => {
    const before = sentCount(LIST);
    jest.advanceTimersByTime(ms);
    return sentCount(LIST) - before;
  };
  dispatch(syncInit('s'));
  expect(sentWithin(10_000)).toBe(1);
  refuse(LIST, new ApiError({ status: 500 }));
  // After a refusal the next poll comes 110 seconds later instead of 10. Splitting the time one
  // millisecond before the end pins down the exact moment.
  expect([sentWithin(109_999), sentWithin(1)]).toEqual([0, 1]);
  refuse(LIST, new ApiError(new Error('offline')));
  comeBack();
  expect(sentWithin(0)).toBe(1);
  dispatch(clear());
  expect(sentWithin(10_000)).toBe(1);
  answer(LIST, { data: [] });
  // Changes elsewhere in the store must not put the next one off.
  expect(sentWithin(9_000)).toBe(0);
  dispatch(conversationsActions.upsertOne({ id: 'x' }));
  expect(sentWithin(1_000)).toBe(1);
  answer(LIST, { data: [] });
  // Cancelling names a space: another one's must not stop this poll.
  dispatch(syncCancel('other'));
  expect(sentWithin(10_000)).toBe(1);
  dispatch(syncCancel('s'));
  expect(sentWithin(5 * MINUTE)).toBe(0);
  // Rows sorted upwards in time are not polled at all, however long the list stays open.
  dispatch(updateQuery({ sortDir: 'ASC' }), syncInit('s'));
  expect(sentWithin(5 * MINUTE)).toBe(0);
  dispatch(updateQuery({ sortDir: 'DESC' }), syncInit('s'), spaceEntityActions.setCurrentItemId('s2'));
  expect(sentWithin(5 * MINUTE)).toBe(0);
});

describe('a conversation that changes its state', () => {
  const refusal = new ApiError({ status: 500 });

  // `c` returns first: its remembered order `a b c d` puts it behind `a`, giving `a c d`. The poll
  // has meanwhile replaced the order remembered for `b` with `b a d`, so `b` goes in front of `a`.
  it('leaves at once, stays out whatever a slow answer says, and comes back to its place when refused', () => {
    const { answer, dispatch, load, refuse, shown } = start();
    load(open('a', 'b', 'c', 'd'));
    dispatch(syncInit('s'), close('b'), close('c'));
    expect(shown()).toBe('a d');
    jest.advanceTimersByTime(10_000);
    answer(LIST, { data: open('b') });
    expect(shown()).toBe('a d');
    refuse(PATCH, refusal);
    refuse(PATCH, refusal);
    // The poll has told that "b" is the newest now.
    expect(shown()).toBe('b a c d');
  });

  it('is counted no more at once, whatever an older total says, and again when refused', () => {
    const { answer, dispatch, load, read, refuse } = start();
    const count = () => read(inboxConversationsSelectors.currentQueryCount);
    load(open('a', 'b', 'c'), { count: 60 });
    dispatch(syncInit('s'), close('a'));
    expect(count()).toBe(59);
    jest.advanceTimersByTime(10_000);
    answer(LIST, { data: [], meta: { count: 60 } });
    answer(PATCH, { id: 'a', state: 'CLOSE' });
    jest.advanceTimersByTime(0);
    answer(LIST, { data: [], meta: { count: 59 } });
    expect(count()).toBe(59);
    // Closing `b` lowers the count to 58 and the refusal gives the row back, so 59 shows that the
    // two steps cancel out.
    dispatch(close('b'));
    refuse(PATCH, refusal);
    expect(count()).toBe(59);
  });

  // The poll's row from minute 4 is not shown while the patch is open, but it is remembered. The
  // patch's own answer dates from minute 3 and is therefore older, so the remembered `OPEN`
  // decides.
  it('comes back when a colleague has reopened it before the answer is there', () => {
    const { answer, dispatch, load, shown } = start();
    load([
      { id: 'a', state: 'OPEN', updatedAt: at(2) },
      { id: 'b', state: 'OPEN', updatedAt: at(1) },
    ]);
    dispatch(syncInit('s'), close('b'));
    jest.advanceTimersByTime(10_000);
    answer(LIST, { data: [{ id: 'b', state: 'OPEN', updatedAt: at(4) }] });
    expect(shown()).toBe('a');
    answer(PATCH, { id: 'b', state: 'CLOSE', updatedAt: at(3) });
    expect(shown()).toBe('b a');
  });

  // `first` equals the last request in content, yet it is one of the `earlier` ones and changes
  // nothing. The fresh `close('b')` is a different object that equals the last request and is none
  // of the earlier ones, so it settles the change and `b` returns between `a` and `c`.
  it('comes back when the last wish is refused, which an equal request can name, and not for an earlier one', () => {
    const { dispatch, load, shown } = start();
    load(open('a', 'b', 'c'));
    const first = close('b');
    dispatch(first, simplePatch({ id: 'b', params: { state: 'OPEN' } }), close('b'));
    const refuseOf = (request: typeof first) =>
      dispatch(simplePatch.fail({ conversation: { id: 'b', state: 'OPEN' }, error: refusal }, request));
    refuseOf(first);
    expect(shown()).toBe('a c');
    refuseOf(close('b'));
    expect(shown()).toBe('a b c');
  });

  // Neither answer contains a conversation, and fetching it is refused too, so the closed state
  // rests on the member's own wish. The change must still count as settled; were it kept open, the
  // later poll's `OPEN` row would be held out as one that is leaving.
  it.each([{}, { isDone: true }])(
    'comes when its customer writes again, though %j was all that told of it',
    (told) => {
      const { answer, dispatch, load, read, refuse, shown } = start();
      const assignedTo = { id: 'emma' };
      load([
        { id: 'a', state: 'OPEN' },
        { id: 'b', state: 'OPEN', assignedTo },
      ] as Conversation[]);
      dispatch(close('b'), simplePatch({ id: 'a', params: { isPriority: true } }));
      for (const _patch of ['b', 'a']) {
        answer(PATCH, told);
        refuse('ConversationApiService.getConversation', refusal);
      }
      expect(shown()).toBe('a');
      expect(read(conversationsSelectors.entities).b).toMatchObject({ state: 'CLOSE', assignedTo });
      dispatch(clearPendingIds(), syncInit('s'));
      jest.advanceTimersByTime(10_000);
      answer(LIST, { data: [{ id: 'b', state: 'OPEN' }] });
      dispatch(clearPendingIds());
      expect(shown()).toBe('b a');
    },
  );

  // A conversation that was not listed has no remembered order, and without one a refusal puts
  // nothing into the list.
  it('is no row of the list when it never was one', () => {
    const { dispatch, load, refuse, shown } = start();
    load(open('a'));
    dispatch(conversationsActions.upsertMany([{ id: 'elsewhere', state: 'OPEN' }]), close('elsewhere'));
    refuse(PATCH, refusal);
    expect(shown()).toBe('a');
  });

  // The time of the change decides, not its arrival: `CLOSE` from minute 1 comes in after `OPEN`
  // from minute 2 and is ignored.
  it('follows the last wish of the member, whatever the order of the answers', () => {
    const { answer, dispatch, load, shown } = start();
    load(open('a', 'b', 'c'));
    dispatch(close('b'), simplePatch({ id: 'b', params: { state: 'OPEN' } }));
    expect(shown()).toBe('a b c');
    answer(PATCH, { id: 'b', state: 'OPEN', updatedAt: at(2) });
    answer(PATCH, { id: 'b', state: 'CLOSE', updatedAt: at(1) });
    expect(shown()).toBe('a b c');
  });

  // A search shows conversations of any state, so closing one removes no row there. Its total of 2
  // must not be written into the folder's `openCount` either.
  it('leaves when a colleague has closed it, and stays in a search', () => {
    const { answer, dispatch, load, read, shown } = start();
    load(open('a', 'b'));
    dispatch(conversationsActions.fetchItem({ id: 'a' }));
    answer('ConversationApiService.getConversation', { id: 'a', state: 'CLOSE' });
    expect(shown()).toBe('b');
    dispatch(updateQuery({ q: 'word' }), fetchItems('s'));
    answer('EngageFolderApiService.searchConversations', { data: open('a', 'b'), meta: { count: 2 } });
    dispatch(close('a'));
    expect(shown()).toBe('a b');
    expect(read(engageFoldersSelectors.currentItem)?.openCount).toBe(0);
  });
});

// Each `goOn` stops and restarts the poll, as changing screens does. The 10 seconds run on across
// restarts: 6,000 + 3,999 + 1. A request cut off by a restart is sent anew at once, and so is one
// that is overdue after a long pause. After a refusal, a restart brings the wait down to the usual
// 10 seconds.
it('asks for what is new in time, however quickly the member goes from screen to screen', () => {
  const { answer, dispatch, refuse, sentCount } = start();
  const goOn = (ms: number) => {
    dispatch(syncCancel('s'), syncInit('s'));
    jest.advanceTimersByTime(ms);
    return sentCount(LIST);
  };
  expect([goOn(6_000), goOn(3_999), goOn(1)]).toEqual([0, 0, 1]);
  // The answer to one that was left behind is never taken in.
  expect(goOn(0)).toBe(2);
  answer(LIST, { data: [] });
  expect([goOn(6_000), goOn(3_999), goOn(1)]).toEqual([2, 2, 3]);
  answer(LIST, { data: [] });
  dispatch(syncCancel('s'));
  jest.advanceTimersByTime(5 * MINUTE);
  expect([sentCount(LIST), goOn(0)]).toEqual([3, 4]);
  refuse(LIST, new ApiError({ status: 500 }));
  expect([goOn(9_999), goOn(1)]).toEqual([4, 5]);
});

// The second request comes from waiting 2 seconds, the third from the network's return. Another
// query ends the repeats, so the count stays at 3.
it('asks again for a page that was refused, at once when the network returns', () => {
  const { dispatch, refuse, comeBack, sentCount } = start();
  const offline = new ApiError(new Error('offline'));
  dispatch(updateQuery({ state: 'CLOSE' }), fetchItems('s'));
  refuse(LIST, offline);
  jest.advanceTimersByTime(2_000);
  refuse(LIST, offline);
  comeBack();
  expect(sentCount(LIST)).toBe(3);
  refuse(LIST, offline);
  dispatch(updateQuery({ state: 'OPEN' }));
  jest.advanceTimersByTime(5 * MINUTE);
  expect(sentCount(LIST)).toBe(3);
});

// A 404 for the list makes the folders be fetched again. As `f` is not among them any more, no
// folder remains chosen.
it('leaves a folder that a colleague has deleted', () => {
  const { answer, dispatch, load, read, refuse } = start();
  load(open('a'));
  dispatch(syncInit('s'));
  jest.advanceTimersByTime(10_000);
  refuse(LIST, Object.assign(new ApiError(new Error('gone')), { httpStatusCode: 404 }));
  answer('NavFolderApiService.fetchNavFolders', [{ id: 'root', kind: 'ROOT', items: [{ id: 'f2' }] }]);
  expect(read(engageFoldersSelectors.currentItemId)).toBeNull();
});
