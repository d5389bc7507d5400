import type { Member } from '@/shared/records/member';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

/** A member under the user's id, never under an id of the membership. */
export type MemberEntity = { id: string; member: Member };

type DirectoryRequest = { orgId: string; force?: boolean };
/** `spaceId` tells where the wish came from; nothing here reads it. */
type MemberRequest = { orgId: string; userId: string; force?: boolean; spaceId?: string };
export type GuestRequest = { orgId: string; spaceId: string; email: string };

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
  ...requestActions('@members/fetchItems')<DirectoryRequest, Member[]>(),
  ...requestActions('@members/fetchItem')<MemberRequest, Member>(),
  ...requestActions('@members/createGuestMember')<GuestRequest, Member>(),
};
