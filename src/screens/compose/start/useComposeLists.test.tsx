import { renderHook } from '@testing-library/react-native';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { profilesSelectors } from '@/store/workspace/profiles/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useComposeLists } from './useComposeLists';

it('a channel that was connected anew on the web can be chosen without a restart', () => {
  const CHANNELS = 'SocialProfileApiService.getOrganizationProfiles';
  const toAnswer = (isValid: boolean) => ({
    data: [{ id: 'c', network: 'facebook', spaceIds: null, isValid }],
  });
  const { answer, store, wrapper } = createScreenWorkspace(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    profilesActions.fetchActiveOrgItems(),
  );
  answer(CHANNELS, toAnswer(false));
  renderHook(() => useComposeLists(), { wrapper });
  answer(CHANNELS, toAnswer(true));
  expect(profilesSelectors.active(store.getState())).toHaveLength(1);
});
