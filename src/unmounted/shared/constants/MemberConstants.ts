export const MemberConstants = {
  STATUSES: ['active', 'pending', 'archived'],
  USER_TYPES: ['member', 'externalMember', 'userGroup'],
} as const;

type MemberStatus = (typeof MemberConstants.STATUSES)[number];

export const MEMBER_STATUS_COLORS = {
  active: 'success',
  pending: 'warn',
  archived: 'muted',
} as const satisfies Record<MemberStatus, string>;
