import { z } from 'zod';
import { found, on, Refusal } from '../contract';
import { isOffered, membershipOf, type Space, spacesOf, type User, type World } from '../world/world';

/** The space, if the member may open it. */
export const openSpace = (world: World, me: User, spaceId: string) => {
  const space = found(
    world.spaces.find(({ id }) => id === spaceId),
    'space',
  );
  if (!membershipOf(world, me.id, spaceId)) throw new Refusal(403, 'You are not a member of this space.');
  return space;
};

const shown = (world: World, me: User, { settings: _settings, ...space }: Space) => ({
  ...space,
  isPinned: world.pins.some(({ userId, spaceId }) => userId === me.id && spaceId === space.id),
});

const speaks = ({ name }: Space) => (/\p{Script=Han}|\p{Script=Katakana}/u.test(name) ? 'ja' : 'en');

const setPin = (world: World, userId: string, spaceId: string, isPinned: boolean) => {
  world.pins = world.pins.filter((pin) => pin.userId !== userId || pin.spaceId !== spaceId);
  if (isPinned) world.pins.push({ userId, spaceId });
};

export const spaces = [
  on('GET /v1/spaces', {}, ({ world, me }) => ({
    // The app opens the first one: whoever tries it out should be able to read what they find there.
    data: spacesOf(world, me.id)
      .sort((a, b) => Number(speaks(b) === me.language) - Number(speaks(a) === me.language))
      .map((space) => shown(world, me, space)),
    meta: {},
  })),
  on('GET /v1/spaces/:spaceId', {}, ({ world, me, params }) =>
    shown(world, me, openSpace(world, me, params.spaceId)),
  ),
  on(
    'PUT /v1/spaces/:spaceId',
    { body: z.strictObject({ name: z.string().min(1), isPinned: z.boolean() }).partial() },
    ({ world, me, params, body }) => {
      const space = openSpace(world, me, params.spaceId);
      if (body.name !== undefined) space.name = body.name;
      if (body.isPinned !== undefined) setPin(world, me.id, space.id, body.isPinned);
      return shown(world, me, space);
    },
  ),
  on('GET /v1/spaces/:spaceId/my_membership', {}, ({ world, me, params }) => {
    openSpace(world, me, params.spaceId);
    return membershipOf(world, me.id, params.spaceId);
  }),
  on(
    'GET /v1/spaces/:spaceId/settings',
    {},
    ({ world, me, params }) => openSpace(world, me, params.spaceId).settings,
  ),
  on(
    'PUT /v1/spaces/:spaceId/settings',
    { body: z.record(z.string(), z.unknown()) },
    ({ world, me, params, body }) => Object.assign(openSpace(world, me, params.spaceId).settings, body),
  ),
  on('GET /v1/spaces/:spaceId/publish_social_profile_permissions', {}, ({ world, me, params }) => {
    const { id, organizationId } = openSpace(world, me, params.spaceId);
    const channels = world.channels.filter(
      (channel) => channel.organizationId === organizationId && isOffered(channel.spaceIds, id),
    );
    const member = world.members.find((one) => one.userId === me.id && one.organizationId === organizationId);
    const permissions = member?.isGuest ? ['POST_CREATE'] : ['POST_CREATE', 'POST_APPROVE'];
    return { data: Object.fromEntries(channels.map((channel) => [channel.id, permissions])) };
  }),
  on('GET /v1/spaces/:spaceId/url_shorteners', {}, ({ world, me, params }) => {
    openSpace(world, me, params.spaceId);
    return { data: ['hoshi.no', 'tea.example'].map((label) => ({ id: label, label })) };
  }),
  on('GET /v1/organizations/:organizationId/segment_group_traits', {}, ({ world, params }) => {
    const { name } = found(world.organizations.find(({ id }) => id === params.organizationId));
    return { traits: { name } };
  }),
];
