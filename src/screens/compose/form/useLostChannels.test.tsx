import { act, renderHook } from '@testing-library/react-native';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { profilesActions } from '@/store/workspace/profiles/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { ComposePageForm } from './ComposePageForm';
import { useLostChannels } from './useLostChannels';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

const CHANNELS = 'SocialProfileApiService.getOrganizationProfiles';
const toAnswer = (...names: string[]) => ({
  data: names.map((name) => ({
    id: name.toLowerCase(),
    name,
    network: 'facebook',
    spaceIds: null,
    isValid: name !== 'Ben',
  })),
});

it('names the chosen channels that need a new sign-in, or that go while the post is written', () => {
  const { answer, store, wrapper } = createScreenWorkspace(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    profilesActions.fetchActiveOrgItems(),
  );
  const form = new ComposePageForm();
  form.set('socialProfiles', ['ann', 'ben', 'cleo', 'gone']);
  const { result } = renderHook(() => useLostChannels(form), { wrapper });
  expect(result.current).toEqual([]);
  answer(CHANNELS, toAnswer('Ann', 'Ben', 'Cleo', 'Dan'));
  expect(result.current).toEqual([{ id: 'ben', name: 'Ben' }, { id: 'gone' }]);
  act(() => {
    store.dispatch(profilesActions.fetchItems({ organizationId: 'o', refetch: true }));
  });
  answer(CHANNELS, toAnswer('Ann', 'Ben'));
  expect(result.current.map(({ name }) => name)).toEqual(['Ben', 'Cleo', undefined]);
});
