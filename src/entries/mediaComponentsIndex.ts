export { Media } from '@/ui/shared/media/Media';
export { MediaGridItem } from '@/ui/shared/media/MediaGridItem';
export { MediaPickerBottomSheet } from '@/ui/shared/mediaPicker/MediaPickerBottomSheet';
export { MediaUploadQueueBlock } from '@/ui/shared/mediaUpload/MediaUploadQueueBlock';
export {
  MediaUploadQueueContext,
  MediaUploadQueueProvider,
  useMediaUploadQueue,
} from '@/ui/shared/mediaUpload/MediaUploadQueueContext';
export { MediaUploadQueueEvents } from '@/ui/shared/mediaUpload/MediaUploadQueueEvents';
export { useMediaUploadQueueContainer } from '@/ui/shared/mediaUpload/useMediaUploadQueueContainer';
