import type { Attachment } from '@/shared/records/attachment';
import { getMediaAttachments } from '@/shared/utils/attachments';

export const ATTACHMENT_DISPLAY_TYPES = [
  'carousel',
  'carousel-list',
  'grid',
  'list',
  'story',
  'card',
] as const;
export const ATTACHMENT_DISPLAY_SOCIAL_NETWORK_DEFAULT = 'facebook';

export const getAttachmentPoster = (attachment: Attachment | null | undefined) => attachment?.media?.imageSrc;

export const getFistMediaAttachment = (attachments: Attachment[] | null | undefined) =>
  getMediaAttachments(attachments)[0];
