import { createDownloadResumable, deleteAsync, moveAsync } from 'expo-file-system/legacy';
import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { mediaDownload } from '@/platform/mediaDownload';
import { PHOTO_LIBRARY_DENIED } from '@/platform/mediaDownload/MediaDownload';
import type { Attachment } from '@/shared/records/attachment';
import { toDownloadItem } from './toDownloadItem';

jest.mock('expo-file-system/legacy', () => ({
  cacheDirectory: 'cache/',
  createDownloadResumable: jest.fn(),
  FileSystemSessionType: {},
  moveAsync: jest.fn(),
  deleteAsync: jest.fn(),
}));
jest.mock('expo-media-library', () => ({ requestPermissionsAsync: jest.fn(), Asset: { create: jest.fn() } }));
jest.mock('@/platform/permissions', () => ({ permissions: {} }));

const files = new Set<string>();
const answers: Record<string, { status?: number; type?: string; delay?: number }> = {
  'https://a/slow.jpg': { type: 'image/jpeg', delay: 20 },
  'https://a/video': { type: 'application/octet-stream' },
  'https://a/clip': { type: 'video/quicktime; x=1' },
  'https://a/page': { type: 'text/html' },
  'https://a/gone': { status: 404, type: 'text/html' },
};

beforeEach(() => {
  files.clear();
  jest.mocked(requestPermissionsAsync).mockResolvedValue({ granted: true } as never);
  const download = async (url: string, path: string) => {
    files.add(path);
    const answer = answers[url];
    if (!answer) throw new Error('offline');
    await new Promise((resolve) => setTimeout(resolve, answer.delay ?? 0));
    return { status: answer.status ?? 200, headers: { 'Content-Type': answer.type } };
  };
  jest
    .mocked(createDownloadResumable)
    .mockImplementation((url, path) => ({ downloadAsync: () => download(url, path) }) as never);
  jest.mocked(moveAsync).mockImplementation(async ({ from, to }) => {
    files.delete(from);
    files.add(to);
  });
  jest.mocked(deleteAsync).mockImplementation(async (path) => {
    files.delete(path);
  });
  jest
    .mocked(Asset.create)
    .mockImplementation(async (path) => ({ id: path.replace(/.*\./, 'asset.') }) as never);
});

const video = (source?: string): Attachment => ({ type: 'video', media: { source } });
const image = (imageSrc?: string): Attachment => ({ type: 'image', media: { imageSrc } });
const save = (attachments: Attachment[]) => mediaDownload.save(attachments.map(toDownloadItem));
const message = (text: string) => expect.objectContaining({ message: expect.stringContaining(text) });

it('gives one result for each medium, in their order, and leaves no file behind', async () => {
  const results = await save([
    image('https://a/slow.jpg'),
    video('https://a/video'),
    video('https://a/clip'),
    image('https://a/page'),
    image('https://a/gone'),
    image('https://a/unreachable'),
    video(),
  ]);
  expect(results).toEqual([
    'asset.jpg',
    'asset.mp4',
    'asset.mov',
    'asset.jpg',
    message('404'),
    message('offline'),
    message('no address'),
  ]);
  expect([...files]).toEqual([]);
});

it('names a refused photo library by its code', async () => {
  jest.mocked(requestPermissionsAsync).mockResolvedValue({ granted: false } as never);
  expect(await save([image('https://a/slow.jpg')])).toMatchObject([{ code: PHOTO_LIBRARY_DENIED }]);
  expect([...files]).toEqual([]);
});

it('saves nothing when there is nothing to save', async () => expect(await save([])).toEqual([]));
