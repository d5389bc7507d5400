import { act, renderHook } from '@testing-library/react-native';
import { ApiError } from '@/api/http/ApiError';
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
const edit = { type: 'post', spaceId: 's', mode: 'postId', value: { id: 'p', channel: toChannel('new') } };

/** While the list of channels holds this one. */
const openEdit = (channelId: string) => {
  const workspace = createScreenWorkspace(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    profilesActions.fetchActiveOrgItems(),
  );
  workspace.answer(CHANNELS, { data: [toChannel(channelId)] });
  const { result } = renderHook(() => useEditedChannel(edit as unknown as ComposeInitializerValue), {
    wrapper: workspace.wrapper,
  });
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
