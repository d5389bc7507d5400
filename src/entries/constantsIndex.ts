export { AdaptiveListConstants } from '@/shared/constants/AdaptiveListConstants';
export { AiConstants } from '@/shared/constants/AiConstants';
export { ChangelogConstants } from '@/shared/constants/ChangelogConstants';
export { ColorConstants } from '@/shared/constants/ColorConstants';
export { CommonConstants } from '@/shared/constants/CommonConstants';
export { CompetitorConstants } from '@/shared/constants/CompetitorConstants';
export { CrmIntegrationConstants } from '@/shared/constants/CrmIntegrationConstants';
export { CustomFieldConstants } from '@/shared/constants/CustomFieldConstants';
export { DateOptionConstants } from '@/shared/constants/DateOptionConstants';
export { EntityConstants } from '@/shared/constants/EntityConstants';
export { FieldTypeValue, FilterConstants } from '@/shared/constants/FilterConstants';
export { FEATURE_ONBOARDING_BANNER_TYPES } from '@/shared/constants/featureOnboardingBannerTypes';
export { MediaConstants } from '@/shared/constants/MediaConstants';
export { MemberConstants } from '@/shared/constants/MemberConstants';
export { NavFolderConstants } from '@/shared/constants/NavFolderConstants';
export {
  NOTIFICATION_ITEM_BULK_OPERATIONS,
  NOTIFICATION_ITEM_STATES,
  NOTIFICATION_ITEM_UPDATE_REASONS,
  NotificationConstants,
} from '@/shared/constants/NotificationConstants';
export { EmojiSkinTone, PageIconConstants } from '@/shared/constants/PageIconConstants';
export { SpaceConstants } from '@/shared/constants/SpaceConstants';
export { TagConstants } from '@/shared/constants/TagConstants';
export { VisualizationConstants } from '@/shared/constants/VisualizationConstants';
