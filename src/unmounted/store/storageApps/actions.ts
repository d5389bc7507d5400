import type { CommonConstants } from '@/shared/constants/CommonConstants';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

export type StorageApp = (typeof CommonConstants.STORAGE_APPS)[number];

export interface StorageAppAccount {
  id: StorageApp;
  /** As the server tells it; nothing when the member has connected no account. */
  data: unknown;
}

export const storageAppsActions = {
  ...entityActionsBuilder('@storageApps')<StorageAppAccount>(),
  ...requestActions('@storageApps/fetchItems')<void, StorageAppAccount[]>(),
  ...requestActions('@storageApps/fetchItem')<StorageApp, StorageAppAccount>(),
  ...requestActions('@storageApps/removeItem')<StorageApp, StorageApp>(),
};

export default storageAppsActions;
