import {
  getFileAttachment,
  getMediaAttachments,
  getVideoCurrentTime,
  getVideoSource,
  isImage,
} from './attachments';

const photo = { type: 'photo' };
const link = { type: 'link' };

it.each([
  ['nothing', undefined, []],
  ['media among others', [link, photo, { mediaType: 'video' }], [photo, { mediaType: 'video' }]],
  ['what a carousel holds', [{ type: 'carousel', subAttachments: [photo, photo] }, photo], [photo, photo]],
  ['no media', [link], []],
])('finds %s', (_what, attachments, medias) => expect(getMediaAttachments(attachments)).toEqual(medias));

it('takes documents for files and GIFs for pictures', () => {
  expect(getFileAttachment([link, { type: 'document' }])).toEqual({ type: 'document' });
  expect([photo, { mediaType: 'gif' }, { mediaType: 'video' }].map(isImage)).toEqual([true, true, false]);
});

const source = 'https://example.com/film.mp4';

it.each([
  ['instagram', { source, thumbnailOffset: 1500 }, `${source}#t=1.5`, 1.5],
  ['tiktok', { source }, `${source}#t=0`, 0],
  ['instagram', { source, thumbnailOffset: 1500, imageSrc: 'cover' }, source, 0],
  ['bluesky', { source, thumbnailOffset: 1500 }, source, 0],
])('plays a film on %s from %j', (network, media, address, seconds) => {
  expect([getVideoSource(network, { media }), getVideoCurrentTime(network, { media })]).toEqual([
    address,
    seconds,
  ]);
});
