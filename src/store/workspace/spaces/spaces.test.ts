import { merge, Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import type { StoreAction } from '@/store/core/actions';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { membersActions } from '../members/actions';
import { onlineMembersSelectors } from '../onlineMembers/slice';
import { spacesActions } from './actions';
import { spacesEpics } from './epics';
import { spacesEpicBindings, spacesSelectors } from './slice';

const { setCurrentItemId, syncCancel, syncInit, updateSpacePin } = spacesActions;
const refusal = new ApiError(new Error('refused'));
const spaces = ['a', 'b', 'c'].map((id) => ({ id, name: `Space ${id}`, organizationId: 'o' }));

const createWorkspace = (options?: { slowChannels: boolean }) => {
  const workspace = createTestWorkspace({ spaces: spacesEpicBindings }, options);
  workspace.dispatch(spacesActions.setAll(spaces));
  return workspace;
};

describe('the current space', () => {
  it('has the data of the last of many quick choices, and no other', () => {
    const { dispatch, waiting, answer, read } = createWorkspace();
    for (let i = 0; i < 10; i++) dispatch(setCurrentItemId(['a', 'b', 'c'][i % 3]));
    expect(waiting('SpaceApiService.getSpaceMembership')).toEqual([['a']]);
    answer('SpaceApiService.getSpaceMembership', { spaceId: 'a' });
    answer('SpaceApiService.getProfilePublishPermissions', { p: ['POST_CREATE'] });
    expect(read(spacesSelectors.membership)).toEqual({ spaceId: 'a' });

    dispatch(setCurrentItemId('a'));
    expect(read(spacesSelectors.membership)).toBeUndefined();
    expect(waiting('SpaceApiService.getProfilePublishPermissions')).toEqual([['a']]);
    dispatch(setCurrentItemId());
    expect(waiting('SpaceApiService.getProfilePublishPermissions')).toEqual([]);
  });

  it.each([
    ['membership', 'fetchMembership', 'getSpaceMembership'],
    ['settings', 'fetchSettings', 'getSpaceSettings'],
    ['profilePermissions', 'fetchPermissions', 'getProfilePublishPermissions'],
  ] as const)('never takes the %s of another space for its own', (field, request, method) => {
    const { dispatch, answer, read } = createWorkspace();
    dispatch(setCurrentItemId('a'), spacesActions[request]('b'));
    answer(`SpaceApiService.${method}`, { of: 'b' });
    expect(read(spacesSelectors[field])).toBeUndefined();
    dispatch(spacesActions[request]());
    answer(`SpaceApiService.${method}`, { of: 'a' });
    expect(read(spacesSelectors[field])).toEqual({ of: 'a' });
  });

  it('tells failed permissions from those that are on their way', () => {
    const { dispatch, refuse, read } = createWorkspace();
    dispatch(setCurrentItemId('a'));
    refuse('SpaceApiService.getProfilePublishPermissions', refusal);
    expect(read(spacesSelectors.profilePermissionsFailed)).toBe(true);
    dispatch(spacesActions.fetchPermissions('a'));
    expect(read(spacesSelectors.profilePermissionsFailed)).toBe(false);
  });
});

it('loads the list once, and again only after a failure', () => {
  const { dispatch, refuse, answer, sentCount, read } = createWorkspace();
  dispatch(spacesActions.fetchItems(), spacesActions.fetchItems());
  refuse('SpaceApiService.getSpaces', refusal);
  expect(read(spacesSelectors.stateLoading)).toBe(false);
  dispatch(spacesActions.fetchItems());
  answer('SpaceApiService.getSpaces', [spaces[2], spaces[0]]);
  dispatch(spacesActions.fetchItems());
  expect(sentCount('SpaceApiService.getSpaces')).toBe(2);
  expect(read(spacesSelectors.ids)).toEqual(['c', 'a']);
});

describe('a pin', () => {
  it.each([
    ['shows at once', [true], [], true],
    ['is taken back when the service refuses it', [true], ['refuse'], false],
    ['stays when an earlier, opposite wish is refused', [false, true], ['refuse', 'answer'], true],
    [
      'is what the service last confirmed when the last wish is refused',
      [true, false],
      ['answer', 'refuse'],
      true,
    ],
    ['is off again when every wish is refused', [true, false, true], ['refuse', 'refuse', 'refuse'], false],
  ] as const)('%s', (_why, wishes, outcomes, isPinned) => {
    const { dispatch, answer, refuse, state, waiting } = createWorkspace();
    for (const wish of wishes) dispatch(updateSpacePin({ id: 'b', isPinned: wish }));
    outcomes.forEach((outcome, turn) => {
      // One at a time, so that the last wish is also the last that the service hears.
      expect(waiting('SpaceApiService.updateSpacePin')).toEqual([['b', wishes[turn]]]);
      if (outcome === 'answer') answer('SpaceApiService.updateSpacePin', {});
      else refuse('SpaceApiService.updateSpacePin', refusal);
    });
    expect(state().spaces.entities.b.isPinned ?? false).toBe(isPinned);
  });
});

it.each([
  ['settings', (spaceId: string) => spacesActions.updateSettings({ spaceId, settings: {} })],
  ['names', (spaceId: string) => spacesActions.updateName({ spaceId, name: 'New' })],
])('tells how saving ended for the %s of two spaces at once', (_what, save) => {
  const action$ = new Subject<StoreAction>();
  const answers: Record<string, Subject<object>> = { a: new Subject(), b: new Subject() };
  const ask = (spaceId: string) => answers[spaceId];
  const spaceApi = { updateSpaceSettings: ask, updateSpaceName: ask } as never;
  const saved: unknown[] = [];
  merge(spacesEpics.updateSettings(action$, spaceApi), spacesEpics.updateName(action$, spaceApi)).subscribe(
    ({ meta }) => saved.push(meta),
  );
  const wishes = [save('a'), save('b')];
  for (const wish of wishes) action$.next(wish);
  for (const id of ['a', 'b']) answers[id].next({ id });
  expect(saved).toEqual(wishes);
});

it('takes a refused order back, unless a newer one was wished for', () => {
  const reorder = (items: string[], navFolderId = 'spaces') =>
    spacesActions.reorderEntities({ scope: 'organization', id: 'o', reorder: { navFolderId, items } });
  const { dispatch, read } = createWorkspace();
  const [first, second] = [reorder(['c', 'x', 'a']), reorder(['b'])];
  dispatch(first, reorder(['a', 'b'], 'macros'));
  expect(read(spacesSelectors.ids)).toEqual(['b', 'c', 'a']);
  dispatch(second, spacesActions.reorderEntities.fail(refusal, first));
  expect(read(spacesSelectors.ids)).toEqual(['c', 'a', 'b']);
  dispatch(spacesActions.reorderEntities.fail(refusal, second));
  expect(read(spacesSelectors.ids)).toEqual(['b', 'c', 'a']);
});

it('makes a space current with its answer, and does nothing for one that the list holds', () => {
  const workspace = createTestWorkspace({
    spaces: {
      fetchItem: (action$, _state$, { ApiContainer }) =>
        spacesEpics.fetchItem(
          action$,
          [{ a: spaces[0] }] as never,
          ApiContainer.get(class SpaceApiService {} as never),
        ),
    },
  });
  workspace.dispatch(spacesActions.fetchItem({ id: 'a', setAsCurrentItem: true }));
  expect(workspace.read(spacesSelectors.currentItemId)).toBeUndefined();
  workspace.dispatch(spacesActions.fetchItem({ id: 'b', setAsCurrentItem: true }));
  workspace.answer('SpaceApiService.getSpaceFromId', spaces[1]);
  expect(workspace.read(spacesSelectors.currentItemName)).toBe('Space b');
});

describe('presence', () => {
  const { MEMBER_STATUS_UPDATED, PUSHER_MEMBER_ADDED, PUSHER_MEMBER_REMOVED, PUSHER_SUBSCRIPTION_SUCCESS } =
    PusherConstants;
  const everyone = (...ids: string[]) => ({
    me: { id: ids[0], info: { id: 'other', name: 'Me' } },
    members: Object.fromEntries(ids.map((id) => [id, { name: id }])),
  });

  it('follows joins and leaves, and takes each full list as the whole truth', () => {
    const { dispatch, emit, read } = createWorkspace();
    dispatch(setCurrentItemId('a'), syncInit('a'));
    emit('space a', PUSHER_SUBSCRIPTION_SUCCESS, everyone('me', 'kim', 'lee'));
    emit('space a', PUSHER_MEMBER_ADDED, { id: 'ann', info: { name: 'Ann' } });
    emit('space a', PUSHER_MEMBER_REMOVED, { id: 'kim' });
    expect(read(onlineMembersSelectors.ids)).toEqual(['me', 'lee', 'ann']);
    expect(read(onlineMembersSelectors.exceptMe).map(({ id }) => id)).toEqual(['lee', 'ann']);
    // The socket was down while lee left.
    emit('space a', PUSHER_SUBSCRIPTION_SUCCESS, everyone('me', 'ann'));
    expect(read(onlineMembersSelectors.ids)).toEqual(['me', 'ann']);
  });

  it('asks for a member whose status changed, also when the directory holds the old one', () => {
    const { dispatch, emit, actions } = createWorkspace();
    dispatch(setCurrentItemId('a'), syncInit('a'));
    emit('space a', MEMBER_STATUS_UPDATED, { id: 'kim', orgId: 'o' });
    expect(actions.at(-1)).toEqual(
      membersActions.fetchItem({ orgId: 'o', spaceId: 'a', userId: 'kim', force: true }),
    );
  });

  it.each([
    ['it was told to end', () => [syncCancel('a')]],
    ['another space became current', () => [setCurrentItemId('b')]],
  ])('of a space that was left while its channel was on the way is ignored: %s', (_why, leave) => {
    const { dispatch, emit, openChannel, read } = createWorkspace({ slowChannels: true });
    dispatch(setCurrentItemId('a'), syncInit('a'), syncCancel('b'), ...leave());
    openChannel('space a');
    emit('space a', PUSHER_SUBSCRIPTION_SUCCESS, everyone('me', 'kim'));
    expect(read(onlineMembersSelectors.ids)).toEqual([]);
  });
});
