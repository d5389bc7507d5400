import { ApiError } from '@/api/http/ApiError';
import { refusal } from '@/api/testing/refusal';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { rejectionReasonsActions } from './actions';
import { rejectionReasonsSelectors } from './slice';

const { createItem, deleteItem, fetchActiveSpaceItems, fetchSpaceItems } = rejectionReasonsActions;
const READ = 'RejectionReasonApiService.getOrgReasons';

const reason = (id: string, spaceId = 's') => ({ id, spaceId, text: id });

const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  workspace.dispatch(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    ...actions,
  );
  const offered = () => workspace.read(rejectionReasonsSelectors.all).map(({ id }) => id);
  return { ...workspace, reasons: () => workspace.state().rejectionReasons, offered };
};

const openLoaded = (...actions: StoreAction[]) => {
  const workspace = open(rejectionReasonsActions.fetchActiveOrgSpaceItems('s2'));
  workspace.answer(READ, { s2: [reason('x', 's2')] });
  workspace.dispatch(fetchActiveSpaceItems());
  workspace.answer(READ, { s: [reason('a'), reason('b')] });
  workspace.dispatch(...actions);
  return workspace;
};

it('gathers the reasons of each space, read once', () => {
  const { dispatch, offered, sentCount } = openLoaded(fetchActiveSpaceItems());
  expect(offered()).toEqual(['a', 'b']);
  dispatch(spacesActions.setCurrentItemId('s2'), fetchActiveSpaceItems());
  expect(offered()).toEqual(['x']);
  expect(sentCount(READ)).toBe(2);
});

const refetch = fetchSpaceItems({ organizationId: 'o', spaceId: 's' }, { refetch: true });

it.each([
  ['a shorter list', { s: [reason('b')] }, ['x', 'b'], true],
  ['an empty list', { s: [] }, ['x'], true],
  ['the list of another space', { s2: [] }, ['x', 'a', 'b'], true],
  ['a reason of another space', { s: [reason('c', 's2')] }, ['x', 'a', 'b'], true],
  ['no answer worth the name', undefined, ['x', 'a', 'b'], true],
  ['a refusal', refusal(403), ['x'], false],
])('reading again: %s', (_why, answer, ids, loaded) => {
  const workspace = openLoaded(refetch);
  if (answer instanceof ApiError) workspace.refuse(READ, answer);
  else workspace.answer(READ, answer);
  expect(workspace.reasons()).toMatchObject({ ids, spaces: { s: { loaded, loading: false } } });
});

it('a new reason makes the first read start again, and ends a later one', () => {
  const creation = createItem({ spaceId: 's', item: { text: 'new' } });
  const created = createItem.success(reason('new'), creation);
  const first = open(fetchActiveSpaceItems(), creation, created);
  expect([first.offered(), first.sentCount(READ), first.waiting(READ).length]).toEqual([['new'], 2, 1]);
  const later = openLoaded(refetch, creation, created);
  expect([later.offered(), later.waiting(READ).length]).toEqual([['a', 'b', 'new'], 0]);
});

it.each([
  [404, ['b']],
  [403, ['a', 'b']],
])('a deletion refused with %s leaves %j', (status, ids) => {
  const start = deleteItem({ spaceId: 's', id: 'a' });
  expect(openLoaded(start, deleteItem.fail(refusal(status), start)).offered()).toEqual(ids);
});
