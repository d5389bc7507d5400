import { deleteAsync } from 'expo-file-system/legacy';
import { getThumbnailAsync } from 'expo-video-thumbnails';
import { makeVideoStill } from '.';

jest.mock('expo-file-system/legacy', () => ({ cacheDirectory: 'file:///cache/', deleteAsync: jest.fn() }));
jest.mock('expo-video-thumbnails', () => ({ getThumbnailAsync: jest.fn() }));

it('keeps one still for each place in a film, and none of earlier runs', async () => {
  const calls: string[] = [];
  jest.mocked(deleteAsync).mockImplementation(async (folder) => void calls.push(folder));
  jest.mocked(getThumbnailAsync).mockImplementation(async (url, options) => {
    calls.push(`${url} ${options?.time}`);
    return { uri: `${calls.length}.jpg`, width: 1, height: 1 };
  });
  const film = 'https://example.com/film.mp4';
  const stills = [];
  for (const time of [undefined, 0, 2500, undefined]) stills.push(await makeVideoStill(film, { time }));
  expect(stills).toEqual(['2.jpg', '2.jpg', '3.jpg', '2.jpg']);
  expect(calls).toEqual(['file:///cache/VideoThumbnails', `${film} undefined`, `${film} 2500`]);
});
