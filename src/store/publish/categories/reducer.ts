import type { PublishCategory } from '@/shared/records/publishCategory';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { categoriesActions } from './actions';

export type CategoriesState = EntityState<PublishCategory>;

const { createItemSuccess, deleteItemSuccess, fetchItemsSuccess, updateItemSuccess } = categoriesActions;

export const createCategoriesReducer = (
  initialState: CategoriesState,
  adapter: EntityAdapter<PublishCategory>,
) =>
  createEntityReducer(initialState, adapter, categoriesActions)
    .handleAction(fetchItemsSuccess, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(createItemSuccess, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(updateItemSuccess, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(deleteItemSuccess, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => initialState);
