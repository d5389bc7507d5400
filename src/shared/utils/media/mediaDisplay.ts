import type { Attachment } from '@/shared/records/attachment';
import type { MediaEntity } from '@/shared/records/media';

type Medias = readonly Pick<MediaEntity, 'isVideo' | 'isGif'>[] | null | undefined;

const isStoredMediaDrawable = ({ mediaType, previewUrl, thumbnailUrl, url }: MediaEntity): boolean => {
  if (mediaType === 'photo' || mediaType === 'gif') return Boolean(previewUrl ?? thumbnailUrl ?? url);
  return mediaType === 'video' ? Boolean(url) : mediaType === 'document';
};

const isAttachmentDrawable = ({ mediaType, type, url, media }: Attachment): boolean => {
  const image = media?.previewUrl ?? media?.imageSrc;
  if (type === 'link') return Boolean(image);
  if (mediaType === 'photo' || mediaType === 'gif') return Boolean(image || (url ?? media?.source));
  return mediaType === 'video' && Boolean(media?.source ?? url);
};

type RenderableMedia = { kind: 'stored'; value: MediaEntity } | { kind: 'attachment'; value: Attachment };

/** What stands for a post in a list: its first medium that can be drawn, else its first such attachment. */
export const getFirstRenderableContentMedia = (content: {
  medias?: MediaEntity[] | null;
  attachments?: Attachment[] | null;
}): RenderableMedia | null => {
  const media = content.medias?.find(isStoredMediaDrawable);
  if (media) return { kind: 'stored', value: media };
  const attachment = content.attachments
    ?.flatMap((item) => [item, ...(item.subAttachments ?? [])])
    .find(isAttachmentDrawable);
  return attachment ? { kind: 'attachment', value: attachment } : null;
};

export const getMediasConditionals = (medias: Medias) => ({
  hasMedia: Boolean(medias?.length),
  hasMediaVideo: Boolean(medias?.some(({ isVideo }) => isVideo)),
  hasMediaGIF: Boolean(medias?.some(({ isGif }) => isGif)),
});

export const getMediaDurationMs = (media: Pick<MediaEntity, 'metadata'> | null | undefined): number =>
  Math.round((media?.metadata?.durationInSec ?? 0) * 1000);

export const isFirstMediaVideo = (medias: Medias): boolean => Boolean(medias?.[0]?.isVideo);

/** A reel can also be shown in the feed: that takes a single film. */
export const canShareToFeed = (medias: Medias): boolean => medias?.length === 1 && isFirstMediaVideo(medias);

type CoverFields = Pick<MediaEntity, 'url' | 'thumbnailUrl' | 'thumbnailOffset'>;

/** The address of a film that starts at its cover frame. */
const fromCoverFrame = (url: string | null | undefined, offset: number | null | undefined) =>
  `${url}#t=${(offset ?? 0) / 1000}`;

export const extractMediaDisplayProps = <Media extends Partial<MediaEntity>>(
  media: Media,
  network?: string | null,
) => {
  const { altText, mediaType } = media;
  const thumbnailMedia = typeof media.thumbnailMedia === 'string' ? null : media.thumbnailMedia;
  const isVideo = mediaType === 'video';
  const thumbnailUrl = (thumbnailMedia ? thumbnailMedia.url : media.thumbnailUrl) || undefined;
  const thumbnailOffset = media.thumbnailOffset ?? 0;
  const startsAtCover =
    isVideo && Boolean(thumbnailMedia?.thumbnailOffset) && network === 'instagram' && !thumbnailUrl;
  return {
    ...media,
    isVideo,
    thumbnailUrl,
    thumbnailOffset,
    url: startsAtCover ? fromCoverFrame(media.url, thumbnailOffset) : media.url,
    altText: altText || undefined,
  };
};

/** Where a film is shown from, in seconds: its cover frame, where the network has no cover picture for it. */
export const getMediaVideoCurrentTime = (
  network: string | null | undefined,
  { thumbnailOffset, thumbnailUrl }: CoverFields,
): number =>
  (network === 'instagram' || network === 'tiktok') && !thumbnailUrl ? (thumbnailOffset ?? 0) / 1000 : 0;

export const getMediaVideoSource = (network: string | null | undefined, media: CoverFields) =>
  network === 'instagram' ? fromCoverFrame(media.url, media.thumbnailOffset) : media.url;

/** "summer.final.jpg" is shown as "summer.final". */
export const mediaRemoveFileExtension = (fileName: string | null | undefined): string =>
  fileName?.replace(/\.[^/.]+$/, '') ?? '';
