import type { ApiError } from '@/api/http/ApiError';
import type { EntityTagging } from '@/shared/records/tag';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemNames = createApiActionNames('@entityTaggings/fetchItem');
const updateItemNames = createApiActionNames('@entityTaggings/updateItem');

export const entityTaggingsActions = {
  ...entityActionsBuilder('@entityTaggings')<EntityTagging>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<EntityTagging, StoreAction>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction>(),

  /** `tags`: the ids of every tag that the record is to carry. */
  updateItem: createActionFactory(updateItemNames.init)<{ id: string; tags: string[] }>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<EntityTagging, StoreAction>(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction>(),

  syncInit: createActionFactory('@entityTaggings/syncInit')(),
  syncCancel: createActionFactory('@entityTaggings/syncCancel')(),
};
