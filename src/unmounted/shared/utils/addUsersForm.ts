import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { SpaceMembership } from '@/shared/records/space';

type Invitee = { email: string; firstName: string; lastName: string };

type InvitedMembership = {
  spaceMemberships: SpaceMembership[];
  /** Ids of user groups. */
  userGroups?: string[];
  isOwner: boolean;
};

export type AddUsersFormValue = InvitedMembership & { invitees: Invitee[] };

export const EXTRAS_INITIAL_VALUE: InvitedMembership & { isActive: boolean } = {
  spaceMemberships: [],
  userGroups: [],
  isOwner: false,
  isActive: true,
};

export const inviteeItemValid = ({ email, firstName, lastName }: Invitee) =>
  Boolean(firstName && lastName && email) && CommonConstants.EMAIL_REGEX.test(email);

/** Whoever is invited must get in somewhere. */
export const userSpaceMembershipValid = ({ spaceMemberships, userGroups = [], isOwner }: InvitedMembership) =>
  spaceMemberships.length > 0 || userGroups.length > 0 || isOwner;

export const addUsersFormValidator = (value?: AddUsersFormValue | null) => {
  if (!value) return undefined;
  const errors = {
    ...(value.invitees.length === 0 && { inviteesLength: true }),
    ...(!value.invitees.every(inviteeItemValid) && { invalidInvitees: true }),
    ...(!userSpaceMembershipValid(value) && { invalidMembership: true }),
  };
  return Object.keys(errors).length > 0 ? errors : undefined;
};
