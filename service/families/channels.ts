import { z } from 'zod';
import { found, on } from '../contract';
import type { Channel, User, World } from '../world/world';
import { openOrganization } from './organizations';

const detailed = z.strictObject({ format: z.literal('detailed') });

const shown = (world: World, channel: Channel) => ({
  ...channel,
  channelGroups: world.channelGroups
    .filter(({ channels }) => channels.includes(channel.id))
    .map(({ id }) => id),
});

const openChannel = (world: World, me: User, channelId: string) => {
  const channel = found(
    world.channels.find(({ id }) => id === channelId),
    'channel',
  );
  openOrganization(world, me, channel.organizationId);
  return channel;
};

const changes = z.looseObject({
  id: z.string(),
  name: z.string().optional(),
  channelGroups: z.array(z.string()).optional(),
});

export const channels = [
  on('GET /v1/organizations/:organizationId/channels', { query: detailed }, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    const all = world.channels.filter(({ organizationId }) => organizationId === id);
    return { data: all.map((channel) => shown(world, channel)), meta: { count: all.length } };
  }),
  on('GET /v1/channels/:channelId', { query: detailed }, ({ world, me, params }) =>
    shown(world, openChannel(world, me, params.channelId)),
  ),
  on(
    'PUT /v1/channels/:channelId',
    { query: detailed, body: changes },
    ({ world, me, params, body: { channelGroups, ...fields } }) => {
      const channel = Object.assign(openChannel(world, me, params.channelId), fields);
      for (const group of channelGroups ? world.channelGroups : []) {
        group.channels = group.channels.filter((id) => id !== channel.id);
        if (channelGroups?.includes(group.id)) group.channels.push(channel.id);
      }
      return shown(world, channel);
    },
  ),
  on('DELETE /v1/channels/:channelId', {}, ({ world, me, params }) => {
    const channel = openChannel(world, me, params.channelId);
    world.channels = world.channels.filter((other) => other !== channel);
    return {};
  }),
];
