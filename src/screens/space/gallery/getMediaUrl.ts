import type { Attachment } from '@/shared/records/attachment';
import { isAudio, isImage, isVideo } from '@/shared/utils/attachments';

/** The address of a medium at full size; a picture without one is shown by whatever its tile shows. */
export const getMediaUrl = (item: Attachment): string | undefined => {
  const { media, url } = item;
  if (isImage(item)) return media?.imageSrc || url || media?.previewUrl || media?.source;
  return isVideo(item) || isAudio(item) ? media?.source : undefined;
};
