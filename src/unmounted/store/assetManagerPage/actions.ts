import type { Asset } from '@/shared/records/asset';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** The open folder; null is the top level. In the "folders" view only what lies directly in it is shown. */
export type AssetManagerFolderScope = { view: 'folders' | 'assets'; id?: string | null };

export type AssetManagerSort = { sortField: string; sortDir: string };

/** What of the page changes; fields that are absent stay as they are. */
export type AssetManagerPageMeta = {
  spaceId: string;
  filters?: object[];
  status?: string;
  folder?: AssetManagerFolderScope;
  sort?: AssetManagerSort;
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
