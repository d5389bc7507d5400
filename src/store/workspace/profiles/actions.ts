import type { ApiError } from '@/api/http/ApiError';
import type { ApiListMeta } from '@/api/http/ApiListResponse';
import type { StoredProfile } from '@/shared/records/profile';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

const fetchItemsNames = createApiActionNames('@profiles/fetchItems');
const fetchItemNames = createApiActionNames('@profiles/fetchItem');
const addProfilesNames = createApiActionNames('@profiles/addProfiles');
const removeProfileNames = createApiActionNames('@profiles/removeProfile');
const updateItemNames = createApiActionNames('@profiles/updateItem');

type ProfileRequest = { key: string; action: StoreAction; revision: number; organizationId?: string };
type ProfilesToAdd = { spaceId: string; socialNetwork: string; data: object };
type ProfileChange = { id: string; changes: Partial<Omit<StoredProfile, 'id' | 'createdBy'>> };
type Refetch = { refetch?: boolean } | undefined;

export const profilesActions = {
  ...entityActionsBuilder('@profiles')<StoredProfile>(),

  requestStarted: createActionFactory('@profiles/requestStarted')<ProfileRequest>(),
  fetchActiveOrgItems: createActionFactory('@profiles/fetchActiveOrgItems')(),

  fetchItems: createActionFactory(fetchItemsNames.init)<{ organizationId: string; refetch?: boolean }>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<
    { data: StoredProfile[]; meta?: ApiListMeta },
    StoreAction
  >(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction>(),

  fetchItem: createActionFactory(fetchItemNames.init)<string, Refetch>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<StoredProfile, StoreAction<string>>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction<string>>(),

  addProfiles: createActionFactory(addProfilesNames.init)<ProfilesToAdd>(),
  addProfilesSuccess: createActionFactory(addProfilesNames.success)<void, StoreAction<ProfilesToAdd>>(),
  addProfilesFail: createActionFactory(addProfilesNames.fail)<ApiError, StoreAction<ProfilesToAdd>>(),

  removeProfile: createActionFactory(removeProfileNames.init)<string>(),
  removeProfileSuccess: createActionFactory(removeProfileNames.success)<
    { id: string },
    StoreAction<string>
  >(),
  removeProfileFail: createActionFactory(removeProfileNames.fail)<ApiError, StoreAction<string>>(),

  updateItem: createActionFactory(updateItemNames.init)<ProfileChange>(),
  updateItemSuccess: createActionFactory(updateItemNames.success)<
    StoredProfile,
    StoreAction<ProfileChange>
  >(),
  updateItemFail: createActionFactory(updateItemNames.fail)<ApiError, StoreAction<ProfileChange>>(),
};
