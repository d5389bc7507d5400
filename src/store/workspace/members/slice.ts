import { map } from 'rxjs';
import { SpaceMemberApiService } from '@/api/spaceServices';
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

export const membersAdapter = createEntityAdapter<MemberEntity>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: MembersState = membersAdapter.getInitialState({ loading: false, loaded: false });

export const membersReducer = createMembersReducer(initialState, membersAdapter);

export const membersSelectors = new MembersSelectors(
  (state) => state.members,
  spacesSelectors,
  userGroupsSelectors,
);

export const membersEpicBindings = {
  fetchActiveOrgItems: (action$, state$) =>
    membersEpics.fetchActiveOrgItems(action$, currentOrganizationId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    membersEpics.fetchItems(
      action$,
      state$.pipe(map(membersSelectors.state)),
      ApiContainer.get(SpaceMemberApiService),
    ),
  fetchItem: (action$, state$, { ApiContainer }) =>
    membersEpics.fetchItem(
      action$,
      state$.pipe(map(membersSelectors.state)),
      ApiContainer.get(SpaceMemberApiService),
    ),
} satisfies EpicBindings;
