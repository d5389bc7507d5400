import { act, renderHook } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { of } from 'rxjs';
import { navFoldersActions } from '@/store/engage/navFolders/actions';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useNewFolders } from './useNewFolders';

const mockFetch = jest.fn();
jest.mock('@/api/http/ApiContainerProvider', () => {
  const service = { fetchNavFolders: () => mockFetch() };
  return { useApiService: () => service };
});

it('a folder that was set up on the web is there when the member returns to the app', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const folders = (...ids: string[]) => ids.map((id) => ({ id, kind: 'CUSTOM', name: id, items: [] }));
  const { answer, store, wrapper } = createScreenWorkspace(
    spacesActions.setCurrentItemId('s'),
    navFoldersActions.fetchItems({ spaceId: 's', navArea: 'engage' }),
  );
  answer('NavFolderApiService.fetchNavFolders', folders('a'));
  renderHook(() => useNewFolders('s'), { wrapper });
  mockFetch.mockReturnValue(of(folders('a', 'b')));
  act(() => {
    for (const state of ['background', 'active'] as const) {
      for (const [, hear] of listen.mock.calls) hear(state);
    }
  });
  expect(navFoldersSelectors.navFolders('engage')(store.getState())).toHaveLength(2);
});
