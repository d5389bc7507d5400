import type { Asset } from '@/shared/records/asset';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { assetsActions } from './actions';

export type AssetsState = EntityState<Asset>;

export const createAssetsReducer = (initialState: AssetsState, adapter: EntityAdapter<Asset>) =>
  createEntityReducer(initialState, adapter, assetsActions)
    .handleAction(assetsActions.fetchItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(assetsActions.updateItem.success, (state, { payload }) =>
      adapter.updateOne({ id: payload.id, changes: payload }, state),
    )
    .handleAction(assetsActions.createItem.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(assetsActions.deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => initialState);
