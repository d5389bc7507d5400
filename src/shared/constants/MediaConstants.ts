/**
 * Sets what kinds of files are accepted for each kind of media, and how many media a post may hold
 * on each network. Each list below is written once and then used three times: under its own name,
 * as the value for its media type, and as a part of the combined accept list. A type added to a
 * list therefore reaches all three places.
 */
const ALLOWED_IMAGE_MIME_TYPES = ['image/jpeg', 'image/png', 'image/tiff'] as const;
const ALLOWED_VIDEO_MIME_TYPES = ['video/mp4', 'video/quicktime'] as const;
const ALLOWED_GIF_MIME_TYPES = ['image/gif'] as const;
const ALLOWED_DOC_MIME_TYPES = [
  'application/vnd.ms-powerpoint',
  'application/vnd.openxmlformats-officedocument.presentationml.presentation',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/pdf',
] as const;
/**
 * A file name extension, where the other lists hold MIME types, so a file's MIME type can't be
 * matched against it.
 */
const ALLOWED_SUBTITLE_EXTENSIONS = ['.srt'] as const;

/**
 * `subtitle` has accept types but is not one of the `MEDIA_TYPES`, so a loop over those leaves it
 * out.
 */
export const MediaConstants = {
  /** In the order in which pickers offer them. */
  MEDIA_TYPES: ['photo', 'video', 'gif', 'document'],
  /** What a post may hold: so many of each kind, or so many in all. A missing count sets no limit. */
  SOCIAL_NETWORK_VALIDATIONS: {
    instagram: { maxlength: 20, minlength: 1, gifs: 0, docs: 0 },
    facebook: { images: 10, gifs: 1, videos: 1, docs: 0 },
    linkedin: { images: 9, gifs: 1, videos: 1, docs: 1 },
    twitter: { images: 4, gifs: 1, videos: 1, docs: 0 },
    pinterest: { images: 5, gifs: 0, videos: 1, docs: 0 },
    gmb: { maxlength: 1, minlength: 0, mediaType: 'photo' },
    youtube: { maxlength: 1, minlength: 1, mediaType: 'video' },
    tiktok: { images: 35, gifs: 0, videos: 1, docs: 0 },
    threads: { maxlength: 10, minlength: 1, gifs: 0, docs: 0 },
    bluesky: { images: 4, gifs: 0, videos: 1, docs: 0 },
  },
  AUDIO_MIME_TYPE: 'audio/webm',
  AUDIO_TYPES: ['music', 'original_sound'],
  ALLOWED_IMAGE_MIME_TYPES,
  ALLOWED_VIDEO_MIME_TYPES,
  ALLOWED_SUBTITLE_EXTENSIONS,
  ALLOWED_GIF_MIME_TYPES,
  ALLOWED_DOC_MIME_TYPES,
  ALLOWED_FILE_ACCEPT_TYPES_BY_MEDIA_TYPE: {
    photo: ALLOWED_IMAGE_MIME_TYPES,
    video: ALLOWED_VIDEO_MIME_TYPES,
    gif: ALLOWED_GIF_MIME_TYPES,
    document: ALLOWED_DOC_MIME_TYPES,
    subtitle: ALLOWED_SUBTITLE_EXTENSIONS,
  },
  ALL_FILE_ACCEPT_TYPES: [
    ...ALLOWED_IMAGE_MIME_TYPES,
    ...ALLOWED_GIF_MIME_TYPES,
    ...ALLOWED_VIDEO_MIME_TYPES,
    ...ALLOWED_DOC_MIME_TYPES,
    ...ALLOWED_SUBTITLE_EXTENSIONS,
  ],
} as const;
