import type { SpaceMembership } from './space';
import type { User } from './user';

/** A user's membership of an organization. Further fields are kept as the server sends them. */
export type Member = {
  user: User;
  organizationId: string;
  isActive?: boolean;
  isGuest?: boolean;
  /** An owner belongs to every space. */
  isOwner?: boolean;
  spaceMemberships?: SpaceMembership[];
  /** Ids of the user groups the member belongs to. */
  userGroups?: string[];
};
