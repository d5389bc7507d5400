import type { ApiError } from '@/api/http/ApiError';
import type { ProfileGroup } from '@/shared/records/profile';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemsNames = createApiActionNames('@profileGroups/fetchItems');
const fetchItemNames = createApiActionNames('@profileGroups/fetchItem');

type Refetch = { refetch?: boolean } | undefined;

export const profileGroupsActions = {
  ...entityActionsBuilder('@profileGroups')<ProfileGroup>(),

  fetchActiveOrgItems: createActionFactory('@profileGroups/fetchActiveOrgItems')(),

  fetchItems: createActionFactory(fetchItemsNames.init)<string, Refetch>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<ProfileGroup[], StoreAction<string>>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction<string>>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string, Refetch>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<ProfileGroup, StoreAction<string>>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction<string>>(),

  updateProfileGroupMembership: createActionFactory(
    '@profileGroups/updateProfileGroupMembership',
    (profileId: string, prevGroupIds?: readonly string[], nextGroupIds?: readonly string[]) => ({
      profileId,
      prevGroupIds,
      nextGroupIds,
    }),
  )(),
};
