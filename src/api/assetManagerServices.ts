import type { Asset, AssetFolder } from '@/shared/records/asset';
import type { Watcher } from '@/shared/records/watcher';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { type Data, toItems } from './http/toData';

export interface AssetsQuery {
  filters?: unknown[];
  /** How many assets are there already. */
  skip: number;
  /** A shorter page is the last one. */
  limit: number;
  isArchived?: boolean;
  /** The open folder, or also how it is looked into. */
  folder?: string | { view: 'folders' | 'assets'; id?: string | null };
  sortBy?: string;
  sortDir?: string;
}

/** The media library of a space. */
export class AssetManagerApiService extends AbstractModelApiService {
  create(spaceId: string, asset: Partial<Asset>) {
    return this.api.post<Asset>('/v1/spaces/{spaceId}/assets', { spaceId }, asset);
  }

  update(assetId: string, asset: Partial<Asset>) {
    return this.api.put<Asset>('/v1/assets/{assetId}', { assetId }, asset);
  }

  delete(assetId: string) {
    return this.api.delete<unknown>('/v1/assets/{assetId}', { assetId });
  }

  getAssets(spaceId: string, query: AssetsQuery) {
    return this.api
      .post<Data<Asset[]>>('/v1/spaces/{spaceId}/assets_query', { spaceId }, query)
      .pipe(toItems());
  }

  getById(assetId: string) {
    return this.api.get<Asset>('/v1/assets/{assetId}', { assetId });
  }

  updateWatchers(assetId: string, watchers: Watcher[]) {
    return this.api.post<unknown>('/v1/assets/{assetId}/watchers', { assetId }, { watchers });
  }

  updateTags(assetId: string, tags: string[]) {
    return this.api.post<unknown>('/v1/assets/{assetId}/tags', { assetId }, { tags });
  }

  getFolders(spaceId: string) {
    return this.api
      .get<Data<AssetFolder[]>>('/v1/spaces/{spaceId}/asset_folders', { spaceId })
      .pipe(toItems());
  }

  getFoldersWithCounts(spaceId: string) {
    return this.api
      .get<Data<AssetFolder[]>>('/v1/spaces/{spaceId}/asset_folders', { spaceId }, { withCounts: 1 })
      .pipe(toItems());
  }

  createFolder(spaceId: string, folder: Partial<AssetFolder>) {
    return this.api.post<AssetFolder>('/v1/spaces/{spaceId}/asset_folders', { spaceId }, folder);
  }

  getFolderById(assetFolderId: string) {
    return this.api.get<AssetFolder>('/v1/asset_folders/{assetFolderId}', { assetFolderId });
  }

  updateFolder(assetFolderId: string, folder: Partial<AssetFolder>) {
    return this.api.put<AssetFolder>('/v1/asset_folders/{assetFolderId}', { assetFolderId }, folder);
  }

  deleteFolder(assetFolderId: string) {
    return this.api.delete<unknown>('/v1/asset_folders/{assetFolderId}', { assetFolderId });
  }

  /** Takes the ids of one folder's subfolders in their new order. */
  reorderFolders(spaceId: string, body: { parent: string | null; folderIds: string[] }) {
    const path = '/v1/spaces/{spaceId}/asset_folders_reorder';
    return this.api
      .put<Data<Pick<AssetFolder, 'id' | 'weight' | 'parent'>[]>>(path, { spaceId }, body)
      .pipe(toItems());
  }
}

export const ASSET_MANAGER_SERVICES = [AssetManagerApiService];
