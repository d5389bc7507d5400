/** Posts that are promoted as advertisements. */
export const MetaConstants = {
  CAMPAIGN_OBJECTIVE_KEYS: ['OUTCOME_AWARENESS', 'OUTCOME_ENGAGEMENT', 'OUTCOME_TRAFFIC'],
  CAMPAIGN_SPECIAL_AD_CATEGORIES: ['HOUSING', 'CREDIT', 'EMPLOYMENT', 'NONE'],
  BOOSTING_SUPPORTED_NETWORKS: ['facebook', 'instagram'],
} as const;
