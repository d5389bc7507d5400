export const FEATURE_ONBOARDING_BANNER_TYPES = [
  'webapp-reports-custom-report-dialog-hero',
  'webapp-settings-competitor-channels-hero',
  'webapp-settings-custom-variables-hero',
  'webapp-settings-macros-hero',
  'webapp-settings-tags-hero',
  'webapp-settings-users-hero',
  'webapp-settings-approval-workflows-hero',
] as const;
