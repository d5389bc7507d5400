import type { ApiError } from '@/api/http/ApiError';
import type { AssetFolder } from '@/shared/records/asset';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

type NewFolder = { spaceId: string; data: object };
type FolderChange = { assetFolderId: string; data: object };
type FolderRemoval = { spaceId: string; assetFolderId: string };
/** The order of the folders under `parent`; null is the top level. */
type FolderOrder = { spaceId: string; parent: string | null; folderIds: string[] };
type FolderPlace = Required<Pick<AssetFolder, 'id' | 'weight' | 'parent'>>;

const fetchItemsNames = createApiActionNames('@assetFolder/fetchItems');
const createItemNames = createApiActionNames('@assetFolder/createItem');
const updateItemNames = createApiActionNames('@assetFolder/updateItem');
const deleteItemNames = createApiActionNames('@assetFolder/deleteItem');
const reorderItemsNames = createApiActionNames('@assetFolder/reorderItems');

/** Their types begin with "@assetFolder", in the singular. */
export const assetFoldersActions = {
  ...entityActionsBuilder('@assetFolder')<AssetFolder>(),

  fetchItems: createActionFactory(fetchItemsNames.init)<string>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<AssetFolder[], StoreAction<string>>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction<string>>(),
  reloadItems: createActionFactory('@assetFolder/reloadItems')<string>(),

  createItem: createActionFactory(createItemNames.init)<NewFolder>(),
  createItemSuccess: createActionFactory(createItemNames.success)<AssetFolder, StoreAction<NewFolder>>(),
  createItemFail: createActionFactory(createItemNames.fail)<ApiError, StoreAction<NewFolder>>(),

  updateItem: createActionFactory(updateItemNames.init)<FolderChange>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<AssetFolder, StoreAction<FolderChange>>(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction<FolderChange>>(),

  deleteItem: createActionFactory(deleteItemNames.init)<FolderRemoval>(),
  deleteItemSuccess: createActionFactory(deleteItemNames.success)<string, StoreAction<FolderRemoval>>(),
  deleteItemFail: createActionFactory(deleteItemNames.fail)<ApiError, StoreAction<FolderRemoval>>(),

  reorderItems: createActionFactory(reorderItemsNames.init)<FolderOrder>(),
  reorderItemsSuccess: createActionFactory(reorderItemsNames.success)<
    FolderPlace[],
    StoreAction<FolderOrder>
  >(),
  reorderItemsFail: createActionFactory(reorderItemsNames.fail)<ApiError, StoreAction<FolderOrder>>(),
};
