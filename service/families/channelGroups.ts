import { z } from 'zod';
import { found, on } from '../contract';
import { openOrganization } from './organizations';

const detailed = z.strictObject({ format: z.literal('detailed') });

export const channelGroups = [
  on('GET /v1/organizations/:organizationId/channel_groups', { query: detailed }, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    return { data: world.channelGroups.filter(({ organizationId }) => organizationId === id), meta: {} };
  }),
  on('GET /v1/channel_groups/:groupId', { query: detailed }, ({ world, me, params }) => {
    const group = found(
      world.channelGroups.find(({ id }) => id === params.groupId),
      'channel group',
    );
    openOrganization(world, me, group.organizationId);
    return group;
  }),
];
