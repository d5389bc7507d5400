import { z } from 'zod';
import { found, on, Refusal } from '../contract';
import { memberOf, type Organization, type User, type World } from '../world/world';

/** The organization, if the member belongs to it. */
export const openOrganization = (world: World, me: User, organizationId: string) => {
  const organization = found(
    world.organizations.find(({ id }) => id === organizationId),
    'organization',
  );
  if (!memberOf(world, me.id, organizationId)?.isActive) {
    throw new Refusal(403, 'You are not a member of this organization.');
  }
  return organization;
};

const shown = ({ id, name, ownerId }: Organization, me: User) => ({ id, name, isOwner: ownerId === me.id });

const settings = z
  .strictObject({
    compliances: z.strictObject({ hipaa: z.boolean() }),
    restrictMobileAccess: z.boolean(),
    publishCategoryEnabled: z.boolean(),
    publishReviewersEnabled: z.boolean(),
    perMessageConversationGroupingEnabled: z.boolean(),
  })
  .partial();

export const organizations = [
  on('GET /v1/organizations', {}, ({ world, me }) => ({
    data: world.organizations
      .filter(({ id }) => memberOf(world, me.id, id)?.isActive)
      .map((organization) => shown(organization, me)),
    meta: {},
  })),
  on('GET /v1/organizations/:organizationId', {}, ({ world, me, params }) =>
    shown(openOrganization(world, me, params.organizationId), me),
  ),
  on(
    'PUT /v1/organizations/:organizationId',
    { body: z.strictObject({ name: z.string().min(1) }).partial() },
    ({ world, me, params, body }) =>
      shown(Object.assign(openOrganization(world, me, params.organizationId), body), me),
  ),
  on(
    'GET /v1/organizations/:organizationId/settings',
    {},
    ({ world, me, params }) => openOrganization(world, me, params.organizationId).settings,
  ),
  on('PUT /v1/organizations/:organizationId/settings', { body: settings }, ({ world, me, params, body }) =>
    Object.assign(openOrganization(world, me, params.organizationId).settings, body),
  ),
];
