import { act, renderHook } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import { NavigationGuardStateType } from '@/core/hooks/useNavigationGuardState';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import type { ComposeInitializerValue } from './useComposeInitializerResolver';
import { useEditedChannel } from './useEditedChannel';

const { failed, pending, success } = NavigationGuardStateType;
const CHANNELS = 'SocialProfileApiService.getOrganizationProfiles';
const toChannel = (id: string) => ({ id, network: 'facebook', spaceIds: null });
const draft = JSON.stringify({ composeFormSn: {}, name: 'Spring' });
const unsaved = { post: {}, opened: { composeFormSn: {} }, draft };
const edit = { type: 'post', spaceId: 's', mode: 'postId', value: { id: 'p', channel: toChannel('new') } };

/** While the list of channels holds this one. */
const openEdit = (channelId: string, more: object = {}) => {
  const workspace = createScreenWorkspace(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    profilesActions.fetchActiveOrgItems(),
  );
  workspace.answer(CHANNELS, { data: [toChannel(channelId)] });
  const resolved = { ...edit, ...more } as unknown as ComposeInitializerValue;
  const { result } = renderHook(() => useEditedChannel(resolved), { wrapper: workspace.wrapper });
  return { result, workspace };
};

it.each([
  ['came after the list was read', ['old', 'new'], success],
  ['is gone', ['old'], failed],
])('a post whose channel %s', (_why, found, outcome) => {
  const { result, workspace } = openEdit('old');
  expect(result.current.type).toBe(pending);
  workspace.answer(CHANNELS, { data: found.map(toChannel) });
  expect(result.current.type).toBe(outcome);
});

it('what waits for a post whose channel is gone goes on as a copy, unless it is on its way', () => {
  const open = () => {
    const { result, workspace } = openEdit('old', { editId: 'p', unsaved });
    expect(result.current.startValue).toBeUndefined();
    workspace.answer(CHANNELS, { data: [toChannel('old')] });
    return result.current;
  };
  expect(open()).toMatchObject({
    type: success,
    startValue: { mode: 'duplicatePost', editId: 'p', unsaved: { isCopy: true } },
  });
  const answer$ = new Subject<never>();
  drafts.outboxOf('p').deliver(answer$);
  expect(open()).not.toHaveProperty('startValue');
  answer$.complete();
});

it('without a network nobody is told that a channel is gone', () => {
  jest.useFakeTimers();
  const { result, workspace } = openEdit('old');
  for (let tries = 0; tries < 10; tries++) {
    workspace.refuse(CHANNELS, new ApiError({}));
    act(() => jest.advanceTimersByTime(60_000));
  }
  expect(result.current.type).toBe(pending);
  workspace.answer(CHANNELS, { data: [toChannel('new')] });
  expect(result.current.type).toBe(success);
  jest.useRealTimers();
});

it('a channel that goes while its post is edited takes no text away', () => {
  const { result, workspace } = openEdit('new');
  act(() => {
    workspace.store.dispatch(profilesActions.fetchItems({ organizationId: 'o', refetch: true }));
  });
  workspace.answer(CHANNELS, { data: [toChannel('old')] });
  expect(result.current.type).toBe(success);
});
