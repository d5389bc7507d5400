import type { ApiError } from '@/api/http/ApiError';
import type { UserGroup } from '@/shared/records/userGroup';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/** `refetch` reads again what is held; with `restartPending` also while a read runs. */
type GroupReadOptions = { refetch?: boolean; restartPending?: boolean };

/** The payload is the organization's id, or the group's. */
type GroupRead = StoreAction<string, GroupReadOptions | undefined>;

const fetchItemsNames = createApiActionNames('@userGroups/fetchItems');
const fetchItemNames = createApiActionNames('@userGroups/fetchItem');

export const userGroupsActions = {
  ...entityActionsBuilder('@userGroups')<UserGroup>(),

  fetchActiveOrgItems: createActionFactory('@userGroups/fetchActiveOrgItems')(),

  fetchItems: createActionFactory(fetchItemsNames.init)<string, GroupReadOptions | undefined>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<UserGroup[], GroupRead>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, GroupRead>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string, GroupReadOptions | undefined>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<UserGroup, GroupRead>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, GroupRead>(),
};
