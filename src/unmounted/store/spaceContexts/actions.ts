import type { ProfilePermissions, SpaceMembership, SpaceSettings } from '@/shared/records/space';
import { createActionFactory, requestActions } from '@/store/core/actions';

type ContextRead = { organizationId: string; spaceId: string; refetch?: boolean };

/** What a member is and may do in a space; it is read as a whole. */
export interface SpaceContextData {
  membership: SpaceMembership;
  settings: SpaceSettings;
  profilePermissions: ProfilePermissions;
}

export const spaceContextsActions = {
  ...requestActions('@spaceContexts/fetchContext')<ContextRead, SpaceContextData>(),
  refetchAll: createActionFactory('@spaceContexts/refetchAll')(),
  /** Called with the id of a space that the member may no longer see. */
  evict: createActionFactory('@spaceContexts/evict')<string>(),
  removeAll: createActionFactory('@spaceContexts/removeAll')(),
};
