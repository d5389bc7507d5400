import type { ProfileGroup } from '@/shared/records/profile';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type Refetch = { refetch?: boolean } | undefined;

export const profileGroupsActions = {
  ...entityActionsBuilder('@profileGroups')<ProfileGroup>(),

  fetchActiveOrgItems: createActionFactory('@profileGroups/fetchActiveOrgItems')(),

  ...requestActions('@profileGroups/fetchItems')<string, ProfileGroup[], { meta: Refetch }>(),
  ...requestActions('@profileGroups/fetchItem')<string, ProfileGroup, { meta: Refetch }>(),

  updateProfileGroupMembership: createActionFactory(
    '@profileGroups/updateProfileGroupMembership',
    (profileId: string, prevGroupIds?: readonly string[], nextGroupIds?: readonly string[]) => ({
      profileId,
      prevGroupIds,
      nextGroupIds,
    }),
  )(),
};
