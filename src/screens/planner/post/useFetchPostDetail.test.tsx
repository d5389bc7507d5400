import { renderHook } from '@testing-library/react-native';
import { drafts } from '@/core/drafts/drafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useFetchPostDetail } from './useFetchPostDetail';

jest.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }));

it.each([
  ['is gone', 404, undefined],
  ['cannot be read now', 403, 'Better words'],
])('what was changed of a post that %s', (_why, httpStatusCode, draft) => {
  const unsaved = { draft: 'Better words' } as UnsavedEdit;
  drafts.editOf('p').write({ unsaved });
  const { refuse, wrapper } = createScreenWorkspace();
  renderHook(() => useFetchPostDetail('p'), { wrapper });
  refuse('PublishPostApiService.fetchItem', { httpStatusCode });
  expect(drafts.editOf('p').value?.unsaved?.draft).toBe(draft);
});
