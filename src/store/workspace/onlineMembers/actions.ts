import type { ApiError } from '@/api/http/ApiError';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/** Someone who has the current space open. Further fields are kept as the realtime service delivers them. */
export type OnlineMember = {
  /** The user's id. */
  id: string;
};

const fetchUserInfoNames = createApiActionNames('@onlineMembers/fetchUserInfo');

export const onlineMembersActions = {
  ...entityActionsBuilder('@onlineMembers')<OnlineMember>(),
  setMe: createActionFactory('@onlineMembers/setMe')<OnlineMember>(),
  fetchUserInfo: createActionFactory(fetchUserInfoNames.init)<unknown>(),
  fetchUserInfoSuccess: createActionFactory(fetchUserInfoNames.success)<unknown, StoreAction>(),
  fetchUserInfoFail: createActionFactory(fetchUserInfoNames.fail)<ApiError, StoreAction>(),
};
