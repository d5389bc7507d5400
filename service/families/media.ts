import { z } from 'zod';
import { found, Mistake, on, Refusal } from '../contract';
import { type Media, newId, type World } from '../world/world';
import { openSpace } from './spaces';

const kindOf = (contentType: string): Media['mediaType'] => {
  if (contentType === 'image/gif') return 'gif';
  if (contentType.startsWith('image/')) return 'photo';
  return contentType.startsWith('video/') ? 'video' : 'document';
};

export const addMedia = (
  world: World,
  media: Pick<Media, 'spaceId' | 'name' | 'contentType' | 'url'>,
): Media => {
  const mediaType = kindOf(media.contentType);
  const record: Media = {
    ...media,
    id: newId('media'),
    mediaType,
    previewUrl: media.url,
    // A film has no cover until somebody chooses one.
    thumbnailUrl: mediaType === 'video' ? null : media.url,
    altText: '',
    description: '',
    isVideo: mediaType === 'video',
    isGif: mediaType === 'gif',
    isDocument: mediaType === 'document',
    isPhoto: mediaType === 'photo',
  };
  world.medias.push(record);
  return record;
};

const openMedia = (world: World, mediaId: string) =>
  found(
    world.medias.find(({ id }) => id === mediaId),
    'medium',
  );

/** Pictures, films, and documents that networks take. */
const TAKEN = /^(image|video)\/|^application\/(pdf|msword|vnd\.)/;

export const media = [
  on('POST /storage', { access: 'storage' }, ({ world, body }) => {
    const parts = body as unknown as [string, string | File][];
    const names = parts.map(([name]) => name);
    const file = parts.at(-1)?.[1];
    const fields = names.slice(0, -1).sort().join();
    if (fields !== 'key,policy' || names.at(-1) !== 'file' || !(file instanceof File)) {
      throw new Mistake(400, `The form must hold key, policy and, last, the file; it holds ${names}.`);
    }
    const { key } = Object.fromEntries(parts);
    return file.arrayBuffer().then((bytes) => {
      world.files.set(String(key), { type: file.type, name: file.name, bytes: Buffer.from(bytes) });
    });
  }),
  on(
    'POST /v1/spaces/:spaceId/media_credentials',
    {
      body: z.strictObject({ contentType: z.string(), fileName: z.string(), context: z.literal('compose') }),
    },
    ({ world, me, params, body, origin }) => {
      openSpace(world, me, params.spaceId);
      if (!TAKEN.test(body.contentType)) throw new Refusal(400, 'This kind of file cannot be used.');
      const key = newId('upload');
      // By its number the storage is a stranger: the app must not send it the member's token.
      const storage = origin.replace('localhost', '127.0.0.1');
      return {
        url: `${storage}/storage`,
        fields: { key, policy: 'stand-in' },
        media: { key, name: body.fileName, contentType: body.contentType },
      };
    },
  ),
  on(
    'POST /v1/spaces/:spaceId/medias',
    { body: z.strictObject({ key: z.string(), name: z.string(), contentType: z.string() }) },
    ({ world, me, params, body: { key, ...file }, origin }) => {
      const { id } = openSpace(world, me, params.spaceId);
      found(world.files.get(key), 'upload');
      return addMedia(world, { ...file, spaceId: id, url: `${origin}/files/${key}` });
    },
  ),
  on(
    'POST /v1/spaces/:spaceId/media_byurl',
    { body: z.strictObject({ url: z.url() }) },
    ({ world, me, params, body }) => {
      const { id } = openSpace(world, me, params.spaceId);
      return addMedia(world, { spaceId: id, name: 'picture', contentType: 'image/jpeg', url: body.url });
    },
  ),
  on('GET /v1/medias/:mediaId', {}, ({ world, params }) => openMedia(world, params.mediaId)),
  on(
    'PUT /v1/spaces/:spaceId/medias/:mediaId',
    { body: z.strictObject({ altText: z.string(), description: z.string() }).partial() },
    ({ world, params, body }) => Object.assign(openMedia(world, params.mediaId), body),
  ),
  on('GET /v1/medias/:mediaId/ai/generate/alt_text', {}, ({ world, params }) => ({
    normal: `A picture named ${openMedia(world, params.mediaId).name}`,
  })),
  on(
    'GET /v1/media-library/source/:source',
    { query: z.strictObject({ query: z.string(), path: z.string() }).partial() },
    ({ params, query, origin }) => ({
      data: ['one', 'two', 'three'].map((name) => {
        const url = `${origin}/pictures/${encodeURIComponent(`${query.query ?? 'picture'} ${name}`)}.svg`;
        const mediaType = params.source === 'giphy' ? 'gif' : 'photo';
        return { mediaType, name, thumbnail: { url }, original: { url } };
      }),
    }),
  ),
  on(
    'GET /scrapper',
    { query: z.strictObject({ url: z.string(), additionalImages: z.enum(['true', 'false']) }) },
    ({ query, origin }) => ({
      title: query.url,
      additionalImages: query.additionalImages === 'true' ? [{ url: `${origin}/pictures/link.svg` }] : [],
    }),
  ),
];
