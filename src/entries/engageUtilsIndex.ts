export * from '@/shared/utils/contacts';
export * from '@/shared/utils/conversations';
export * from '@/shared/utils/engageInboxAccess';
export * from '@/shared/utils/getMacrosText';
export * from '@/shared/utils/inboxQueries';
export * from '@/shared/utils/macros';
export * from '@/shared/utils/messageReactions';
export * from '@/shared/utils/messages';
export * from '@/shared/utils/replyMedia';
export * from '@/shared/utils/sectionListings';
export * from '@/unmounted/shared/utils/brandKeywords';
export * from '@/unmounted/shared/utils/contacts';
export {
  filterAiCompose,
  filterFolderItems,
  toSearchAiComposeItems,
  toSearchEngageFolderItems,
} from '@/unmounted/shared/utils/engageSearch';
export * from '@/unmounted/shared/utils/macros';
export * from '@/unmounted/shared/utils/messages';
export * from '@/unmounted/shared/utils/sharedLinkMessages';
