import { type ApiError, isDeniedApiError } from '@/api/http/ApiError';
import type { Member } from '@/shared/records/member';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import {
  completeRequests,
  isCurrentResult,
  type KeyedRequests,
  recordRequest,
} from '@/store/core/keyedRequests';
import { createEntityReducer } from '@/store/core/reducers';
import { spacelessLifetimeEndActions } from '@/store/core/spacelessReads';
import { organizationsActions } from '../organizations/actions';
import { type GuestRequest, type MemberEntity, membersActions } from './actions';

export type MembersState = EntityState<MemberEntity> &
  KeyedRequests & {
    /** The organization whose members these are. */
    organizationId?: string;
    /** The last stored directory, in the server's order. Members read one by one are not in it. */
    directoryIds?: string[];
    itemErrors?: Record<string, ApiError>;
  };

export const DIRECTORY_KEY = 'list';
const ITEM_PREFIX = 'item:';
export const memberKey = (userId: string) => `${ITEM_PREFIX}${userId}`;
export const guestKey = ({ spaceId, email }: GuestRequest) => `guest:${spaceId}:${email}`;

const {
  addOne,
  createGuestMember,
  fetchItem,
  fetchItems,
  removeAll,
  removeOne,
  requestStarted,
  setOne,
  updateOne,
  upsertOne,
} = membersActions;

export const toMemberEntity = (member: Member): MemberEntity => ({ id: member.user.id, member });

const isOfAnotherOrganization = (state: MembersState, organizationId: string | undefined) =>
  state.organizationId !== undefined && state.organizationId !== organizationId;

const withoutError = (state: MembersState, userId: string): MembersState => {
  if (!state.itemErrors || !Object.hasOwn(state.itemErrors, userId)) return state;
  const { [userId]: _cleared, ...itemErrors } = state.itemErrors;
  return { ...state, itemErrors };
};

/** A write from elsewhere is newer than what a running read will bring. */
const retireReads = (state: MembersState, userId: string): MembersState => ({
  ...completeRequests(state, [DIRECTORY_KEY, memberKey(userId)]),
  loading: false,
  loaded: false,
});

export const createMembersReducer = (initialState: MembersState, adapter: EntityAdapter<MemberEntity>) => {
  const reset = (state: MembersState, organizationId?: string): MembersState => ({
    ...initialState,
    organizationId,
    revision: (state.revision ?? 0) + 1,
    requests: {},
    directoryIds: [],
    itemErrors: {},
  });

  const remove = (state: MembersState, userId: string): MembersState => ({
    ...adapter.removeOne(userId, state),
    directoryIds: state.directoryIds?.filter((id) => id !== userId),
  });

  return createEntityReducer(initialState, adapter, membersActions)
    .handleAction(fetchItems, (state, action) => {
      const { orgId, force } = action.payload;
      if (isOfAnotherOrganization(state, orgId)) return state;
      if (!force && (state.loading || state.loaded)) return state;
      return { ...recordRequest(state, DIRECTORY_KEY, action), organizationId: orgId, loading: true };
    })
    .handleAnswer(fetchItems.success, (state, { payload: members, meta }) => {
      if (!isCurrentResult(state, DIRECTORY_KEY, meta)) return state;
      if (members.some(({ organizationId }) => organizationId !== meta.payload.orgId)) {
        return { ...completeRequests(state, [DIRECTORY_KEY]), loading: false };
      }
      const directory = new Set(members.map(({ user }) => user.id));
      const gone = (state.directoryIds ?? []).filter((id) => !directory.has(id));
      const next: MembersState = {
        ...completeRequests(state, [DIRECTORY_KEY, ...gone.map(memberKey)]),
        directoryIds: [...directory],
        loaded: true,
        loading: false,
        itemErrors: {},
      };
      return adapter.upsertMany(members.map(toMemberEntity), adapter.removeMany(gone, next));
    })
    .handleAnswer(fetchItems.fail, (state, { payload: error, meta }) => {
      if (!isCurrentResult(state, DIRECTORY_KEY, meta)) return state;
      if (isDeniedApiError(error)) return reset(state, state.organizationId);
      return { ...completeRequests(state, [DIRECTORY_KEY]), loading: false };
    })
    .handleAction(fetchItem, (state, action) => {
      const { orgId, userId, force } = action.payload;
      const key = memberKey(userId);
      if (isOfAnotherOrganization(state, orgId) || state.requests?.[key]) return state;
      if (!force && entityOf(state.entities, userId)) return state;
      return { ...recordRequest(withoutError(state, userId), key, action), organizationId: orgId };
    })
    .handleAnswer(fetchItem.success, (state, { payload: member, meta }) => {
      const { orgId, userId } = meta.payload;
      if (!isCurrentResult(state, memberKey(userId), meta)) return state;
      const next = completeRequests(state, [memberKey(userId)]);
      return member.user.id === userId && member.organizationId === orgId
        ? adapter.upsertOne(toMemberEntity(member), next)
        : next;
    })
    .handleAnswer(fetchItem.fail, (state, { payload: error, meta }) => {
      const { userId } = meta.payload;
      if (!isCurrentResult(state, memberKey(userId), meta)) return state;
      const next: MembersState = {
        ...completeRequests(state, [memberKey(userId)]),
        itemErrors: { ...state.itemErrors, [userId]: error },
      };
      // A directory read that runs goes on: its answer is newer, and nothing would start it again.
      return isDeniedApiError(error) ? { ...remove(next, userId), loaded: false } : next;
    })
    .handleAction(removeOne, (state, { payload: { id } }) => remove(retireReads(state, id), id))
    .handleAction(createGuestMember, (state, action) => {
      const { orgId } = action.payload;
      const key = guestKey(action.payload);
      if (isOfAnotherOrganization(state, orgId) || state.requests?.[key]) return state;
      return { ...recordRequest(state, key, action), organizationId: orgId };
    })
    .handleAnswer(createGuestMember.success, (state, { payload: member, meta }) => {
      const key = guestKey(meta.payload);
      if (!isCurrentResult(state, key, meta)) return state;
      const next = completeRequests(state, [key]);
      return member.organizationId === meta.payload.orgId
        ? adapter.upsertOne(toMemberEntity(member), next)
        : next;
    })
    .handleAnswer(createGuestMember.fail, (state, { meta }) => {
      const key = guestKey(meta.payload);
      return isCurrentResult(state, key, meta) ? completeRequests(state, [key]) : state;
    })
    .handleAction([addOne, setOne, upsertOne], (state, { payload: { entity } }) =>
      isOfAnotherOrganization(state, entity.member.organizationId)
        ? state
        : adapter.upsertOne(entity, retireReads(state, entity.id)),
    )
    .handleAction(updateOne, (state, { payload }) => {
      const { id, changes } = payload;
      if (!entityOf(state.entities, id)) return state;
      if (changes.member && isOfAnotherOrganization(state, changes.member.organizationId)) return state;
      return adapter.updateOne(payload, retireReads(state, id));
    })
    .handleAction(requestStarted, (state, { payload: { key, action, revision, organizationId } }) => {
      if (revision !== (state.revision ?? 0)) return state;
      if (organizationId !== undefined && isOfAnotherOrganization(state, organizationId)) return state;
      const next = key.startsWith(ITEM_PREFIX) ? withoutError(state, key.slice(ITEM_PREFIX.length)) : state;
      return {
        ...recordRequest(next, key, action),
        organizationId: state.organizationId ?? organizationId,
        loading: key === DIRECTORY_KEY ? true : state.loading,
      };
    })
    .handleAction(organizationsActions.setCurrentItemId, (state, { payload: { id } }) =>
      id === state.organizationId ? state : reset(state, id),
    )
    .handleAction([...spacelessLifetimeEndActions, removeAll], (state) => reset(state));
};
