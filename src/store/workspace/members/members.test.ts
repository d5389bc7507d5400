import { map } from 'rxjs';
import { SpaceMemberApiService } from '@/api/spaceServices';
import { refusal } from '@/api/testing/refusal';
import type { Member } from '@/shared/records/member';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { userGroupsActions } from '../userGroups/actions';
import { userGroupsEpicBindings, userGroupsSelectors } from '../userGroups/slice';
import { membersActions } from './actions';
import { membersEpics } from './epics';
import { toMemberEntity } from './reducer';
import { membersEpicBindings, membersSelectors } from './slice';

const { fetchItem, fetchItems } = membersActions;
const DIRECTORY = 'SpaceMemberApiService.getOrgMembers';
const MEMBER = 'SpaceMemberApiService.getById';
const GROUPS = 'SpaceUserGroupApiService.getOrgUserGroups';

const member = (id: string, changes: Partial<Member> = {}): Member => ({
  user: { id, name: id },
  organizationId: 'o',
  isActive: true,
  ...changes,
});

const createWorkspace = () => {
  const workspace = createTestWorkspace({
    members: {
      ...membersEpicBindings,
      createGuestMember: (action$, state$, { ApiContainer }) =>
        membersEpics.createGuestMember(
          action$,
          state$.pipe(map(membersSelectors.state)),
          ApiContainer.get(SpaceMemberApiService),
        ),
    },
    userGroups: userGroupsEpicBindings,
  });
  const directory = () => workspace.read(membersSelectors.orgMembers).map(({ user }) => user.id);
  workspace.dispatch(organizationsActions.setCurrentItemId('o'));
  return { ...workspace, directory };
};

it('reads the directory once for each organization, and again after a local change', () => {
  const { dispatch, answer, sentCount, directory } = createWorkspace();
  dispatch(membersActions.fetchActiveOrgItems());
  answer(DIRECTORY, [member('kim'), member('lee')]);
  dispatch(spacesActions.setCurrentItemId('a'), membersActions.fetchActiveSpaceItems());
  expect(sentCount(DIRECTORY)).toBe(1);
  dispatch(membersActions.upsertOne(toMemberEntity(member('ann'))), membersActions.fetchActiveSpaceItems());
  answer(DIRECTORY, [member('lee')]);
  expect(directory()).toEqual(['lee']);
});

it('drops answers that belong to another organization or an older request', () => {
  const { dispatch, answer, waiting, directory, read, state } = createWorkspace();
  dispatch(fetchItems({ orgId: 'o', force: true }));
  expect(waiting(DIRECTORY)).toEqual([['o']]);
  answer(DIRECTORY, [member('kim'), member('spy', { organizationId: 'x' })]);
  expect(directory()).toEqual([]);
  expect(read(membersSelectors.stateLoading)).toBe(false);

  dispatch(fetchItems({ orgId: 'o' }), fetchItem({ orgId: 'o', userId: 'kim' }));
  dispatch(organizationsActions.setCurrentItemId('p'));
  expect(waiting(DIRECTORY)).toEqual([['p']]);
  expect(waiting(MEMBER)).toEqual([]);
  expect(state().members).toMatchObject({ ids: [], organizationId: 'p' });
});

it('goes on reading the directory when one member turns out to be gone', () => {
  const { dispatch, answer, refuse, directory, read } = createWorkspace();
  answer(DIRECTORY, [member('kim'), member('lee')]);
  dispatch(fetchItems({ orgId: 'o', force: true }), fetchItem({ orgId: 'o', userId: 'kim', force: true }));
  const error = refusal(404);
  refuse(MEMBER, error);
  expect(directory()).toEqual(['lee']);
  expect(read(membersSelectors.errorById('kim'))).toBe(error);
  expect(read(membersSelectors.loadingById('kim'))).toBe(false);
  answer(DIRECTORY, [member('lee'), member('ann')]);
  expect(directory()).toEqual(['lee', 'ann']);
  expect(read(membersSelectors.stateLoaded)).toBe(true);
});

it.each([
  [403, []],
  [500, ['kim']],
])('after a directory read that ended with %i it holds %j', (status, ids) => {
  const { dispatch, answer, refuse, directory, state } = createWorkspace();
  answer(DIRECTORY, [member('kim')]);
  dispatch(fetchItems({ orgId: 'o', force: true }));
  refuse(DIRECTORY, refusal(status));
  expect(directory()).toEqual(ids);
  expect(state().members).toMatchObject({ organizationId: 'o', loading: false });
});

it('invites a guest once, however often it is asked to', () => {
  const { dispatch, answer, actions, sentCount, waiting } = createWorkspace();
  answer(DIRECTORY, []);
  const invite = () => membersActions.createGuestMember({ orgId: 'o', spaceId: 'a', email: 'g@example.com' });
  const [first, second] = [invite(), invite()];
  dispatch(first, second);
  answer('SpaceMemberApiService.addGuestMember', member('guest', { isGuest: true }));
  expect(sentCount('SpaceMemberApiService.addGuestMember')).toBe(1);
  const results = actions.filter(({ type }) => type === membersActions.createGuestMember.success.type);
  expect(results.map(({ meta }) => meta)).toEqual([first, second]);
  expect(results[1].meta).toBe(second);
  expect(waiting(DIRECTORY)).toEqual([['o']]);
});

it('offers in a space its owners, its members and those whose group belongs to it', () => {
  const { dispatch, answer, read } = createWorkspace();
  const [inA, inB] = [[{ spaceId: 'a' }], [{ spaceId: 'b' }]];
  answer(DIRECTORY, [
    member('owner', { isOwner: true }),
    member('direct', { spaceMemberships: inA }),
    member('by group', { userGroups: ['g'] }),
    member('guest', { isGuest: true, spaceMemberships: inA }),
    member('archived', { isActive: false, spaceMemberships: inA }),
    member('past guest', { isActive: false, isGuest: true, spaceMemberships: inA }),
    member('elsewhere', { userGroups: ['h', 'unknown'], spaceMemberships: inB }),
  ]);
  expect(read(membersSelectors.all)).toEqual([]);
  dispatch(spacesActions.setCurrentItemId('a'));
  answer(GROUPS, [
    { id: 'g', name: 'G', organizationId: 'o', spaceMemberships: inA },
    { id: 'h', name: 'H', organizationId: 'o', spaceMemberships: inB },
  ]);
  const names = (members: Member[]) => members.map(({ user }) => user.id);
  expect(names(read(membersSelectors.active))).toEqual(['owner', 'direct', 'by group']);
  expect(names(read(membersSelectors.guest))).toEqual(['guest']);
  expect(names(read(membersSelectors.archived))).toEqual(['archived']);
  expect(read(membersSelectors.members)).toHaveLength(6);
  expect(read(userGroupsSelectors.all).map(({ id }) => id)).toEqual(['g']);
});

describe('user groups', () => {
  const group = (id: string, organizationId = 'o') => ({ id, name: id, organizationId });

  it('store nothing of another organization, and say so', () => {
    const { answer, state } = createWorkspace();
    answer(GROUPS, [group('g'), group('x', 'other')]);
    expect(state().userGroups).toMatchObject({ ids: [], loading: false, loaded: false });
    expect(state().userGroups.collectionError?.message).toMatch('does not match');
  });

  it('keep the error of a group that is gone, and go on reading the others', () => {
    const { dispatch, answer, refuse, read } = createWorkspace();
    answer(GROUPS, [group('g'), group('h')]);
    dispatch(userGroupsActions.fetchItem('g'));
    dispatch(
      userGroupsActions.fetchItem('g', { refetch: true }),
      userGroupsActions.fetchItems('o', { refetch: true }),
    );
    const error = refusal(404);
    refuse('SpaceUserGroupApiService.getById', error);
    expect(read(userGroupsSelectors.errorById('g'))).toBe(error);
    expect(read(userGroupsSelectors.org).map(({ id }) => id)).toEqual(['h']);
    answer(GROUPS, [group('i')]);
    expect(read(userGroupsSelectors.org).map(({ id }) => id)).toEqual(['i']);
  });
});
