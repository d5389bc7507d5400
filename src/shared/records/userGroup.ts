import type { PageIcon } from './pageIcon';
import type { SpaceMembership } from './space';

/** A named group of users. Further fields are kept as the server sends them. */
export type UserGroup = {
  id: string;
  organizationId?: string;
  name: string;
  icon?: PageIcon;
  description?: string | null;
  users?: unknown[];
  assignmentMethod?: 'default' | 'roundRobin';
  spaceMemberships?: SpaceMembership[];
};
