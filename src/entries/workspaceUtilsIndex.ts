export * from '@/unmounted/shared/utils/addUsersForm';
export * from '@/unmounted/shared/utils/brandVoice';
export {
  filterMacros,
  toSearchMacroItems,
  toSearchMacroItems as toSearchableMacroItems,
} from '@/unmounted/shared/utils/engageSearch';
export * from '@/unmounted/shared/utils/newUserGroup';
export * from '@/unmounted/shared/utils/tagLists';
export * from '@/unmounted/shared/utils/weeklyIntervals';
