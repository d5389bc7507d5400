export * from '@/shared/utils/media/mediaEditOptions';
export * from '@/shared/utils/socialNetworks';
export * from '@/shared/utils/textLimits';
