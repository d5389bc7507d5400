import type { Asset, AssetFolder, AssetListingPage } from '@/shared/records/asset';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { assetsActions } from './actions';

const idsOf = (records: readonly { id: string }[]) => records.map(({ id }) => id);

export const splitAssetListingResponse = ({ data, ...page }: AssetListingPage) => {
  const folders = page.folders ?? [];
  const path = page.path ?? [];
  const byId = new Map<string, AssetFolder>();
  for (const folder of [...folders, ...path]) if (!byId.has(folder.id)) byId.set(folder.id, folder);
  return {
    assets: data,
    folders: [...byId.values()],
    assetIds: idsOf(data),
    folderIds: idsOf(folders),
    pathIds: idsOf(path),
  };
};

export const toWatchers = ({ id, watchers }: Asset) => ({ id, watchers: watchers ?? [] });
export const toTaggings = ({ id, taggings }: Asset) => ({ id, taggings: taggings ?? [] });

/** Stores assets, and who follows them and what they are tagged with beside them. */
export const assetEntityActions = (assets: readonly Asset[]) => [
  assetsActions.upsertMany([...assets]),
  entityWatchersActions.upsertMany(assets.map(toWatchers)),
  entityTaggingsActions.upsertMany(assets.map(toTaggings)),
];
