import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import { MediaConstants } from '@/shared/constants/MediaConstants';
import type {
  CanvaDisplayOption,
  CanvaOption,
  MediaPickerType,
} from '@/shared/constants/MediaPickerConstants';
import { MIME_TYPES } from '@/shared/constants/mimeTypes';
import type { MediaEntity, MediaType } from '@/shared/records/media';
import { getMediaVideoSource, isFirstMediaVideo } from './mediaDisplay';

export type MediaPicker = { type: MediaPickerType; icon: string; mediaType?: MediaType };

const PICKERS: readonly MediaPicker[] = [
  { type: 'imageUpload', icon: 'upload', mediaType: 'photo' },
  { type: 'videoUpload', icon: 'upload', mediaType: 'video' },
  { type: 'gifUpload', icon: 'upload', mediaType: 'gif' },
  { type: 'docUpload', icon: 'upload', mediaType: 'document' },
  { type: 'uploadByUrl', icon: 'upload' },
  { type: 'freeImages', icon: 'search', mediaType: 'photo' },
  { type: 'giphy', icon: 'gif', mediaType: 'gif' },
  { type: 'canva', icon: 'canva-new-blk', mediaType: 'photo' },
  { type: 'assetManager', icon: 'asset-manager' },
  { type: 'gdrive', icon: 'g-drive' },
  { type: 'dropbox', icon: 'dropbox' },
];

/** For a post with a link: the pictures found behind it. */
const LINK_MEDIA_OPTIONS: readonly MediaPicker[] = [{ type: 'suggestedMedia', icon: 'link' }];

type CanvaDesign = {
  channel?: SocialNetwork;
  type: CanvaOption;
  icon?: string;
  width?: number;
  height?: number;
};

const CANVA_DISPLAY_OPTION_VALUES: Readonly<Record<CanvaDisplayOption, CanvaDesign>> = {
  all_800: { icon: 'image', type: 'SocialMedia' },
  custom: { icon: 'image', type: 'SocialMedia' },
  fb: { channel: 'facebook', type: 'FacebookPost' },
  google_my_business: { channel: 'gmb', type: 'SocialMedia', width: 1200, height: 628 },
  ig_square: { channel: 'instagram', type: 'InstagramPost', width: 1080, height: 1080 },
  ig_portrait: { channel: 'instagram', type: 'InstagramPost', width: 1080, height: 1350 },
  ig_story: { channel: 'instagram', type: 'InstagramStory', width: 1080, height: 1920 },
  li: { channel: 'linkedin', type: 'SocialMedia', width: 1200, height: 627 },
  li_square: { channel: 'linkedin', type: 'SocialMedia', width: 1080, height: 1080 },
  li_potrait: { channel: 'linkedin', type: 'SocialMedia', width: 1080, height: 1920 },
  tw: { channel: 'twitter', type: 'TwitterPost' },
};

type AcceptedKind = keyof typeof MediaConstants.ALLOWED_FILE_ACCEPT_TYPES_BY_MEDIA_TYPE;

const accepts = (kind: AcceptedKind) => (mimeType: string) =>
  (MediaConstants.ALLOWED_FILE_ACCEPT_TYPES_BY_MEDIA_TYPE[kind] as readonly string[]).includes(mimeType);

const isMimeTypePhoto = accepts('photo');
const isMimeTypeVideo = accepts('video');
const isMimeTypeGif = accepts('gif');
const isMimeTypeDoc = accepts('document');

const mediaType = ({ type }: { type: string }): MediaType | null => {
  if (isMimeTypePhoto(type)) return 'photo';
  if (isMimeTypeGif(type)) return 'gif';
  if (isMimeTypeVideo(type)) return 'video';
  return isMimeTypeDoc(type) ? 'document' : null;
};

type Medias = readonly Pick<MediaEntity, 'isVideo' | 'isGif' | 'isDocument'>[];

type Limits = {
  images?: number;
  videos?: number;
  gifs?: number;
  docs?: number;
  maxlength?: number;
  mediaType?: MediaType;
};

/** The kinds that a post can still take, given what it holds. No answer where no limits are known. */
const pickerMediaTypes = (medias: Medias, network?: string | null): MediaType[] | undefined => {
  if (!network) return [...MediaConstants.MEDIA_TYPES];
  const limits = (MediaConstants.SOCIAL_NETWORK_VALIDATIONS as Record<string, Limits | undefined>)[network];
  if (!limits) return undefined;
  if (limits.maxlength !== undefined) {
    const kinds: MediaType[] = limits.mediaType ? [limits.mediaType] : ['photo', 'video'];
    return medias.length < limits.maxlength ? kinds : [];
  }
  const { images = 0, videos = 0, gifs = 0, docs = 0 } = limits;
  const counts = { photo: images, video: videos, gif: gifs, document: docs };
  if (medias.length === 0) return MediaConstants.MEDIA_TYPES.filter((kind) => counts[kind] > 0);
  const holdsOnlyPhotos = !medias.some(({ isVideo, isGif, isDocument }) => isVideo || isGif || isDocument);
  return holdsOnlyPhotos && medias.length < images ? ['photo'] : [];
};

/** What the media pickers offer, which files they accept, and what a post can still take. */
export const MediaHelper = {
  PICKERS,
  LINK_MEDIA_OPTIONS,
  ALL_MEDIA_PICKERS: [...LINK_MEDIA_OPTIONS, ...PICKERS],
  ALLOWED_IMAGE_MEDIA_SOURCES: ['unsplash', 'pixabay'],
  ALLOWED_GIF_MEDIA_SOURCES: ['giphy'],
  CANVA_DISPLAY_OPTION_VALUES,
  MIME_TYPES,
  getVideoSource: getMediaVideoSource,
  isMimeTypePhoto,
  isMimeTypeVideo,
  isMimeTypeGif,
  isMimeTypeDoc,
  mediaType,
  getMimeTypes: (kinds: readonly AcceptedKind[]): string[] =>
    kinds.flatMap((kind) => [...MediaConstants.ALLOWED_FILE_ACCEPT_TYPES_BY_MEDIA_TYPE[kind]]),
  pickerMediaTypes,
  /** Whether the composer asks for a video's title, description and subtitles. */
  showVideoExtras: (medias: Medias, network?: string | null): boolean =>
    Boolean(network) && network !== 'instagram' && network !== 'tiktok' && isFirstMediaVideo(medias),
} as const;
