import type { ApiError } from '@/api/http/ApiError';
import type { Member } from '@/shared/records/member';
import {
  createActionFactory,
  createApiActionNames,
  entityActionsBuilder,
  type StoreAction,
} from '@/store/core/actions';

/** A member under the user's id, never under an id of the membership. */
export type MemberEntity = { id: string; member: Member };

type DirectoryRequest = { orgId: string; force?: boolean };
/** `spaceId` tells where the wish came from; nothing here reads it. */
type MemberRequest = { orgId: string; userId: string; force?: boolean; spaceId?: string };
export type GuestRequest = { orgId: string; spaceId: string; email: string };

const fetchItemsNames = createApiActionNames('@members/fetchItems');
const fetchItemNames = createApiActionNames('@members/fetchItem');
const createGuestMemberNames = createApiActionNames('@members/createGuestMember');

export const membersActions = {
  ...entityActionsBuilder('@members')<MemberEntity>(),

  fetchActiveSpaceItems: createActionFactory('@members/fetchActiveSpaceItems')(),
  fetchActiveOrgItems: createActionFactory('@members/fetchActiveOrgItems')(),
  requestStarted: createActionFactory('@members/requestStarted')<{
    key: string;
    action: StoreAction;
    revision: number;
    organizationId?: string;
  }>(),

  fetchItems: createActionFactory(fetchItemsNames.init)<DirectoryRequest>(),
  fetchItemsSuccess: createActionFactory(fetchItemsNames.success)<Member[], StoreAction<DirectoryRequest>>(),
  fetchItemsFail: createActionFactory(fetchItemsNames.fail)<ApiError, StoreAction<DirectoryRequest>>(),

  fetchItem: createActionFactory(fetchItemNames.init)<MemberRequest>(),
  fetchItemSuccess: createActionFactory(fetchItemNames.success)<Member, StoreAction<MemberRequest>>(),
  fetchItemFail: createActionFactory(fetchItemNames.fail)<ApiError, StoreAction<MemberRequest>>(),

  createGuestMember: createActionFactory(createGuestMemberNames.init)<GuestRequest>(),
  createGuestMemberSuccess: createActionFactory(createGuestMemberNames.success)<
    Member,
    StoreAction<GuestRequest>
  >(),
  createGuestMemberFail: createActionFactory(createGuestMemberNames.fail)<
    ApiError,
    StoreAction<GuestRequest>
  >(),
};
