import { z } from 'zod';
import { found, on, Refusal } from '../contract';
import { type Member, newId, publicUser, type World } from '../world/world';
import { openOrganization } from './organizations';
import { openSpace } from './spaces';

const shown = (world: World, { userId, ...member }: Member) => ({
  ...member,
  user: publicUser(world.users.find(({ id }) => id === userId)!),
  isOwner: world.organizations.find(({ id }) => id === member.organizationId)?.ownerId === userId,
});

const page = z.strictObject({
  format: z.literal('detailed'),
  includeGuests: z.enum(['true', 'false']),
  limit: z.coerce.number().int().positive().max(100),
  offset: z.coerce.number().int().nonnegative(),
});

const detailed = z.strictObject({ format: z.literal('detailed') });

export const members = [
  on('GET /v1/organizations/:organizationId/members', { query: page }, ({ world, me, params, query }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    const all = world.members.filter(
      ({ organizationId, isGuest }) => organizationId === id && (query.includeGuests === 'true' || !isGuest),
    );
    const data = all.slice(query.offset, query.offset + query.limit).map((member) => shown(world, member));
    return { data, meta: { count: all.length } };
  }),
  on(
    'GET /v1/organizations/:organizationId/members/:userId',
    { query: detailed },
    ({ world, me, params }) => {
      const { id } = openOrganization(world, me, params.organizationId);
      const member = world.members.find(
        ({ organizationId, userId }) => organizationId === id && userId === params.userId,
      );
      return shown(world, found(member, 'member'));
    },
  ),
  on(
    'POST /v1/organizations/:organizationId/guest_member_add',
    { body: z.strictObject({ spaceId: z.string(), email: z.email() }) },
    ({ world, me, params, body }) => {
      const { id } = openOrganization(world, me, params.organizationId);
      if (openSpace(world, me, body.spaceId).organizationId !== id) {
        throw new Refusal(400, 'This space belongs to another organization.');
      }
      if (world.users.some(({ email }) => email === body.email)) {
        throw new Refusal(400, 'Somebody with this address is already here.');
      }
      const userId = newId('user');
      const name = body.email.split('@')[0];
      const icon = { type: 'avatar' as const, avatar: { url: null, initials: name[0].toUpperCase() } };
      world.users.push({ ...world.users[0], id: userId, name, email: body.email, icon, code: undefined });
      const guest: Member = {
        userId,
        organizationId: id,
        isActive: true,
        isGuest: true,
        spaceMemberships: [{ spaceId: body.spaceId, isAdmin: false }],
        userGroups: [],
      };
      world.members.push(guest);
      return shown(world, guest);
    },
  ),
];
