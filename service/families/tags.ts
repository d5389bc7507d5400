import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { newId, type Tag } from '../world/world';
import { openOrganization } from './organizations';

const fields = z.strictObject({
  name: z.string().min(1).max(32),
  icon: z.custom<Tag['icon']>().optional(),
  parentId: z.string().optional(),
  scope: z.array(z.enum(['publish', 'engage', 'contact'])).optional(),
  spaceIds: z.array(z.string()).nullable().optional(),
  isActive: z.boolean().optional(),
});

const create = (
  { world, clock, me }: Pick<Visit, 'world' | 'clock' | 'me'>,
  organizationId: string,
  tag: z.infer<typeof fields>,
): Tag => {
  const parent =
    tag.parentId &&
    found(
      world.tags.find(({ id }) => id === tag.parentId),
      'parent tag',
    );
  const created: Tag = {
    scope: ['publish', 'engage', 'contact'],
    isActive: true,
    spaceIds: null,
    ...tag,
    id: newId('tag'),
    organizationId,
    path: parent ? `${parent.path} / ${tag.name}` : tag.name,
    createdAt: clock.iso(),
    createdBy: { id: me.id },
  };
  world.tags.push(created);
  return created;
};

export const tags = [
  on('GET /v1/organizations/:organizationId/tags', {}, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    return { data: world.tags.filter(({ organizationId }) => organizationId === id), meta: {} };
  }),
  on('POST /v1/organizations/:organizationId/tags', { body: fields }, (visit) =>
    create(visit, openOrganization(visit.world, visit.me, visit.params.organizationId).id, visit.body),
  ),
  on(
    'POST /v1/organizations/:organizationId/tag_bulk_import',
    { body: z.strictObject({ tags: z.array(fields) }) },
    (visit) => {
      const { id } = openOrganization(visit.world, visit.me, visit.params.organizationId);
      return { data: visit.body.tags.map((tag) => create(visit, id, tag)) };
    },
  ),
  on('PUT /v1/tags/:tagId', { body: fields.partial() }, ({ world, me, params, body }) => {
    const tag = found(
      world.tags.find(({ id }) => id === params.tagId),
      'tag',
    );
    openOrganization(world, me, tag.organizationId);
    return Object.assign(tag, body);
  }),
];
