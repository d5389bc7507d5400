export { ActionConstants } from '@/shared/constants/ActionConstants';
export { AiConstants } from '@/shared/constants/AiConstants';
export { AssetConstants } from '@/shared/constants/AssetConstants';
export { BlueskyConstants } from '@/shared/constants/BlueskyConstants';
export { ColorConstants } from '@/shared/constants/ColorConstants';
export { CommonConstants } from '@/shared/constants/CommonConstants';
export { CompetitorConstants } from '@/shared/constants/CompetitorConstants';
export { CrmIntegrationConstants } from '@/shared/constants/CrmIntegrationConstants';
export { CustomFieldConstants } from '@/shared/constants/CustomFieldConstants';
export { CollisionType, EngageConstants } from '@/shared/constants/EngageConstants';
export { EntityConstants } from '@/shared/constants/EntityConstants';
export { FacebookConstants } from '@/shared/constants/FacebookConstants';
export { FieldTypeValue, FilterConstants } from '@/shared/constants/FilterConstants';
export { GmbConstants } from '@/shared/constants/GmbConstants';
export { InstagramConstants } from '@/shared/constants/InstagramConstants';
export { LinkedInConstants } from '@/shared/constants/LinkedInConstants';
export { MediaConstants } from '@/shared/constants/MediaConstants';
export { NavFolderConstants } from '@/shared/constants/NavFolderConstants';
export { EmojiSkinTone, PageIconConstants } from '@/shared/constants/PageIconConstants';
export { PlannerConstants } from '@/shared/constants/PlannerConstants';
export { ProjectConstants } from '@/shared/constants/ProjectConstants';
export { PublishPostConstants } from '@/shared/constants/PublishPostConstants';
export { PublishPostGroupConstants } from '@/shared/constants/PublishPostGroupConstants';
export { TikTokConstants } from '@/shared/constants/TikTokConstants';
export { TwitterConstants } from '@/shared/constants/TwitterConstants';
export { YouTubeConstants } from '@/shared/constants/YouTubeConstants';
export { AdaptiveListConstants } from '@/unmounted/shared/constants/AdaptiveListConstants';
export { ChangelogConstants } from '@/unmounted/shared/constants/ChangelogConstants';
export { CustomVariableConstants } from '@/unmounted/shared/constants/CustomVariableConstants';
export { DateOptionConstants } from '@/unmounted/shared/constants/DateOptionConstants';
export { FEATURE_ONBOARDING_BANNER_TYPES } from '@/unmounted/shared/constants/featureOnboardingBannerTypes';
export {
  LINK_IN_BIO_GA4_MEASUREMENT_ID_PATTERN,
  LINK_IN_BIO_SUPPORTED_NETWORKS,
} from '@/unmounted/shared/constants/linkInBio';
export { MemberConstants } from '@/unmounted/shared/constants/MemberConstants';
export { MetaConstants } from '@/unmounted/shared/constants/MetaConstants';
export {
  NOTIFICATION_ITEM_BULK_OPERATIONS,
  NOTIFICATION_ITEM_STATES,
  NOTIFICATION_ITEM_UPDATE_REASONS,
  NotificationConstants,
} from '@/unmounted/shared/constants/NotificationConstants';
export { PinterestConstants } from '@/unmounted/shared/constants/PinterestConstants';
export { ReportConstants } from '@/unmounted/shared/constants/ReportConstants';
export { RuleConstants } from '@/unmounted/shared/constants/RuleConstants';
export { SpaceConstants } from '@/unmounted/shared/constants/SpaceConstants';
export { TagConstants } from '@/unmounted/shared/constants/TagConstants';
export { VisualizationConstants } from '@/unmounted/shared/constants/VisualizationConstants';
export { getMinMaxColors } from '@/unmounted/shared/utils/reports/visualizations';
