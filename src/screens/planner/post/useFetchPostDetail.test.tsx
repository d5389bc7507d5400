import { renderHook } from '@testing-library/react-native';
import { drafts } from '@/core/drafts/drafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useFetchPostDetail } from './useFetchPostDetail';

jest.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }));

// A refusal can pass, and of a post that is gone the words go on as a copy.
it.each([404, 403])('what was changed of a post that is refused with %s is still there', (httpStatusCode) => {
  const draft = 'Better words';
  const unsaved = { draft } as UnsavedEdit;
  drafts.editOf('p').write({ unsaved });
  const { refuse, wrapper } = createScreenWorkspace();
  renderHook(() => useFetchPostDetail('p'), { wrapper });
  refuse('PublishPostApiService.fetchItem', { httpStatusCode });
  expect(drafts.editOf('p').value?.unsaved?.draft).toBe(draft);
});
