import type { Asset } from '@/shared/records/asset';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  requestActions,
} from '@/store/core/actions';

type NewAsset = { spaceId: string; data: Partial<Asset>; cancellationId?: string };

/** The types of these actions begin with "@asset", in the singular. */
export const assetsActions = {
  ...entityActionsBuilder('@asset')<Asset>(),

  /** Called with the asset's id. */
  ...requestActions('@asset/fetchItem')<string, Asset>(),
  ...requestActions('@asset/updateItem')<{ assetId: string; asset: Partial<Asset> }, Asset>(),
  ...requestActions('@asset/createItem')<NewAsset, Asset>(),
  /** Called with the `cancellationId` of the creation. */
  createItemCancel: createActionFactory(createApiActionNames('@asset/createItem').cancel)<string>(),
  ...requestActions('@asset/deleteItem')<string, string>(),

  /** Tells that an asset changed which is not held here. */
  unloadedItemUpdated: createActionFactory('@asset/unloadedItemUpdated')<string>(),

  syncInit: createActionFactory('@asset/syncInit')(),
  syncCancel: createActionFactory('@asset/syncCancel')(),
};
