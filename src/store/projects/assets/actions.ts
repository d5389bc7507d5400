import type { Asset } from '@/shared/records/asset';
import { createActionFactory, entityActionsBuilder } from '@/store/core/actions';

/** Their types begin with "@asset", in the singular. */
export const assetsActions = {
  ...entityActionsBuilder('@asset')<Asset>(),
  syncInit: createActionFactory('@asset/syncInit')(),
  syncCancel: createActionFactory('@asset/syncCancel')(),
};
