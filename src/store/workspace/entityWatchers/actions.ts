import type { ApiError } from '@/api/http/ApiError';
import type { EntityWatcher } from '@/shared/records/watcher';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemsNames = createApiActionNames('@entityWatchers/fetchItems');
const updateItemNames = createApiActionNames('@entityWatchers/updateItem');

export const entityWatchersActions = {
  ...entityActionsBuilder('@entityWatchers')<EntityWatcher>(),

  fetchItems: createActionFactory(fetchItemsNames.init)<string>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<EntityWatcher, StoreAction>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),

  /** `watchers`: the complete list that is to stand. */
  updateItem: createActionFactory(updateItemNames.init)<EntityWatcher>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<EntityWatcher, StoreAction>(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction>(),

  syncInit: createActionFactory('@entityWatchers/syncInit')(),
  syncCancel: createActionFactory('@entityWatchers/syncCancel')(),
};
