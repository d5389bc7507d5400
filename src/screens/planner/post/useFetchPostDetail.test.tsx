import { renderHook } from '@testing-library/react-native';
import { drafts } from '@/core/drafts/drafts';
import type { UnsavedEdit } from '@/shared/records/draft';
import { createScreenWorkspace } from '../../testing/createScreenWorkspace';
import { useFetchPostDetail } from './useFetchPostDetail';

jest.mock('@react-navigation/native', () => ({ useFocusEffect: () => {} }));

it.each([
  ['is gone goes on as another one, if the member wants it', 404, ['Tea at 5']],
  ['cannot be read now waits', 403, []],
])('what was changed of a post that %s', (_why, httpStatusCode, offered) => {
  const unsaved = { post: { id: 'p', content: { text: 'Tea at 5' } }, draft: 'Better words' };
  drafts.editOf('p').write({ unsaved: unsaved as UnsavedEdit });
  drafts.errands.take('p');
  const { refuse, wrapper } = createScreenWorkspace();
  renderHook(() => useFetchPostDetail('p'), { wrapper });
  refuse('PublishPostApiService.fetchItem', { httpStatusCode });
  expect(drafts.editOf('p').value?.unsaved?.draft).toBe('Better words');
  expect(drafts.errands.failures.map(({ name }) => name)).toEqual(offered);
});
