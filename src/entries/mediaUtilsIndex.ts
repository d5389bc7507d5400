export { MediaPickerConstants } from '@/shared/constants/MediaPickerConstants';
export { MediaHelper } from '@/shared/utils/media/MediaHelper';
export { MediaUploadQueueItem } from '@/shared/utils/media/MediaUploadQueueItem';
export * from '@/shared/utils/media/mediaDisplay';
export { MEDIA_EDIT_OPTIONS, MEDIA_EDIT_OPTIONS_ICON_MAP } from '@/shared/utils/media/mediaEditOptions';
export * from '@/unmounted/shared/utils/media/mediaDisplay';
