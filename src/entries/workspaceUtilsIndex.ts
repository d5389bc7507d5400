export * from '@/shared/utils/addUsersForm';
export * from '@/shared/utils/brandVoice';
export {
  filterMacros,
  toSearchMacroItems,
  toSearchMacroItems as toSearchableMacroItems,
} from '@/shared/utils/engageSearch';
export * from '@/shared/utils/newUserGroup';
export * from '@/shared/utils/tagLists';
export * from '@/shared/utils/weeklyIntervals';
