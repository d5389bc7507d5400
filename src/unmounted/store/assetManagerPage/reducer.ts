import type { Asset } from '@/shared/records/asset';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { sessionEndActions, spaceEndActions } from '@/store/core/contextActions';
import { createReducer } from '@/store/core/reducers';
import {
  type AssetManagerFolderScope,
  type AssetManagerPageMeta,
  type AssetManagerSort,
  assetManagerPageActions,
} from './actions';

/** What the page lists, in order. The assets themselves lie in their own slice. */
export type AssetManagerPageState = {
  assetIds: EntityId[];
  loading: boolean;
  /** The last page was there. */
  loaded: boolean;
  filters?: object[];
  /** "ARCHIVED", or what is in use. */
  status?: string;
  folder?: AssetManagerFolderScope;
  sort?: AssetManagerSort;
};

const {
  addOne,
  fetchItems,
  fetchNewItems,
  reloadItems,
  removeAll,
  removeOne,
  stateLoaded,
  stateLoading,
  updateFilters,
  updateMeta,
  updateSort,
} = assetManagerPageActions;

/** Each of them empties the page, which is then read anew. */
export const PAGE_CHANGES = [reloadItems, updateFilters, updateSort, updateMeta] as const;

const idsOf = (assets: readonly Asset[]) => assets.map(({ id }) => id);

const putFirst = (state: AssetManagerPageState, ids: readonly EntityId[]): AssetManagerPageState => {
  const assetIds = [...new Set([...ids, ...state.assetIds])];
  const isSame =
    assetIds.length === state.assetIds.length && assetIds.every((id, at) => id === state.assetIds[at]);
  return isSame ? state : { ...state, assetIds };
};

export const createAssetManagerPageReducer = (initialState: AssetManagerPageState) =>
  createReducer(initialState)
    .handleAction(PAGE_CHANGES, (state, { payload }: StoreAction<AssetManagerPageMeta>) => {
      const { filters, status, folder, sort } = { ...state, ...payload };
      return { ...state, filters, status, folder, sort, assetIds: [], loading: false, loaded: false };
    })
    .handleAction(fetchItems.success, (state, { payload }) => ({
      ...state,
      assetIds: [...new Set([...state.assetIds, ...idsOf(payload)])],
    }))
    .handleAction(fetchNewItems.success, (state, { payload }) => putFirst(state, idsOf(payload)))
    .handleAction(addOne, (state, { payload: { entity } }) => putFirst(state, [entity.id]))
    .handleAction(removeOne, (state, { payload }) =>
      state.assetIds.includes(payload.id)
        ? { ...state, assetIds: state.assetIds.filter((id) => id !== payload.id) }
        : state,
    )
    .handleAction(stateLoading, (state, { payload: loading }) => ({ ...state, loading }))
    .handleAction(stateLoaded, (state, { payload: loaded }) => ({ ...state, loaded }))
    .handleAction(spaceEndActions, ({ sort }) => ({ ...initialState, sort }))
    .handleAction([removeAll, sessionEndActions.clearLocalStorage], () => ({ ...initialState }));
