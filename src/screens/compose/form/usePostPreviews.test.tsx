import { act, renderHook } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { ApiError } from '@/api/http/ApiError';
import { ComposePageForm } from './ComposePageForm';
import type { ChannelsByNetwork } from './usePostBodies';
import { usePostPreviews } from './usePostPreviews';

const mockGetPostPreviews = jest.fn();
const mockNetwork = { comeBack: () => {} };
jest.mock('@/api/http/ApiContainerProvider', () => {
  const service = { getPostPreviews: () => mockGetPostPreviews() };
  return { useApiService: () => service };
});
jest.mock('./usePostBodies', () => {
  const toBodies = () => [{ channelId: 'c1' }];
  return { usePostBodies: () => toBodies };
});
jest.mock('@/platform/connectivity', () => ({
  onNetworkReturn: (comeBack: () => void) => {
    mockNetwork.comeBack = comeBack;
    return () => {};
  },
}));

const ANSWER = { publishPosts: [{ channel: { id: 'c1' } }] };
const channels = {} as ChannelsByNetwork;

it('asks again when the answer says nothing, and at once when the network is back', () => {
  jest.useFakeTimers();
  const form = new ComposePageForm();
  const { result } = renderHook(() => usePostPreviews(form, channels, 's1'));
  const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1_000));
  mockGetPostPreviews.mockReturnValueOnce(of({})).mockReturnValue(throwError(() => new Error('offline')));
  pass(60);
  const asked = mockGetPostPreviews.mock.calls.length;
  expect(asked).toBeGreaterThan(1);
  mockGetPostPreviews.mockReturnValue(of(ANSWER));
  act(() => mockNetwork.comeBack());
  pass(3);
  expect(mockGetPostPreviews).toHaveBeenCalledTimes(asked + 1);
  expect(result.current.postPreviews).toHaveLength(1);
});

it('shows why the service wants no preview: nothing can be sent without one', () => {
  jest.useFakeTimers();
  const refusal = Object.assign(new ApiError(new Error()), {
    httpStatusCode: 404,
    error: { title: 'This category does not exist.' },
  });
  mockGetPostPreviews.mockReturnValue(throwError(() => refusal));
  const { result } = renderHook(() => usePostPreviews(new ComposePageForm(), channels, 's1'));
  act(() => jest.advanceTimersByTime(3_000));
  expect(result.current.violations).toEqual([{ title: 'This category does not exist.' }]);
});
