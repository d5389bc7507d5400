import type { DownloadItem } from '@/platform/mediaDownload/MediaDownload';
import { MIME_TYPES } from '@/shared/constants/mimeTypes';
import type { Attachment } from '@/shared/records/attachment';
import { isVideo } from '@/shared/utils/attachments';

// Only these are media: a storage that calls a video "application/octet-stream" still sent a video.
const MEDIA_TYPES = Object.entries(MIME_TYPES).filter(([, type]) => /^(image|video)\//.test(type));

export const toDownloadItem = (attachment: Attachment): DownloadItem => {
  const isMovie = isVideo(attachment);
  const { source, imageSrc } = attachment.media ?? {};
  return {
    url: isMovie ? source : imageSrc,
    extensionFor: (contentType = '') => {
      const named = contentType.toLowerCase();
      const known = MEDIA_TYPES.find(([, type]) => named.includes(type));
      return known?.[0] ?? (isMovie ? 'mp4' : 'jpg');
    },
  };
};
