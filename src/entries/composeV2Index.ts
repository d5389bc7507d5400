export {
  COMPOSE_V2_WICK_AI_BLOCKERS,
  getComposeV2WickAiTarget,
  writeComposeV2WickAiText,
} from '@/unmounted/compose/aiWriter';
export {
  applyComposeV2AttachedPostSwitch,
  applyComposeV2AttachedPostTransition,
} from '@/unmounted/compose/attachedPosts';
export {
  activeComposeV2Content,
  getComposeV2ContentMedia,
  getComposeV2EffectiveContent,
  isComposeV2ContentEquivalent,
  writeComposeV2ActiveContent,
  writeComposeV2GlobalContent,
  writeComposeV2ProviderContent,
} from '@/unmounted/compose/contents';
export {
  COMPOSE_V2_CREATE_MODE_DEFAULT,
  COMPOSE_V2_CREATE_MODES,
  COMPOSE_V2_SUBMISSION_TARGETS,
  canChooseComposeV2CreateMode,
  getComposeV2Reviewers,
  withComposeV2CreateMode,
} from '@/unmounted/compose/createModes';
export {
  fromIndividualPost,
  getComposeV2IndividualPostBlocker,
  getComposeV2IndividualPostContext,
  toIndividualPostInbound,
} from '@/unmounted/compose/individualPosts';
export {
  importLegacyComposeRecoveryDraft,
  importLegacyStoriesRecoveryDraft,
  importLegacyTwitterThreadsRecoveryDraft,
} from '@/unmounted/compose/legacyDrafts';
export {
  getComposeV2MobileReminder,
  getComposeV2SharedMobileReminder,
  toComposeV2MobileReminder,
  writeComposeV2MobileReminder,
} from '@/unmounted/compose/mobileReminders';
export {
  fromPostGroup,
  fromPostGroupContent,
  toPostGroupContentInbound,
  toPostGroupInbound,
} from '@/unmounted/compose/postGroups';
export { toComposeV2PlainTextName } from '@/unmounted/compose/postName';
export { applyComposeV2PreviewLinkSettings } from '@/unmounted/compose/previews';
export {
  COMPOSE_V2_RECOVERY_DRAFT_VERSION,
  decodeComposeV2RecoveryDraft,
  encodeComposeV2RecoveryDraft,
  isComposeV2RecoveryDraftEmpty,
  parseComposeV2RecoveryDraft,
} from '@/unmounted/compose/recoveryDrafts';
export {
  getComposeV2DefaultScheduler,
  getComposeV2NextDayScheduler,
  getComposeV2ScheduleCategory,
  isComposeV2CategorySchedule,
  projectComposeV2Schedulers,
  writeComposeV2Schedulers,
} from '@/unmounted/compose/schedulers';
export {
  fromAsset,
  fromAttachedPost,
  fromBoardEntry,
  fromCalendarEvent,
  fromComposeV2DuplicatePost,
  fromComposeV2SourceInitializer,
  fromDuplicatePost,
  fromDuplicateStoryPost,
  fromDuplicateThreadPost,
  fromFeedItem,
  fromInboxMessage,
  fromTimeEntry,
  toComposeV2AttachedPostSource,
  withComposeV2DuplicatedLinkOverrides,
} from '@/unmounted/compose/sources';
export {
  fromStoryPost,
  fromStoryPostItems,
  getComposeV2StoryPostBlocker,
  isComposeV2StoryNetwork,
  toStoryPostsInbound,
  toStoryPostUpdate,
} from '@/unmounted/compose/stories';
export { getComposeV2SubmissionBlocker, prepareComposeV2Submission } from '@/unmounted/compose/submission';
export {
  fromThreadPost,
  fromThreadPostItems,
  getComposeV2ThreadPostBlocker,
  getThreadPostMedias,
  toThreadPostsInbound,
  toThreadPostUpdate,
} from '@/unmounted/compose/threads';
export {
  applyComposeV2UploadDelivery,
  applyComposeV2UploadStart,
  canComposeV2GlobalTakeUploads,
  canComposeV2ProfileTakeUploads,
  toComposeV2UploadScopeParams,
} from '@/unmounted/compose/uploads';
export {
  COMPOSE_V2_FORMATS,
  createEmptyComposeV2Content,
  createEmptyComposeV2FormValue,
  createEmptyComposeV2StoriesValue,
  createEmptyComposeV2StoryValue,
  createEmptyComposeV2ThreadValue,
  getComposeV2StorySequence,
  withComposeV2Format,
} from '@/unmounted/compose/value';
