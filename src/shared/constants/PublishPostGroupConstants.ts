/** The vocabulary of a submission that becomes one post for each channel. */
export const PublishPostGroupConstants = {
  APPROVAL_TYPES: ['NONE', 'WORKFLOW'],
  /** As the service names what it objects to. */
  VIOLATION_TYPES: { OVERDUE_POSTS_WITHOUT_TIME: 'urn:uuid:3f0c6a52-8d1e-4b7a-9c25-6e4d1f8a0b73' },
} as const;
