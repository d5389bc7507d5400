export { canAddTwitterLocation, getTweetId } from '@/shared/compose/networks/twitter';
export * from '@/shared/utils/media/mediaEditOptions';
export * from '@/shared/utils/socialNetworks';
export * from '@/shared/utils/textLimits';
