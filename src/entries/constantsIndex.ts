export { ActionConstants } from '@/shared/constants/ActionConstants';
export { AdaptiveListConstants } from '@/shared/constants/AdaptiveListConstants';
export { AiConstants } from '@/shared/constants/AiConstants';
export { AssetConstants } from '@/shared/constants/AssetConstants';
export { BlueskyConstants } from '@/shared/constants/BlueskyConstants';
export { ChangelogConstants } from '@/shared/constants/ChangelogConstants';
export { ColorConstants } from '@/shared/constants/ColorConstants';
export { CommonConstants } from '@/shared/constants/CommonConstants';
export { CompetitorConstants } from '@/shared/constants/CompetitorConstants';
export { CrmIntegrationConstants } from '@/shared/constants/CrmIntegrationConstants';
export { CustomFieldConstants } from '@/shared/constants/CustomFieldConstants';
export { CustomVariableConstants } from '@/shared/constants/CustomVariableConstants';
export { DateOptionConstants } from '@/shared/constants/DateOptionConstants';
export { CollisionType, EngageConstants } from '@/shared/constants/EngageConstants';
export { EntityConstants } from '@/shared/constants/EntityConstants';
export { FacebookConstants } from '@/shared/constants/FacebookConstants';
export { FieldTypeValue, FilterConstants } from '@/shared/constants/FilterConstants';
export { FEATURE_ONBOARDING_BANNER_TYPES } from '@/shared/constants/featureOnboardingBannerTypes';
export { GmbConstants } from '@/shared/constants/GmbConstants';
export { InstagramConstants } from '@/shared/constants/InstagramConstants';
export { LinkedInConstants } from '@/shared/constants/LinkedInConstants';
export {
  LINK_IN_BIO_GA4_MEASUREMENT_ID_PATTERN,
  LINK_IN_BIO_SUPPORTED_NETWORKS,
} from '@/shared/constants/linkInBio';
export { MediaConstants } from '@/shared/constants/MediaConstants';
export { MemberConstants } from '@/shared/constants/MemberConstants';
export { MetaConstants } from '@/shared/constants/MetaConstants';
export { NavFolderConstants } from '@/shared/constants/NavFolderConstants';
export {
  NOTIFICATION_ITEM_BULK_OPERATIONS,
  NOTIFICATION_ITEM_STATES,
  NOTIFICATION_ITEM_UPDATE_REASONS,
  NotificationConstants,
} from '@/shared/constants/NotificationConstants';
export { EmojiSkinTone, PageIconConstants } from '@/shared/constants/PageIconConstants';
export { PinterestConstants } from '@/shared/constants/PinterestConstants';
export { PlannerConstants } from '@/shared/constants/PlannerConstants';
export { ProjectConstants } from '@/shared/constants/ProjectConstants';
export { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
export { PublishPostGroupConstants } from '@/shared/constants/PublishPostGroupConstants';
export { ReportConstants } from '@/shared/constants/ReportConstants';
export { RuleConstants } from '@/shared/constants/RuleConstants';
export { SpaceConstants } from '@/shared/constants/SpaceConstants';
export { TagConstants } from '@/shared/constants/TagConstants';
export { TikTokConstants } from '@/shared/constants/TikTokConstants';
export { TwitterConstants } from '@/shared/constants/TwitterConstants';
export { VisualizationConstants } from '@/shared/constants/VisualizationConstants';
export { YouTubeConstants } from '@/shared/constants/YouTubeConstants';
