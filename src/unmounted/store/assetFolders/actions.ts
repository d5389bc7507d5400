import type { AssetFolder } from '@/shared/records/asset';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type NewFolder = { spaceId: string; data: object };
type FolderChange = { assetFolderId: string; data: object };
type FolderRemoval = { spaceId: string; assetFolderId: string };
/** The order of the folders under `parent`; null is the top level. */
type FolderOrder = { spaceId: string; parent: string | null; folderIds: string[] };
type FolderPlace = Pick<AssetFolder, 'id' | 'weight' | 'parent'>;

/** Their types begin with "@assetFolder", in the singular. */
export const assetFoldersActions = {
  ...entityActionsBuilder('@assetFolder')<AssetFolder>(),
  ...requestActions('@assetFolder/fetchItems')<string, AssetFolder[]>(),
  reloadItems: createActionFactory('@assetFolder/reloadItems')<string>(),
  ...requestActions('@assetFolder/createItem')<NewFolder, AssetFolder>(),
  ...requestActions('@assetFolder/updateItem')<FolderChange, AssetFolder>(),
  ...requestActions('@assetFolder/deleteItem')<FolderRemoval, string>(),
  ...requestActions('@assetFolder/reorderItems')<FolderOrder, FolderPlace[]>(),
};
