import type { ApiListMeta } from '@/api/http/ApiListResponse';
import type { StoredProfile } from '@/shared/records/profile';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

type ProfileRequest = { key: string; action: StoreAction; revision: number; organizationId?: string };
type ProfilesToAdd = { spaceId: string; socialNetwork: string; data: object };
type ProfileChange = { id: string; changes: Partial<Omit<StoredProfile, 'id' | 'createdBy'>> };
type Refetch = { refetch?: boolean } | undefined;

export const profilesActions = {
  ...entityActionsBuilder('@profiles')<StoredProfile>(),

  requestStarted: createActionFactory('@profiles/requestStarted')<ProfileRequest>(),
  fetchActiveOrgItems: createActionFactory('@profiles/fetchActiveOrgItems')(),
  ...requestActions('@profiles/fetchItems')<
    { organizationId: string; refetch?: boolean },
    { data: StoredProfile[]; meta?: ApiListMeta }
  >(),
  ...requestActions('@profiles/fetchItem')<string, StoredProfile, { meta: Refetch }>(),
  ...requestActions('@profiles/addProfiles')<ProfilesToAdd, void>(),
  ...requestActions('@profiles/removeProfile')<string, { id: string }>(),
  ...requestActions('@profiles/updateItem')<ProfileChange, StoredProfile>(),
};
