import { addUsersFormValidator } from './addUsersForm';

const invitee = { email: 'kim@example', firstName: 'Kim', lastName: 'Lee' };
it.each([
  ['a form that is not there yet', undefined, undefined],
  [
    'an empty one',
    { invitees: [], spaceMemberships: [], isOwner: false },
    { inviteesLength: true, invalidMembership: true },
  ],
  [
    'an address without a domain',
    { invitees: [invitee, { ...invitee, email: 'kim@' }], spaceMemberships: [], isOwner: true },
    { invalidInvitees: true },
  ],
  [
    'a whole one',
    { invitees: [invitee], spaceMemberships: [], userGroups: ['g'], isOwner: false },
    undefined,
  ],
])('checks an invitation: %s', (_why, form, errors) => expect(addUsersFormValidator(form)).toEqual(errors));
