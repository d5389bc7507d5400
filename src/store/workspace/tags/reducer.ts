import type { Tag } from '@/shared/records/tag';
import type { EntityAdapter, EntityState } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { organizationsActions } from '../organizations/actions';
import { spacesActions } from '../spaces/actions';
import { tagsActions } from './actions';

export type TagsState = EntityState<Tag>;

const { createItemSuccess, createManySuccess, fetchItemsSuccess, updateItemSuccess } = tagsActions;

export const createTagsReducer = (initialState: TagsState, adapter: EntityAdapter<Tag>) =>
  createEntityReducer(initialState, adapter, tagsActions)
    .handleAction(fetchItemsSuccess, (state, { payload }) => adapter.setAll(payload, state))
    .handleAction(createItemSuccess, (state, { payload }) => adapter.addOne(payload, state))
    .handleAction(createManySuccess, (state, { payload }) => adapter.upsertMany(payload, state))
    .handleAction(updateItemSuccess, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction([organizationsActions.setCurrentItemId, spacesActions.removeAll], () => ({
      ...initialState,
    }));
