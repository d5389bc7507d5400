import type { Task } from '@/shared/records/task';
import { spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { tasksActions } from './actions';

export type TasksState = EntityState<Task>;

const { createItem, deleteItem, fetchItem, fetchItems, patchItem } = tasksActions;

export const createTasksReducer = (initialState: TasksState, adapter: EntityAdapter<Task>) =>
  createEntityReducer(initialState, adapter, tasksActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload.items, state))
    .handleAction(fetchItem.success, (state, { payload }) => adapter.upsertOne(payload.item, state))
    .handleAction(createItem.success, (state, { payload }) => adapter.addOne(payload.item, state))
    .handleAction(patchItem.success, (state, { payload: { item } }) =>
      adapter.updateOne({ id: item.id, changes: item }, state),
    )
    .handleAction(deleteItem.success, (state, { payload }) => adapter.removeOne(payload.id, state))
    .handleAction(spaceEndActions, () => ({ ...initialState }));
