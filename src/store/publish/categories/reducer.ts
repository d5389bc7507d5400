/*
 * Keeps the categories of the current space. A read replaces the whole list, while successful
 * writes add, replace or remove a single category. Answers are stored without a look at their
 * space, so the slice depends on the epics ending their requests with the space, at which point
 * the list is emptied here as well.
 */
import type { PublishCategory } from '@/shared/records/publishCategory';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { categoriesActions } from './actions';

export type CategoriesState = EntityState<PublishCategory>;

const { createItem, deleteItem, fetchItems, updateItem } = categoriesActions;

export const createCategoriesReducer = (
  initialState: CategoriesState,
  adapter: EntityAdapter<PublishCategory>,
) =>
  createEntityReducer(initialState, adapter, categoriesActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(createItem.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(updateItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(deleteItem.success, (state, { payload: id }) => adapter.removeOne(id, state))
    .handleAction(spaceEndActions, () => initialState);
