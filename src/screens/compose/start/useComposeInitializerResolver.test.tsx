import { renderHook, waitFor } from '@testing-library/react-native';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { BLANK, useComposeInitializerResolver } from './useComposeInitializerResolver';

const mockRoute = { params: {} };
jest.mock('@react-navigation/native', () => ({ useRoute: () => mockRoute }));

it.each(['postGroupId', 'twitterThreadsValueV2', 'unheardOf'])(
  'a composer that is opened with "%s", which leads to nothing here, begins an empty post',
  async (mode) => {
    mockRoute.params = { mode, param: 'x' };
    const { wrapper } = createScreenWorkspace(spacesActions.setCurrentItemId('s'));
    const { result } = renderHook(() => useComposeInitializerResolver(BLANK), { wrapper });
    await waitFor(() => expect(result.current).toBe(BLANK));
  },
);
