import type { AssetFolder } from '@/shared/records/asset';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { assetFoldersActions } from './actions';

export type AssetFoldersState = EntityState<AssetFolder>;

const { createItem, deleteItem, fetchItems, reloadItems, reorderItems, updateItem } = assetFoldersActions;

export const createAssetFoldersReducer = (
  initialState: AssetFoldersState,
  adapter: EntityAdapter<AssetFolder>,
) =>
  createEntityReducer(initialState, adapter, assetFoldersActions)
    .handleAction(fetchItems.success, (state, { payload }) => ({
      ...adapter.setAll(payload, state),
      loaded: true,
    }))
    // What is held stays until the new list is there.
    .handleAction(reloadItems, (state) => ({ ...state, loaded: false }))
    .handleAction(createItem.success, (state, { payload }) =>
      adapter.addOne({ ...payload, assetCount: 0 }, state),
    )
    .handleAction(updateItem.success, (state, { payload: { id, ...changes } }) =>
      adapter.updateOne({ id, changes }, state),
    )
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(reorderItems.success, (state, { payload: places }) =>
      adapter.updateMany(
        places.map(({ id, weight, parent }) => ({ id, changes: { weight, parent } })),
        state,
      ),
    )
    .handleAction(spaceEndActions, () => ({ ...initialState }));
