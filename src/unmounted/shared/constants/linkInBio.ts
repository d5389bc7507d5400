import type { SocialNetwork } from '@/shared/constants/EntityConstants';

/** The networks whose posts can carry a link for the page that the profile's own link leads to. */
export const LINK_IN_BIO_SUPPORTED_NETWORKS: readonly SocialNetwork[] = ['instagram'];
export const LINK_IN_BIO_GA4_MEASUREMENT_ID_PATTERN = /^G-[A-Z0-9]+$/;
