export * from '@/shared/utils/addUsersForm';
export * from '@/shared/utils/brandVoice';
export * from '@/shared/utils/newUserGroup';
export * from '@/shared/utils/tagLists';
export * from '@/shared/utils/weeklyIntervals';
