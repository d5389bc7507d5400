import type { Attachment } from '@/shared/records/attachment';
import { getMediaUrl } from './getMediaUrl';

const media = { source: 'film', imageSrc: 'full', previewUrl: 'preview' };

it.each<[string, Attachment, string | undefined]>([
  ['a picture at full size', { mediaType: 'gif', url: 'page', media }, 'full'],
  ['a picture without one, by its own address', { type: 'photo', url: 'page', media: {} }, 'page'],
  ['a picture that has only a preview', { type: 'photo', media: { previewUrl: 'preview' } }, 'preview'],
  ['a picture that has only its file', { type: 'photo', media: { source: 'file' } }, 'file'],
  ['a film, not its cover', { type: 'video', url: 'page', media }, 'film'],
  ['a recording', { mediaType: 'audio', media }, 'film'],
  ['nothing of a file', { type: 'file', url: 'page', media }, undefined],
])('shows %s', (_why, item, url) => expect(getMediaUrl(item)).toBe(url));
