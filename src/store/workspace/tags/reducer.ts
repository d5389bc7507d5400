import type { Tag } from '@/shared/records/tag';
import { organizationEntityActions, workspaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { tagsActions } from './actions';

export type TagsState = EntityState<Tag>;

const { createItem, createMany, fetchItems, updateItem } = tagsActions;

export const createTagsReducer = (initialState: TagsState, adapter: EntityAdapter<Tag>) =>
  createEntityReducer(initialState, adapter, tagsActions)
    .handleAction(fetchItems.success, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(createItem.success, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(createMany.success, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(updateItem.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction([organizationEntityActions.setCurrentItemId, ...workspaceEndActions], () => ({
      ...initialState,
    }));
