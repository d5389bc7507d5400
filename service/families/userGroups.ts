import { z } from 'zod';
import { found, on } from '../contract';
import { publicUser, type UserGroup, type World } from '../world/world';
import { openOrganization } from './organizations';

const detailed = z.strictObject({ format: z.literal('detailed') });

const shown = (world: World, group: UserGroup) => ({
  ...group,
  users: world.members
    .filter(({ userGroups }) => userGroups.includes(group.id))
    .map(({ userId }) => publicUser(world.users.find(({ id }) => id === userId)!)),
});

export const userGroups = [
  on('GET /v1/organizations/:organizationId/user_groups', { query: detailed }, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    const groups = world.userGroups.filter(({ organizationId }) => organizationId === id);
    return { data: groups.map((group) => shown(world, group)), meta: {} };
  }),
  on('GET /v1/user_groups/:userGroupId', { query: detailed }, ({ world, me, params }) => {
    const group = found(
      world.userGroups.find(({ id }) => id === params.userGroupId),
      'user group',
    );
    openOrganization(world, me, group.organizationId);
    return shown(world, group);
  }),
];
