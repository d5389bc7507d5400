import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import type { Macro } from '../world/inboxRecords';
import { type Icon, newId, spacesOf } from '../world/world';
import { macroAction } from './conversations';
import { openOrganization } from './organizations';
import { openSpace } from './spaces';

const shown = ({ world }: Pick<Visit, 'world'>, { createdBy, ...macro }: Macro) => {
  const { id, name, icon } = world.users.find((user) => user.id === createdBy)!;
  return { ...macro, createdBy: { id, name, icon } };
};

const fields = z.strictObject({
  name: z.string().min(1),
  icon: z.custom<Icon>(),
  body: z.string(),
  actions: z.array(macroAction).nullable(),
  visibility: z.strictObject({ visibleToAll: z.boolean(), userOrGroupIds: z.array(z.string()) }),
  customNavFolderId: z.string().nullable(),
  availableOn: z.array(z.string()).nullable(),
});

const open = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const macro = found(world.macros.get(params.macroId), 'macro');
  openSpace(world, me, macro.spaceId);
  return macro;
};

export const macros = [
  on('GET /v1/spaces/:spaceId/macros', {}, (visit) => {
    const { id } = openSpace(visit.world, visit.me, visit.params.spaceId);
    const here = visit.world.macros.where(({ spaceId }) => spaceId === id);
    return { data: here.map((macro) => shown(visit, macro)), meta: {} };
  }),
  on(
    'GET /v1/organizations/:organizationId/macros',
    { query: z.strictObject({ spaceIds: z.union([z.string(), z.array(z.string())]) }).partial() },
    (visit) => {
      const { id } = openOrganization(visit.world, visit.me, visit.params.organizationId);
      const wanted = visit.query.spaceIds && [visit.query.spaceIds].flat();
      const own = spacesOf(visit.world, visit.me.id).map((space) => space.id);
      const here = visit.world.macros.where(
        ({ organizationId, spaceId }) =>
          organizationId === id && own.includes(spaceId) && (!wanted || wanted.includes(spaceId)),
      );
      return { data: here.map((macro) => shown(visit, macro)), meta: {} };
    },
  ),
  on('GET /v1/macros/:macroId', {}, (visit) => shown(visit, open(visit))),
  on('POST /v1/spaces/:spaceId/macros', { body: fields }, (visit) => {
    const space = openSpace(visit.world, visit.me, visit.params.spaceId);
    const macro = visit.world.macros.add({
      ...visit.body,
      id: newId('macro'),
      spaceId: space.id,
      organizationId: space.organizationId,
      availableOnChannelIds: visit.body.availableOn ?? [],
      createdBy: visit.me.id,
    });
    return shown(visit, macro);
  }),
  on('PUT /v1/macros/:macroId', { body: fields.partial() }, (visit) => {
    const macro = Object.assign(open(visit), visit.body);
    macro.availableOnChannelIds = macro.availableOn ?? [];
    return shown(visit, macro);
  }),
  on('DELETE /v1/macros/:macroId', {}, (visit) => {
    visit.world.macros.remove(open(visit).id);
    return {};
  }),
];
