import { z } from 'zod';
import { on, Refusal } from '../contract';
import { membershipOf } from '../world/world';

const SPACE_CHANNEL = /^presence-s_(.+?)(?:_(?:engage|publish|asset|story))?$/;

export const realtimeAuth = [
  on(
    'POST /pusher/auth',
    { body: z.strictObject({ channel_name: z.string(), socket_id: z.string() }) },
    ({ world, me, body, realtime }) => {
      const spaceId = SPACE_CHANNEL.exec(body.channel_name)?.[1];
      const isOwn = body.channel_name === `private-user_${me.id}`;
      if (!isOwn && !(spaceId && membershipOf(world, me.id, spaceId))) {
        throw new Refusal(403, `${me.name} may not listen to ${body.channel_name}.`);
      }
      return realtime.authorize(body.socket_id, body.channel_name, me);
    },
  ),
];
