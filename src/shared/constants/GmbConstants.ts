const CTA_NO_LINK_OPTIONS = [null, 'CALL'] as const;
const CTA_LINK_OPTIONS = ['BOOK', 'ORDER', 'SHOP', 'LEARN_MORE', 'SIGN_UP'] as const;

/** Google Business Profile. */
export const GmbConstants = {
  /** The buttons of a post without a link; null means none. */
  CTA_NO_LINK_OPTIONS,
  CTA_LINK_OPTIONS,
  CTA_OPTIONS: [...CTA_NO_LINK_OPTIONS, ...CTA_LINK_OPTIONS],
  GMB_TOPIC_TYPES: ['STANDARD', 'OFFER', 'EVENT'],
} as const;
