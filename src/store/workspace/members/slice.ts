import { SpaceMemberApiService } from '@/api/spaceServices';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '../spaces/slice';
import { userGroupsSelectors } from '../userGroups/slice';
import type { MemberEntity } from './actions';
import { membersEpics } from './epics';
import { createMembersReducer, type MembersState } from './reducer';
import { MembersSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    members: MembersState;
  }
}

export const membersAdapter = createEntityAdapter<MemberEntity>();

const initialState: MembersState = membersAdapter.getInitialState({ loading: false, loaded: false });

export const membersReducer = createMembersReducer(initialState, membersAdapter);

export const membersSelectors = new MembersSelectors(
  (state) => state.members,
  spacesSelectors,
  userGroupsSelectors,
);

const ownState = watch(membersSelectors.state);
const api = service(SpaceMemberApiService);

export const membersEpicBindings = {
  fetchActiveOrgItems: bindEpic(membersEpics.fetchActiveOrgItems, currentOrganizationId$),
  fetchItems: bindEpic(membersEpics.fetchItems, ownState, api),
  fetchItem: bindEpic(membersEpics.fetchItem, ownState, api),
} satisfies EpicBindings;
