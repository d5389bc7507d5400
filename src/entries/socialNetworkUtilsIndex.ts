export * from '@/shared/utils/mediaEditOptions';
export * from '@/shared/utils/socialNetworks';
export * from '@/shared/utils/textLimits';
