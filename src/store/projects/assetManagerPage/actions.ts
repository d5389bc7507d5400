import type { ApiError } from '@/api/http/ApiError';
import type { Asset } from '@/shared/records/asset';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/** What of the page changes; fields that are absent stay as they are. */
export type AssetManagerPageMeta = {
  spaceId: string;
  filters?: object[];
  status?: string;
  folder?: { view: 'folders' | 'assets'; id?: string | null };
  sort?: { sortField: string; sortDir: string };
};

const fetchItemsNames = createApiActionNames('@assetManagerPage/fetchItems');
const fetchNewItemsNames = createApiActionNames('@assetManagerPage/fetchNewItems');

const pageChange = (verb: string) => createActionFactory(`@assetManagerPage/${verb}`)<AssetManagerPageMeta>();

export const assetManagerPageActions = {
  ...entityActionsBuilder('@assetManagerPage')<Asset>(),

  fetchItems: createActionFactory(fetchItemsNames.init)<{ spaceId: string }>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<
    Asset[],
    StoreAction<{ spaceId: string }>
  >(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction<{ spaceId: string }>>(),

  /** Called with the space's id itself. */
  fetchNewItems: createActionFactory(fetchNewItemsNames.init)<string>(),
  fetchNewItemsSuccess: createActionFactory(fetchNewItemsNames.success)<Asset[], StoreAction<string>>(),
  fetchNewItemsFail: createActionFactory(fetchNewItemsNames.fail)<ApiError, StoreAction<string>>(),

  reloadItems: pageChange('reloadItems'),
  updateFilters: pageChange('updateFilters'),
  updateSort: pageChange('updateSort'),
  updateMeta: pageChange('updateMeta'),

  syncInit: createActionFactory('@assetManagerPage/syncInit')(),
  syncCancel: createActionFactory('@assetManagerPage/syncCancel')(),
};
