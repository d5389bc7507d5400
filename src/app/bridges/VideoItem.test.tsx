import { render, waitFor } from '@testing-library/react-native';
import { makeVideoStill } from '@/platform/videoStills';
import { makeStill, VideoItem } from './VideoItem';

jest.mock('@/platform/videoStills', () => ({
  makeVideoStill: jest.fn(),
  toStillSource: (url: string) => url,
}));
const mockApiHeaders = { getApiHeaders: () => ({}) };
jest.mock('@/api/http/apiHeaders', () => ({ useApiHeaders: () => mockApiHeaders }));
const mockShown: string[] = [];
jest.mock('@/ui/shared/media/Image', () => ({
  Image: ({ source }: { source: { uri: string } }) => {
    mockShown.push(source.uri);
    return null;
  },
}));

const source = 'https://api.example/v1/video';
const getHeaders = (url: string): Record<string, string> =>
  url.startsWith('https://api.example/') ? { Authorization: 'Bearer t' } : {};

/** Requests get their headers, and never an end. As on phones, the final address comes after the news of them. */
const answerWith = (status: number, responseURL = '') => {
  const request = {
    status,
    responseURL: '',
    readyState: 0,
    onreadystatechange: null as (() => void) | null,
    open: jest.fn(),
    setRequestHeader: jest.fn(),
    abort: jest.fn(),
    send: jest.fn(() => {
      request.readyState = 2;
      request.onreadystatechange?.();
      request.responseURL = responseURL;
    }),
  };
  global.XMLHttpRequest = jest.fn(() => request) as unknown as typeof XMLHttpRequest;
  return request;
};

beforeEach(() => jest.resetAllMocks());

it('follows a redirect without taking the token along', async () => {
  jest
    .mocked(makeVideoStill)
    .mockRejectedValueOnce(new Error('redirected'))
    .mockResolvedValueOnce('still.jpg');
  const url = 'https://storage.example/video';
  const film = answerWith(200, url);
  expect(await makeStill({ source, cacheName: 'm1-0', time: 0 }, getHeaders)).toBe('still.jpg');
  expect(jest.mocked(makeVideoStill).mock.calls).toEqual([
    [source, { cacheName: 'm1-0', time: 0, headers: { Authorization: 'Bearer t' } }],
    [url, { cacheName: 'm1-0', time: 0, headers: {} }],
  ]);
  // Its address is all that was wanted: the film itself would fill the phone's memory.
  expect(film.abort).toHaveBeenCalledTimes(1);
});

it('gives up on a video that is gone, and on a local one at the first failure', async () => {
  jest.mocked(makeVideoStill).mockRejectedValue(new Error('unreadable'));
  const { send } = answerWith(404);
  await expect(makeStill({ source }, getHeaders)).rejects.toThrow('Failed to fetch media. Status: 404');
  await expect(makeStill({ source: 'file:///a.mov' }, getHeaders)).rejects.toThrow('unreadable');
  expect(send).toHaveBeenCalledTimes(1);
});

it('shows the still of the other video when a list gives its row to one', async () => {
  jest.mocked(makeVideoStill).mockImplementation(async (url) => `${url}.jpg`);
  const row = render(<VideoItem source="file:///a" />);
  await waitFor(() => expect(mockShown).toEqual(['file:///a.jpg']));
  mockShown.length = 0;
  row.rerender(<VideoItem source="file:///b" />);
  await waitFor(() => expect(mockShown).toEqual(['file:///b.jpg']));
});
