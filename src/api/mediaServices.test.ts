import { lastValueFrom, of, throwError } from 'rxjs';
import type { Injector } from './http/AbstractModelApiService';
import { AxiosApiService } from './http/AxiosApiService';
import type { HttpRequest } from './http/httpClient';
import { MediaApiService } from './mediaServices';
import { MobileFileUploaderApiService } from './mobileServices';
import { recordRequests } from './testing/recordRequests';

jest.mock('./http/defaultApiHeaders', () => ({ DEFAULT_API_HEADERS: {} }));
jest.mock('@/platform/uploadFile', () => ({
  appendFile: async (form: FormData, name: string) => form.append(name, new Blob(['film']), 'film.mp4'),
}));

const FILM = { type: 'video/mp4', fileName: 'film.mp4', uri: 'file:///film.mp4' };
const CREDENTIALS = { url: 'https://storage.example', fields: { policy: 'p', key: 'k' }, media: {} };

const createUploader = (credentials: unknown, post: jest.Mock) => {
  const mediaApi = { createMediaCredentials: jest.fn(() => credentials) };
  const get = (token: unknown) =>
    token === AxiosApiService ? { post } : token === MediaApiService ? mediaApi : {};
  return { uploader: new MobileFileUploaderApiService({ get } as unknown as Injector), mediaApi };
};

it('uploads a file behind the fields of its storage and tells how far it is', async () => {
  const post = jest.fn((_url: string, _request: HttpRequest) => of(''));
  const { uploader, mediaApi } = createUploader(of(CREDENTIALS), post);
  const onProgress = jest.fn();
  expect(await lastValueFrom(uploader.uploadAsset('s1', FILM, onProgress))).toBe(CREDENTIALS);

  const request = { contentType: 'video/mp4', fileName: 'film.mp4', context: 'compose' };
  expect(mediaApi.createMediaCredentials).toHaveBeenCalledWith('s1', request);
  const [url, { data, onUploadProgress }] = post.mock.calls[0];
  expect(url).toBe(CREDENTIALS.url);
  expect([...(data as FormData).keys()]).toEqual(['policy', 'key', 'file']);
  for (const total of [undefined, 0, 2048]) onUploadProgress?.({ loaded: 2047, total });
  expect(onProgress.mock.calls).toEqual([[99]]);
});

it('uploads nothing without credentials', async () => {
  const post = jest.fn();
  const { uploader } = createUploader(
    throwError(() => 'refused'),
    post,
  );
  await expect(lastValueFrom(uploader.uploadAsset('s1', FILM))).rejects.toBe('refused');
  expect(post).not.toHaveBeenCalled();
});

it.each([
  [{ q: '  ', audioType: 'music' }, { audioType: 'music' }],
  [{ q: ' jazz ' }, { q: 'jazz' }],
])('searches audio: %j', async (search, query) => {
  const { sent } = await recordRequests(MediaApiService, (s) => s.searchInstagramAudio('c1', search));
  expect(sent[0].query).toEqual(query);
});
