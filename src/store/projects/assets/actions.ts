import type { Asset } from '@/shared/records/asset';
import { createActionFactory, createActionName, entityActionsBuilder } from '@/store/core/actions';

/** Their types begin with "@asset", in the singular. */
export const assetsActions = {
  ...entityActionsBuilder('@asset')<Asset>(),
  syncInit: createActionFactory(createActionName('@asset/syncInit'))(),
  syncCancel: createActionFactory(createActionName('@asset/syncCancel'))(),
};
