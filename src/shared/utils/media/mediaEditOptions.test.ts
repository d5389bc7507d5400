import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { type EditableMedia, getMediaEditOptions, type MediaEditOption } from './mediaEditOptions';

const photo = { isPhoto: true };
const video = { isVideo: true };
const covered = { isVideo: true, thumbnailUrl: 'https://example.com/cover.jpg' };

it.each<[string, EditableMedia, SocialNetwork | undefined, MediaEditOption[]]>([
  [
    'a photo with a caption of its own',
    photo,
    'facebook',
    ['editPhoto', 'editCaption', 'editAltText', 'delete'],
  ],
  ['a photo', photo, 'instagram', ['editPhoto', 'editAltText', 'delete']],
  ['a film with cover frame', video, 'instagram', ['uploadThumbnail', 'chooseCover', 'delete']],
  [
    'a film with cover',
    covered,
    'instagram',
    ['uploadThumbnail', 'editThumbnail', 'removeThumbnail', 'delete'],
  ],
  ['a film without uploaded covers', video, 'tiktok', ['chooseCover', 'delete']],
  ['a film without covers', video, 'twitter', ['delete']],
  [
    'a film for all networks',
    covered,
    undefined,
    ['uploadThumbnail', 'editThumbnail', 'removeThumbnail', 'delete'],
  ],
  ['a GIF', { isGif: true }, 'facebook', ['delete']],
])('%s', (_what, media, network, options) => expect(getMediaEditOptions(media, network)).toEqual(options));
