/*
 * Defines the actions for publishing categories: the general entity actions, two triggers without
 * a payload, and the requests to read, create, change and delete. A list is read by space, and a
 * deletion's success carries a string id like its start, which the reducer removes.
 */
import type { PublishCategory } from '@/shared/records/publishCategory';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const categoriesActions = {
  ...entityActionsBuilder('@categories')<PublishCategory>(),

  fetchActiveSpaceItems: createActionFactory('@categories/fetchActiveSpaceItems')(),
  loadingCategories: createActionFactory('@categories/loadingCategories')(),

  /** Called with the space's id. */
  ...requestActions('@categories/fetchItems')<string, PublishCategory[]>(),
  ...requestActions('@categories/createItem')<
    { spaceId: string; item: Partial<PublishCategory> },
    PublishCategory
  >(),
  ...requestActions('@categories/updateItem')<
    { id: string; item: Partial<PublishCategory> },
    PublishCategory
  >(),
  /** Called with the category's id. */
  ...requestActions('@categories/deleteItem')<string, string>(),
};

export default categoriesActions;
