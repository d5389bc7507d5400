import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** Someone who has the current space open. Further fields are kept as the realtime service delivers them. */
export type OnlineMember = {
  /** The user's id. */
  id: string;
};

export const onlineMembersActions = {
  ...entityActionsBuilder('@onlineMembers')<OnlineMember>(),
  setMe: createActionFactory('@onlineMembers/setMe')<OnlineMember>(),
  ...requestActions('@onlineMembers/fetchUserInfo')<unknown, unknown>(),
};
