export * from '@/shared/utils/brandKeywords';
export * from '@/shared/utils/contacts';
export * from '@/shared/utils/conversations';
export * from '@/shared/utils/engageInboxAccess';
export {
  filterAiCompose,
  filterFolderItems,
  toSearchAiComposeItems,
  toSearchEngageFolderItems,
} from '@/shared/utils/engageSearch';
export * from '@/shared/utils/getMacrosText';
export * from '@/shared/utils/inboxQueries';
export * from '@/shared/utils/macros';
export * from '@/shared/utils/messageReactions';
export * from '@/shared/utils/messages';
export * from '@/shared/utils/replyMedia';
export * from '@/shared/utils/sectionListings';
export * from '@/shared/utils/sharedLinkMessages';
