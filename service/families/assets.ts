import { z } from 'zod';
import { found, on, type Visit } from '../contract';
import { visibility } from '../publish/bodies';
import { mediasOf } from '../publish/shown';
import type { Asset } from '../world/publishRecords';
import { newId } from '../world/world';
import { entityOf } from './entities';
import { openSpace } from './spaces';

const shown = ({ world }: Pick<Visit, 'world'>, { mediaId, createdBy, ...asset }: Asset) => {
  const { taggings, watchers } = entityOf(world, asset.id);
  const author = world.users.find(({ id }) => id === createdBy);
  return {
    ...asset,
    ...(mediaId && { media: mediasOf(world, [mediaId])[0] }),
    createdBy: author && { id: author.id, name: author.name, icon: author.icon },
    taggings,
    watchers,
  };
};

const open = ({ world, me, params }: Pick<Visit, 'world' | 'me' | 'params'>) => {
  const asset = found(world.assets.get(params.assetId), 'asset');
  openSpace(world, me, asset.spaceId);
  return asset;
};

const query = z.strictObject({
  filters: z.array(z.looseObject({ fieldName: z.string() })),
  skip: z.number().int().nonnegative(),
  limit: z.number().int().positive().max(100),
  isArchived: z.boolean().optional(),
  folder: z.string().optional(),
  sortBy: z.enum(['title', 'createdAt', 'fileSize', 'usageCount', 'createdBy']).optional(),
  sortDir: z.enum(['ASC', 'DESC']).optional(),
});

const fields = z
  .strictObject({
    title: z.string().max(64),
    text: z.string(),
    type: z.string(),
    media: z.string(),
    folderId: z.string().nullable(),
    visibility,
    isArchived: z.boolean(),
    tags: z.array(z.string()),
  })
  .partial();

export const assets = [
  on('POST /v1/spaces/:spaceId/assets_query', { body: query }, (visit) => {
    const { id } = openSpace(visit.world, visit.me, visit.params.spaceId);
    const { skip, limit, isArchived = false, folder, sortBy = 'createdAt', sortDir = 'DESC' } = visit.body;
    const sign = sortDir === 'ASC' ? 1 : -1;
    const all = visit.world.assets
      .where(
        (asset) =>
          asset.spaceId === id && asset.isArchived === isArchived && (!folder || asset.folderId === folder),
      )
      .sort((a, b) => (a[sortBy] < b[sortBy] ? -sign : a[sortBy] > b[sortBy] ? sign : 0));
    return {
      data: all.slice(skip, skip + limit).map((asset) => shown(visit, asset)),
      meta: { count: all.length },
    };
  }),
  on('GET /v1/assets/:assetId', {}, (visit) => shown(visit, open(visit))),
  on('PUT /v1/assets/:assetId', { body: fields }, (visit) => {
    const { media, ...changes } = visit.body;
    const asset = Object.assign(open(visit), changes, media && { mediaId: media });
    visit.realtime.tell('asset', asset);
    return shown(visit, asset);
  }),
  on('POST /v1/spaces/:spaceId/assets', { body: fields }, (visit) => {
    const { id: spaceId } = openSpace(visit.world, visit.me, visit.params.spaceId);
    const { media, ...given } = visit.body;
    const [record] = mediasOf(visit.world, media ? [media] : []);
    const asset = visit.world.assets.add({
      title: record?.name ?? '',
      text: '',
      folderId: null,
      visibility: { visibleToAll: true },
      isArchived: false,
      tags: [],
      type: record?.mediaType ?? 'status',
      ...given,
      id: newId('asset'),
      spaceId,
      mediaId: media ?? null,
      createdAt: visit.clock.iso(),
      createdBy: visit.me.id,
      fileSize: 0,
      usageCount: 0,
    });
    visit.realtime.tell('assetNew', asset);
    return shown(visit, asset);
  }),
  on('DELETE /v1/assets/:assetId', {}, (visit) => {
    visit.world.assets.remove(open(visit).id);
    return {};
  }),
  on(
    'GET /v1/spaces/:spaceId/asset_folders',
    { query: z.strictObject({ withCounts: z.literal('1') }).partial() },
    ({ world, me, params, query: { withCounts } }) => {
      const { id } = openSpace(world, me, params.spaceId);
      const countOf = (folder: string) => world.assets.where(({ folderId }) => folderId === folder).length;
      return {
        data: world.assetFolders
          .where(({ spaceId }) => spaceId === id)
          .map((folder) => (withCounts ? { ...folder, assetCount: countOf(folder.id) } : folder)),
        meta: {},
      };
    },
  ),
];
