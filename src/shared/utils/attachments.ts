import type { Attachment } from '@/shared/records/attachment';

const isOneOf = (list: string[], value: string | undefined) => value !== undefined && list.includes(value);

export const isImage = ({ mediaType, type }: Attachment) =>
  isOneOf(['photo', 'gif'], mediaType) || type === 'photo';

export const isVideo = ({ mediaType, type }: Attachment) => mediaType === 'video' || type === 'video';

export const isAudio = ({ mediaType, type }: Attachment) => mediaType === 'audio' || type === 'audio';

export const getAttachmentImageAssetUrl = ({ media, url }: Attachment) =>
  media?.previewUrl || media?.imageSrc || url;

const isMedia = ({ mediaType, type }: Attachment) =>
  isOneOf(['photo', 'video', 'audio', 'storyMention', 'carousel'], type) ||
  isOneOf(['video', 'photo', 'gif'], mediaType);

/** The pictures, films and recordings; of a carousel, those inside it. */
export const getMediaAttachments = (attachments: Attachment[] | null | undefined): Attachment[] => {
  const medias = (attachments ?? []).filter(isMedia);
  return medias[0]?.subAttachments ?? medias;
};

const firstOf =
  (...types: string[]) =>
  (attachments: Attachment[] | null | undefined) =>
    attachments?.find(({ type }) => isOneOf(types, type));

export const getLinkAttachment = firstOf('link');
export const getLocationAttachment = firstOf('location');
export const getFileAttachment = firstOf('file', 'document');

/** Without a cover picture, these networks show the film from its chosen frame. */
const startsAtCoverFrame = (network: string, { media }: Attachment) =>
  (network === 'instagram' || network === 'tiktok') && !media?.imageSrc;

/** Where the film starts, in seconds. */
export const getVideoCurrentTime = (network: string, attachment: Attachment): number =>
  startsAtCoverFrame(network, attachment) ? (attachment.media?.thumbnailOffset ?? 0) / 1000 : 0;

export const getVideoSource = (network: string, attachment: Attachment): string | undefined => {
  const source = attachment.media?.source;
  return source && startsAtCoverFrame(network, attachment)
    ? `${source}#t=${getVideoCurrentTime(network, attachment)}`
    : source;
};
