import type { Asset } from '@/shared/records/asset';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** What of the page changes; fields that are absent stay as they are. */
export type AssetManagerPageMeta = {
  spaceId: string;
  filters?: object[];
  status?: string;
  folder?: { view: 'folders' | 'assets'; id?: string | null };
  sort?: { sortField: string; sortDir: string };
};

const pageChange = (verb: string) => createActionFactory(`@assetManagerPage/${verb}`)<AssetManagerPageMeta>();

export const assetManagerPageActions = {
  ...entityActionsBuilder('@assetManagerPage')<Asset>(),
  ...requestActions('@assetManagerPage/fetchItems')<{ spaceId: string }, Asset[]>(),

  /** Called with the space's id itself. */
  ...requestActions('@assetManagerPage/fetchNewItems')<string, Asset[]>(),

  reloadItems: pageChange('reloadItems'),
  updateFilters: pageChange('updateFilters'),
  updateSort: pageChange('updateSort'),
  updateMeta: pageChange('updateMeta'),

  syncInit: createActionFactory('@assetManagerPage/syncInit')(),
  syncCancel: createActionFactory('@assetManagerPage/syncCancel')(),
};
