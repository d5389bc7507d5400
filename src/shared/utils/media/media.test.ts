import type { Attachment } from '@/shared/records/attachment';
import type { MediaEntity } from '@/shared/records/media';
import { MediaHelper } from './MediaHelper';
import { MediaUploadQueueItem } from './MediaUploadQueueItem';
import {
  canShareToFeed,
  extractMediaDisplayProps,
  getFirstRenderableContentMedia,
  getMediaDurationMs,
  getMediaVideoCurrentTime,
  mediaRemoveFileExtension,
} from './mediaDisplay';

const photo: MediaEntity = { id: 'p', mediaType: 'photo', isPhoto: true, url: 'p.jpg' };
const gif: MediaEntity = { id: 'g', mediaType: 'gif', isGif: true, url: 'g.gif' };
const video: MediaEntity = { id: 'v', mediaType: 'video', isVideo: true, url: 'v.mp4' };

const times = (count: number, media: MediaEntity) => Array.from({ length: count }, () => media);

it.each<[string, MediaEntity[], string | undefined, string[] | undefined]>([
  ['without a network every kind goes', times(50, photo), undefined, ['photo', 'video', 'gif', 'document']],
  ['a network outside the table gives no answer', [], 'line', undefined],
  ['LinkedIn takes documents', [], 'linkedin', ['photo', 'video', 'gif', 'document']],
  ['Pinterest takes no GIF', [], 'pinterest', ['photo', 'video']],
  ['photos go on with photos', [photo], 'twitter', ['photo']],
  ['up to the limit', times(4, photo), 'twitter', []],
  ['a GIF travels alone', [gif], 'twitter', []],
  ['a film travels alone', [video], 'facebook', []],
  ['Instagram mixes', times(19, video), 'instagram', ['photo', 'video']],
  ['up to twenty', times(20, photo), 'instagram', []],
  ['a business profile shows one photo', [], 'gmb', ['photo']],
  ['YouTube one film', [video], 'youtube', []],
])('what a post can still take: %s', (_why, medias, network, kinds) => {
  expect(MediaHelper.pickerMediaTypes(medias, network)).toEqual(kinds);
});

const nested: Attachment = { mediaType: 'photo', media: { imageSrc: 'inner.jpg' } };

it.each<[string, { medias?: MediaEntity[]; attachments?: Attachment[] }, unknown]>([
  ['an empty preview hides the picture', { medias: [{ ...photo, previewUrl: '' }] }, null],
  ['a missing one does not', { medias: [{ ...photo, previewUrl: null }] }, 'p'],
  ['a film needs its address', { medias: [{ ...video, url: null, previewUrl: 'x' }, photo] }, 'p'],
  ['attachments inside attachments', { attachments: [{ url: 'a' }, { subAttachments: [nested] }] }, nested],
  ['a link shows its picture only', { attachments: [{ type: 'link', url: 'https://a.example' }] }, null],
])('the medium that stands for a post: %s', (_why, content, expected) => {
  const found = getFirstRenderableContentMedia(content);
  expect(found?.kind === 'stored' ? found.value.id : (found?.value ?? null)).toEqual(expected);
});

it('starts an Instagram film at its cover frame while the cover has no picture', () => {
  const film = {
    ...video,
    thumbnailOffset: 1500,
    thumbnailMedia: { ...photo, url: null, thumbnailOffset: 9 },
  };
  expect(extractMediaDisplayProps(film, 'instagram').url).toBe('v.mp4#t=1.5');
  expect(extractMediaDisplayProps(film, 'facebook').url).toBe('v.mp4');
  expect(getMediaVideoCurrentTime('tiktok', film)).toBe(1.5);
  expect(getMediaVideoCurrentTime('tiktok', { ...film, thumbnailUrl: 'cover.jpg' })).toBe(0);
});

it('tells lengths, names and films that can be shared to the feed', () => {
  expect(getMediaDurationMs({ metadata: { durationInSec: 0.2506 } })).toBe(251);
  expect(['a.b.jpg', 'a.', 'a.b/c', ''].map(mediaRemoveFileExtension)).toEqual(['a.b', 'a.', 'a.b/c', '']);
  expect([[photo], [video], [video, photo]].map(canShareToFeed)).toEqual([false, true, false]);
});

it('shows an upload as it goes, and nothing that comes after its end', () => {
  const item = new MediaUploadQueueItem({ file: { type: 'image/gif' } });
  const seen: unknown[] = [];
  item.state$.subscribe((state) => seen.push(state));
  item.uploading = true;
  item.progress = 40;
  item.complete();
  item.uploading = false;
  expect(seen).toEqual([
    [0, false, false, false],
    [0, false, true, false],
    [40, false, true, false],
  ]);
  expect([item.mediaType, item.isFile, item.uploading]).toEqual(['gif', true, true]);
  expect(new MediaUploadQueueItem({ url: 'https://a.example/b.png', mediaType: 'photo' }).nextId).toBe(
    item.nextId + 1,
  );
});
