/**
 * Names the networks supported for competitors, spelled as in `SOCIAL_NETWORKS`.
 */
export const CompetitorConstants = {
  SUPPORTED_COMPETITOR_NETWORKS: ['facebook', 'instagram', 'twitter'],
} as const;
