/** The vocabulary of tags. */
export const TagConstants = {
  SCOPES: ['publish', 'engage', 'contact'],
  VISIBILITIES: ['all', 'global', 'space'],
  DEFAULT_VISIBILITY: 'space',
  NAME_MAX_LENGTH: 32,
  SORT_FIELDS: ['name', 'createdAt', 'createdBy'],
} as const;
