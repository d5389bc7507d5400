import { z } from 'zod';
import { on } from '../contract';
import { type Session, spacesOf, type World } from '../world/world';

const settings = z
  .strictObject({
    theme: z.enum(['auto', 'light', 'dark']),
    language: z.enum(['en', 'ja']),
    dateFormat: z.string(),
    timeFormat: z.number(),
    numberFormat: z.string(),
    startOfWeekDay: z.enum(['SUNDAY', 'MONDAY']),
    timezone: z.string(),
  })
  .partial();

const status = z
  .strictObject({ statusEmoji: z.string(), statusText: z.string(), statusExpireAt: z.string().nullable() })
  .partial();

const ownRecord = (world: World, session: Session) => world.users.find(({ id }) => id === session.userId)!;

export const user = [
  on('GET /v1/me', {}, ({ me }) => me),
  on('GET /v1/segment_user_traits', {}, ({ me }) => ({ traits: { name: me.name, language: me.language } })),
  on('POST /fcm_register', { body: z.strictObject({ token: z.string().min(1) }) }, ({ world, me, body }) => {
    world.pushTokens.push({ userId: me.id, token: body.token });
    return {};
  }),
  on('POST /me/settings', { body: settings }, ({ world, session, body }) => {
    Object.assign(ownRecord(world, session), body);
    return body;
  }),
  on('POST /me/profile_status', { body: status }, ({ world, session, me, body, realtime }) => {
    Object.assign(ownRecord(world, session), body);
    for (const space of spacesOf(world, me.id)) {
      realtime.tell('memberStatus', { id: me.id, spaceId: space.id, orgId: space.organizationId });
    }
    return body;
  }),
];
