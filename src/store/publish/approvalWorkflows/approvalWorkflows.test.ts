/*
 * Runs the approval workflow slice in a test workspace with the root epics and checks which
 * answers it takes. Each test dispatches actions, then answers or refuses the waiting call by its
 * service name, and looks at the state or the selectors. `open` leaves the first directory read
 * unanswered, while `openLoaded` answers it before it dispatches the actions of the test.
 */
import { refusal } from '@/api/testing/refusal';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { approvalWorkflowsActions } from './actions';
import { approvalWorkflowsSelectors } from './slice';

const { addOne, deleteItem, fetchItem, fetchItems, updateItem } = approvalWorkflowsActions;
const DIRECTORY = 'MessageApprovalWorkflowApiService.getOrgWorkflows';
const ONE = 'MessageApprovalWorkflowApiService.getById';

/**
 * Belongs to the organization and space that `open` selects, unless `more` says otherwise.
 */
const workflow = (id: string, more?: Partial<ApprovalWorkflow>): ApprovalWorkflow => ({
  id,
  organizationId: 'o',
  spaceId: 's',
  isActive: true,
  ...more,
});

/**
 * Selecting the organization is enough to send the first directory read, so no test has to ask for
 * it.
 */
const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  workspace.dispatch(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    ...actions,
  );
  // `workflows` is a function so that each call sees the state of that moment.
  return { ...workspace, workflows: () => workspace.state().approvalWorkflows };
};

/**
 * Holds one active workflow of the space, one of another space and one that is inactive, so that
 * each filter of the selectors has something to leave out.
 */
const openLoaded = (...actions: StoreAction[]) => {
  const workspace = open();
  workspace.answer(DIRECTORY, [
    workflow('a'),
    workflow('b', { spaceId: 's2' }),
    workflow('c', { isActive: false }),
  ]);
  workspace.dispatch(...actions);
  return workspace;
};

it('reads the workflows of an organization once, and offers those of the space', () => {
  const { dispatch, read, sentCount } = openLoaded(approvalWorkflowsActions.fetchActiveSpaceItems());
  const offered = () => read(approvalWorkflowsSelectors.active).map(({ id }) => id);
  expect(offered()).toEqual(['a']);
  // Changing the space asks for the directory again, but it is held for the whole organization, so
  // the count of sent calls stays at 1.
  dispatch(spacesActions.setCurrentItemId('s2'));
  expect(offered()).toEqual(['b']);
  expect(sentCount(DIRECTORY)).toBe(1);
});

it.each([
  [
    'a record of another organization',
    [workflow('x', { organizationId: 'o2' })],
    undefined,
    ['a', 'b', 'c'],
    true,
  ],
  ['an error of the service', undefined, 500, ['a', 'b', 'c'], true],
  ['a refusal', undefined, 403, [], false],
  ['a shorter list', [workflow('c')], undefined, ['c'], true],
])('reading again: %s', (_why, answer, status, ids, loaded) => {
  // The second read waits while a, b and c are held, so each row shows what its answer does to a
  // list that is already there.
  const workspace = openLoaded(fetchItems('o', { refetch: true }));
  if (answer) workspace.answer(DIRECTORY, answer);
  else workspace.refuse(DIRECTORY, refusal(status as number));
  expect(workspace.workflows()).toMatchObject({
    ids,
    directoryIds: ids,
    loaded,
    loading: false,
    organizationId: 'o',
  });
});

it.each([
  ['a new workflow', addOne(workflow('new'))],
  ['a deleted workflow', approvalWorkflowsActions.removeOne('a')],
])('%s makes the first read start again, so that the list is whole and new', (_what, change) => {
  const { answer, dispatch, sentCount, waiting, workflows } = open(change);
  // The change ends the first read and a second one is sent: two calls sent, one still waiting.
  expect([sentCount(DIRECTORY), waiting(DIRECTORY).length]).toEqual([2, 1]);
  answer(DIRECTORY, [workflow('a')]);
  expect(workflows()).toMatchObject({ directoryIds: ['a'], loaded: true });
  // Once the list is loaded, a change still ends the running read but starts no other: the third
  // call is sent, and none waits.
  dispatch(fetchItems('o', { refetch: true }), change);
  expect([sentCount(DIRECTORY), waiting(DIRECTORY).length]).toEqual([3, 0]);
});

it('a workflow read by its id is held, but in no list', () => {
  const { answer, read, refuse, dispatch, workflows } = openLoaded(fetchItem('x'));
  answer(ONE, workflow('x'));
  expect(read(approvalWorkflowsSelectors.itemById('x'))).toBeDefined();
  expect(workflows().directoryIds).not.toContain('x');
  dispatch(fetchItem('y'));
  // The answer carries another id than the one asked for, so the error is kept under `y`, the id
  // of the request.
  answer(ONE, workflow('z'));
  expect(read(approvalWorkflowsSelectors.errorById('y'))?.message).toMatch(
    'does not match the requested context',
  );
  // `a` is held already, so without `refetch` no call would be sent that could be refused.
  dispatch(fetchItem('a', { refetch: true }));
  refuse(ONE, refusal(404));
  expect(workflows().ids).toEqual(['b', 'c', 'x']);
});

// Both updates share the key `update:a`, so the second start replaces the first, and the answer to
// the first finds nothing that waits for it.
it('takes the answer to the latest change only', () => {
  const [first, second] = ['one', 'two'].map((name) => updateItem({ id: 'a', item: { name } }));
  const { dispatch, workflows } = openLoaded(
    first,
    second,
    updateItem.success(workflow('a', { name: 'one' }), first),
  );
  expect(workflows().entities.a.name).toBeUndefined();
  dispatch(updateItem.success(workflow('a', { name: 'two' }), second));
  expect(workflows().entities.a.name).toBe('two');
});

// A 500 says nothing about the workflow, so it stays; a 404 counts as denied and drops it.
it.each([
  [500, true],
  [404, false],
])('a deletion refused with %s keeps the workflow: %s', (status, stays) => {
  const start = deleteItem('a');
  const { workflows } = openLoaded(start, deleteItem.fail(refusal(status), start));
  expect(workflows().ids.includes('a')).toBe(stays);
});
