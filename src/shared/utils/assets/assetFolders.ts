import type { AssetFolder } from '@/shared/records/asset';

/** The way from the top down to the folder, which stands last. */
export const assetFolderAncestors = (folders: readonly AssetFolder[], folderId?: string | null) => {
  const byId = new Map(folders.map((folder) => [folder.id, folder]));
  const path: AssetFolder[] = [];
  let folder = folderId ? byId.get(folderId) : undefined;
  while (folder && !path.includes(folder)) {
    path.unshift(folder);
    folder = folder.parent ? byId.get(folder.parent) : undefined;
  }
  return path;
};
