import { map, of } from 'rxjs';
import { SocialProfileApiService } from '@/api/spaceServices';
import { refusal } from '@/api/testing/refusal';
import type { SocialProfile } from '@/shared/records/profile';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '../organizations/actions';
import { profileGroupsEpicBindings, profileGroupsSelectors } from '../profileGroups/slice';
import { spacesActions } from '../spaces/actions';
import { profilesActions } from './actions';
import { profilesEpics } from './epics';
import { profilesEpicBindings, profilesSelectors } from './slice';

const LIST = 'SocialProfileApiService.getOrganizationProfiles';
const ONE = 'SocialProfileApiService.getById';
const UPDATE = 'SocialProfileApiService.update';
const ADD = 'SocialProfileApiService.add';
const GROUPS = 'SocialProfileGroupApiService.getProfileGroups';

const channel = (id: string, fields: Partial<SocialProfile> = {}): SocialProfile => ({
  id,
  name: id,
  network: 'facebook',
  type: 'fb_page',
  isValid: true,
  organizationId: 'o',
  spaceIds: null,
  ...fields,
});

const createWorkspace = () => {
  const workspace = createTestWorkspace({
    profiles: {
      ...profilesEpicBindings,
      ...Object.fromEntries(
        (['fetchItem', 'updateItem', 'addProfiles'] as const).map((name) => [
          name,
          (action$, state$, { ApiContainer }) =>
            profilesEpics[name](
              action$,
              state$.pipe(map(profilesSelectors.state)),
              ApiContainer.get(SocialProfileApiService),
            ),
        ]),
      ),
    },
    profileGroups: profileGroupsEpicBindings,
  });
  const shown = () => workspace.read(profilesSelectors.org).map(({ id }) => id);
  workspace.dispatch(organizationsActions.setCurrentItemId('o'));
  return { ...workspace, shown };
};

it('reads the list once for each organization and never shows the one that was left', () => {
  const { dispatch, answer, sentCount, waiting, shown } = createWorkspace();
  dispatch(organizationsActions.setCurrentItemId('p'));
  expect(waiting(LIST)).toEqual([['p']]);
  answer(LIST, { data: [channel('shop', { organizationId: 'p', createdBy: { id: 'kim', name: 'Kim' } })] });
  dispatch(profilesActions.fetchActiveOrgItems());
  expect(sentCount(LIST)).toBe(2);
  expect(shown()).toEqual(['shop']);
});

it('asks the service whether or not its own actions come back to it', () => {
  const seen: string[] = [];
  const state = { ids: [], entities: {} };
  const api = { getOrganizationProfiles: () => of({ data: [] }) };
  profilesEpics
    .fetchItems(of(profilesActions.fetchItems({ organizationId: 'o' })), of(state), api as never)
    .subscribe(({ type }) => seen.push(type));
  expect(seen).toEqual([profilesActions.requestStarted.type, profilesActions.fetchItems.success.type]);
});

it('keeps what an answer leaves out, and joins the creator', () => {
  const { dispatch, answer, read } = createWorkspace();
  answer(LIST, { data: [channel('shop', { createdBy: { id: 'kim', name: 'Kim' } })] });
  dispatch(profilesActions.fetchItem('shop', { refetch: true }));
  answer(ONE, channel('shop', { name: 'New name', organizationId: undefined }));
  expect(read(profilesSelectors.itemById('shop'))).toMatchObject({
    name: 'New name',
    organizationId: 'o',
    createdBy: { name: 'Kim' },
  });
});

it('refuses an answer about another channel', () => {
  const { dispatch, answer, shown, read } = createWorkspace();
  answer(LIST, { data: [] });
  dispatch(profilesActions.fetchItem('shop'));
  answer(ONE, channel('support'));
  expect(shown()).toEqual([]);
  expect(read(profilesSelectors.loadingById('shop'))).toBe(false);
  expect(read(profilesSelectors.errorById('shop'))?.message).toContain('does not match');
});

it('goes on reading the list when one channel turns out to be gone', () => {
  const { dispatch, answer, refuse, shown } = createWorkspace();
  answer(LIST, { data: [channel('shop'), channel('support')] });
  dispatch(profilesActions.fetchItem('shop', { refetch: true }));
  dispatch(profilesActions.fetchItems({ organizationId: 'o', refetch: true }));
  refuse(ONE, refusal(404));
  expect(shown()).toEqual(['support']);
  answer(LIST, { data: [channel('support'), channel('clips')] });
  expect(shown()).toEqual(['support', 'clips']);
});

it('reads list and permissions again after a channel was connected', () => {
  const { dispatch, answer, waiting, actions } = createWorkspace();
  answer(LIST, { data: [] });
  dispatch(profilesActions.addProfiles({ spaceId: 'a', socialNetwork: 'facebook', data: {} }));
  answer(ADD, undefined);
  expect(waiting(LIST)).toEqual([['o']]);
  expect(actions.map(({ type }) => type)).toContain(spacesActions.fetchPermissions.type);
});

it('moves a channel between groups, but not for an answer that says nothing of groups', () => {
  const { dispatch, answer, read } = createWorkspace();
  const members = () => read(profileGroupsSelectors.org).map(({ channels }) => channels);
  answer(LIST, { data: [channel('shop', { channelGroups: ['a'] })] });
  answer(GROUPS, [
    { id: 'a', name: 'A', channels: ['shop'], spaceIds: null },
    { id: 'b', name: 'B', channels: [], spaceIds: null },
  ]);
  dispatch(profilesActions.updateItem({ id: 'shop', changes: { name: 'Shop' } }));
  answer(UPDATE, channel('shop'));
  expect(members()).toEqual([['shop'], []]);
  dispatch(profilesActions.upsertOne({ ...channel('shop'), createdBy: null, channelGroups: ['a'] }));
  dispatch(profilesActions.updateItem({ id: 'shop', changes: { channelGroups: ['b'] } }));
  answer(UPDATE, channel('shop', { channelGroups: ['b'] }));
  expect(members()).toEqual([[], ['shop']]);
});

it('empties the list when the organization may not be read, and reads it again later', () => {
  const { dispatch, answer, refuse, shown, waiting } = createWorkspace();
  answer(LIST, { data: [channel('shop')] });
  dispatch(profilesActions.fetchItems({ organizationId: 'o', refetch: true }));
  refuse(LIST, refusal(403));
  expect(shown()).toEqual([]);
  dispatch(profilesActions.fetchActiveOrgItems());
  expect(waiting(LIST)).toEqual([['o']]);
});
