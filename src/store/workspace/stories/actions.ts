import type { ApiError } from '@/api/http/ApiError';
import type { StoredStory } from '@/shared/records/story';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemsNames = createApiActionNames('@stories/fetchItems');

export const storiesActions = {
  ...entityActionsBuilder('@stories')<StoredStory>(),
  fetchItems: createActionFactory(fetchItemsNames.init)<unknown>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<{ items: StoredStory[] }, StoreAction>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),
};
