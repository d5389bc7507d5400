/*
 * Tests folder reading, the counts built on it, and the moving of entries through a whole
 * workspace, with actions going in and selectors read at the end. Requests stay waiting until a
 * test answers or refuses them, which lets it look at the state in between. When several requests
 * of one kind wait, the newest is answered first, and the order of the answers below depends on
 * that.
 */
import { map } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { NavFolderApiService } from '@/api/spaceServices';
import type { NavFolder } from '@/shared/records/navFolder';
import { spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { engageFoldersActions } from '../engageFolders/actions';
import { engageFoldersSelectors } from '../engageFolders/slice';
import { navFoldersActions } from './actions';
import { navFoldersEpics } from './epics';
import { navFoldersSelectors } from './slice';

const FOLDERS = 'NavFolderApiService.fetchNavFolders';
const COUNTS = 'EngageFolderApiService.foldersOpenCount';
const { fetchItems, reorderFolderItems, setCurrentItemId, setItems } = navFoldersActions;
const engage = { spaceId: 's', navArea: 'engage' };
const items = (...ids: string[]) => ids.map((id) => ({ id, systemNavFolderId: 'engageInbox' }));

/**
 * Adds the epic for moving entries to the app's bindings, with the root state narrowed to the
 * folders' part that it expects. The space is chosen before the test's own actions, since the
 * epics' work is tied to it.
 */
const start = () => {
  const workspace = createTestWorkspace({
    ...epicBindings,
    reorder: {
      items: (action$, state$, { ApiContainer }) =>
        navFoldersEpics.reorderFolderItems(
          action$,
          ApiContainer.get(NavFolderApiService),
          state$.pipe(map(navFoldersSelectors.state)),
        ),
    },
  });
  workspace.dispatch(spaceEntityActions.setCurrentItemId('s'));
  return workspace;
};

it('reads the folders of an area once unless forced, each area for itself, and counts those of the inbox', () => {
  const { answer, dispatch, read, sentCount, waiting } = start();
  // The second fetch finds its area already loading and is dropped, so three actions make two
  // requests.
  dispatch(fetchItems(engage), fetchItems(engage), fetchItems({ ...engage, navArea: 'macro' }));
  expect(waiting(FOLDERS)).toEqual([
    ['s', 'engage'],
    ['s', 'macro'],
  ]);
  // This answers the macro area, whose request is the newest, and asks for no counts. The next
  // answer is the inbox's and sets off both count requests.
  answer(FOLDERS, []);
  expect(sentCount(COUNTS)).toBe(0);
  answer(FOLDERS, [{ id: 'root', kind: 'ROOT', items: items('a', 'b') }]);
  expect(waiting(COUNTS)).toMatchObject([
    ['s', {}],
    ['s', { isUnread: true }],
  ]);
  // The unread request is the newer one, so this gives a its unreadCount of 1 and the next answer
  // fills the open counts.
  answer(COUNTS, { a: 1 });
  answer(COUNTS, { a: 3, b: 2 });
  dispatch(engageFoldersActions.setItemOpenCount({ id: 'b', openCount: 5 }));
  expect(read(engageFoldersSelectors.all)).toMatchObject([
    { id: 'a', folderType: 'engage_inboxes', openCount: 3, unreadCount: 1 },
    { id: 'b', openCount: 5 },
  ]);
  // The entry b is the last of the two, so a is what remains to go to.
  expect(read(engageFoldersSelectors.nextItem('b'))?.id).toBe('a');
  // The area is loaded by now, so only the forced fetch is sent: two requests from before and this
  // one make three.
  dispatch(fetchItems(engage), fetchItems({ ...engage, force: true }));
  expect(sentCount(FOLDERS)).toBe(3);
});

it('keeps what a list has told of its folder while a slow count was on its way', () => {
  const { answer, dispatch, read } = start();
  dispatch(engageFoldersActions.fetchOpenCounts({ spaceId: 's' }));
  // Set while both count requests are still waiting. The answer's older 2 for b must not replace
  // this 5, while a, which nothing else has told of, takes its 3 from the answer.
  dispatch(engageFoldersActions.setItemOpenCount({ id: 'b', openCount: 5 }));
  answer(COUNTS, {});
  answer(COUNTS, { a: 3, b: 2 });
  expect(read(engageFoldersSelectors.openCountsMap)).toEqual({ a: 3, b: 5 });
});

it('tells why the folders are missing, and asks again', () => {
  const { dispatch, read, refuse, sentCount } = start();
  const error = new ApiError({ status: 500 });
  dispatch(fetchItems(engage));
  refuse(FOLDERS, error);
  expect(read(navFoldersSelectors.loadState('engage'))).toEqual({ loading: false, loaded: false, error });
  // A failed read leaves loading and loaded false, so this fetch needs no force to be sent.
  dispatch(fetchItems(engage));
  expect(sentCount(FOLDERS)).toBe(2);
});

it('forgets a chosen folder that is gone, and leaves unchanged folders the same objects', () => {
  const { dispatch, read } = start();
  const both = items('a', 'b');
  dispatch(
    setItems({ navArea: 'engage', items: [{ id: 'root', kind: 'ROOT', items: both }] }),
    setCurrentItemId({ navArea: 'engage', itemId: 'b' }),
    engageFoldersActions.fetchOpenCounts.success({ openCounts: { a: 1, b: 1 }, unreadCounts: {} }),
  );
  const [first, second] = read(engageFoldersSelectors.all);
  // Only the count of b changes, so the object for a has to stay the very same one and b has to
  // become a new one.
  dispatch(engageFoldersActions.setItemOpenCount({ id: 'b', openCount: 2 }));
  expect(read(engageFoldersSelectors.all)[0]).toBe(first);
  expect(read(engageFoldersSelectors.all)[1]).not.toBe(second);
  // The new list ends before b, the chosen entry, so the choice has to be null instead of pointing
  // at an entry that isn't there.
  dispatch(setItems({ navArea: 'engage', items: [{ id: 'root', kind: 'ROOT', items: both.slice(0, 1) }] }));
  expect(read(engageFoldersSelectors.currentItemId)).toBeNull();
});

describe('moving an entry', () => {
  const folder = (id: string, kind: NavFolder['kind'], ...ids: string[]): NavFolder => ({
    id,
    kind,
    items: ids.map((itemId) => ({ id: itemId })),
  });
  const system = folder('system', 'SYSTEM', 'a', 'b');
  const other = folder('other', 'SYSTEM');
  const custom = folder('custom', 'CUSTOM', 'c');
  // The item is looked up by previousIndex in the source, which keeps the item and its index in
  // agreement.
  const move = (target: NavFolder, source: NavFolder, previousIndex: number, currentIndex: number) =>
    reorderFolderItems({
      ...engage,
      item: source.items![previousIndex]!,
      folder: target,
      previousFolder: source,
      previousIndex,
      currentIndex,
    });

  // Each row gives the move, the arguments of the membership requests it should make, and those of
  // the order request. Index 9 lies past the end of the system folder, so c lands last, after a
  // and b.
  it.each([
    ['within a folder', move(system, system, 0, 1), [], ['s', 'system', ['b', 'a']]],
    ['into an own folder', move(custom, system, 0, 0), [['a', 'custom']], ['s', 'custom', ['a', 'c']]],
    ['out of it', move(system, custom, 0, 9), [['c']], ['s', 'system', ['a', 'b', 'c']]],
    ['between folders of the system', move(other, system, 1, 0), [], ['s', 'other', ['b']]],
  ])('%s', (_where, action, membership, order) => {
    const { answer, dispatch, read, refuse, waiting } = start();
    const before = [system, other, custom];
    dispatch(setItems({ navArea: 'engage', items: before }), action);
    // The order request is sent only after the membership request has been answered, so any that
    // waits is answered here and its arguments are collected for the comparison.
    const calls = ['addToFolder', 'removeFromFolder'].flatMap((method) => {
      const name = `NavFolderApiService.${method}`;
      const args = waiting(name);
      if (args.length > 0) answer(name, undefined);
      return args;
    });
    expect(calls).toEqual(membership);
    expect(waiting('NavFolderApiService.reorderFolderItems')).toEqual([order]);
    // Read while the order request is still open, which shows that the new order doesn't wait for
    // the server.
    const target = read(navFoldersSelectors.navFolders('engage')).find(({ id }) => id === order[1]);
    expect(target?.items?.map(({ id }) => id)).toEqual(order[2]);
    refuse('NavFolderApiService.reorderFolderItems', new ApiError({ status: 500 }));
    // Compares by identity: undoing the move must bring back the former array itself and not an
    // equal copy.
    expect(read(navFoldersSelectors.navFolders('engage'))).toBe(before);
  });
});
