import { renderHook } from '@testing-library/react-native';
import type { PublishPost } from '@/shared/records/publishPost';
import { usePostDecisions } from './usePostDecisions';

const mockShow = jest.fn();
const mockRoutes = { current: [] as object[] };

jest.mock('@/ui/shared/feedback/useSnackbar', () => ({
  useSnackbar: (text: string) => [null, () => mockShow(text)],
}));
jest.mock('@/core/analytics/useAnalytics', () => ({ useAnalytics: () => ({ track: () => {} }) }));
jest.mock('@/i18n/useIntl', () => ({ useIntl: () => ({ formatMessage: ({ id }: { id: string }) => id }) }));
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({
    getState: () => ({ routes: mockRoutes.current, index: mockRoutes.current.length - 1 }),
  }),
}));
// The service has done it at once.
jest.mock('./useDecision', () => ({
  useDecision: (post: object) => ({
    decide: (_name: string, _request: object, _payload: object, onDone: (now: object) => void) =>
      onDone(post),
  }),
}));

const pageOf = (postId: string) => ({ name: 'PostDetail', params: { postId } });

it.each([
  ['on its own page', [pageOf('a')], 1],
  ['where posts are listed', [{ name: 'Dashboard' }], 1],
  ['over another post, which it would be taken for', [pageOf('a'), pageOf('b')], 0],
])('that a post was published is told %s', (_where, routes, times) => {
  mockShow.mockClear();
  mockRoutes.current = routes;
  const { result } = renderHook(() => usePostDecisions({ id: 'a' } as PublishPost, []));
  result.current.sendNow();
  expect(mockShow).toHaveBeenCalledTimes(times);
});
