import type { SocialNetwork } from '@/shared/constants/EntityConstants';

/** What is read of a medium to tell how it can be edited. */
export type EditableMedia = {
  isGif?: boolean;
  isPhoto?: boolean;
  isVideo?: boolean;
  thumbnailUrl?: string | null;
  thumbnailOffset?: number | null;
};

export const MEDIA_EDIT_OPTIONS = [
  'editPhoto',
  'editCaption',
  'editAltText',
  'uploadThumbnail',
  'editThumbnail',
  'removeThumbnail',
  'chooseCover',
  'delete',
] as const;

export type MediaEditOption = (typeof MEDIA_EDIT_OPTIONS)[number];

/** Glyphs of the icon font. */
export const MEDIA_EDIT_OPTIONS_ICON_MAP: Readonly<Record<MediaEditOption, string>> = {
  editPhoto: 'media',
  editCaption: 'alt-text',
  editAltText: 'alt-text',
  uploadThumbnail: 'media',
  editThumbnail: 'media',
  removeThumbnail: 'media',
  chooseCover: 'edit-post',
  delete: 'delete',
};

const THUMBNAIL_NETWORKS: readonly SocialNetwork[] = [
  'facebook',
  'pinterest',
  'youtube',
  'linkedin',
  'instagram',
];

export const getMediaEditFlags = (media: EditableMedia, network?: SocialNetwork | null) => {
  const isGif = Boolean(media.isGif);
  const isPhoto = Boolean(media.isPhoto);
  const isVideo = Boolean(media.isVideo);
  const hasThumbnail = Boolean(media.thumbnailUrl);
  return {
    isGif,
    isPhoto,
    isVideo,
    editPhoto: isPhoto,
    updateDescription: isPhoto && network === 'facebook',
    updateAltText: isPhoto,
    setVideoOffset: isVideo && (network === 'instagram' || network === 'tiktok') && !hasThumbnail,
    editVideoThumbnail: isVideo && hasThumbnail,
    showVideoThumbnailUploadActions: isVideo && (!network || THUMBNAIL_NETWORKS.includes(network)),
  };
};

/** The editing actions of a medium, in the order in which they are offered. */
export const getMediaEditOptions = (
  media: EditableMedia,
  network?: SocialNetwork | null,
): MediaEditOption[] => {
  const flags = getMediaEditFlags(media, network);
  const options: MediaEditOption[] = [];
  if (flags.isPhoto) options.push('editPhoto');
  if (flags.updateDescription) options.push('editCaption');
  if (flags.updateAltText) options.push('editAltText');
  if (flags.showVideoThumbnailUploadActions) {
    options.push('uploadThumbnail');
    if (flags.editVideoThumbnail) options.push('editThumbnail', 'removeThumbnail');
  }
  if (flags.setVideoOffset) options.push('chooseCover');
  options.push('delete');
  return options;
};
