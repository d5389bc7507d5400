import type { UserGroup } from '@/shared/records/userGroup';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** `refetch` reads again what is held; with `restartPending` also while a read runs. */
type GroupRead = { meta: { refetch?: boolean; restartPending?: boolean } | undefined };

export const userGroupsActions = {
  ...entityActionsBuilder('@userGroups')<UserGroup>(),

  fetchActiveOrgItems: createActionFactory('@userGroups/fetchActiveOrgItems')(),
  // The payload is the organization's id, or the group's.
  ...requestActions('@userGroups/fetchItems')<string, UserGroup[], GroupRead>(),
  ...requestActions('@userGroups/fetchItem')<string, UserGroup, GroupRead>(),
};
