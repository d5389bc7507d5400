export {
  InstagramShareContextProvider,
  MediaDownloadContextProvider,
  TikTokShareContextProvider,
  useInstagramShare,
  useMediaDownload,
  useTikTokShare,
} from '@/core/bridges/externalShare';
export { getNotificationUrl, MessagingContextProvider, useMessaging } from '@/core/bridges/messaging';
export { AsyncStorage } from '@/core/storage/asyncStorage';
export { useAsyncStorage } from '@/core/storage/useAsyncStorage';
export { triggerLightHaptic } from '@/platform/haptics';
export { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
export { migrateStoredEntityRef, migrateStoredEntityRefs } from '@/shared/utils/migrateStoredEntityRefs';
export { extractReactFormControlFieldProps } from '@/ui/shared/form/extractReactFormControlFieldProps';
export { useFormControl } from '@/ui/shared/form/useFormControl';
export * from './mediaPickerIndex';
export * from './providersIndex';
export * from './sharedHooksIndex';
