import type { ApiError } from '@/api/http/ApiError';
import type { Tag } from '@/shared/records/tag';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemsNames = createApiActionNames('@tags/fetchItems');
const createItemNames = createApiActionNames('@tags/createItem');
const createManyNames = createApiActionNames('@tags/createMany');
const updateItemNames = createApiActionNames('@tags/updateItem');

export const tagsActions = {
  ...entityActionsBuilder('@tags')<Tag>(),

  fetchActiveOrgItems: createActionFactory('@tags/fetchActiveOrgItems')(),

  fetchItems: createActionFactory(fetchItemsNames.init)<string>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<Tag[], StoreAction>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),

  createItem: createActionFactory(createItemNames.init)<{ organizationId: string; item: Partial<Tag> }>(),
  createItemSuccess: createActionFactory(createItemNames.success)<Tag, StoreAction>(),
  createItemFail: createActionFactory(createItemNames.fail)<ApiError, StoreAction>(),

  createMany: createActionFactory(createManyNames.init)<{ organizationId: string; items: Partial<Tag>[] }>(),
  createManySuccess: createActionFactory(createManyNames.success)<Tag[], StoreAction>(),
  createManyFail: createActionFactory(createManyNames.fail)<ApiError, StoreAction>(),

  updateItem: createActionFactory(updateItemNames.init)<{ id: string; item: Partial<Tag> }>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<Tag, StoreAction>(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction>(),
};
