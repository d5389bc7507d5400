import { SpaceMemberApiService } from '@/api/spaceServices';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { membersSelectors } from '../members/slice';
import type { OnlineMember } from './actions';
import { onlineMembersEpics } from './epics';
import { createOnlineMembersReducer, type OnlineMembersState } from './reducer';
import { OnlineMembersSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    onlineMembers: OnlineMembersState;
  }
}

export const onlineMembersAdapter = createEntityAdapter<OnlineMember>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: OnlineMembersState = onlineMembersAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const onlineMembersReducer = createOnlineMembersReducer(initialState, onlineMembersAdapter);

export const onlineMembersSelectors = new OnlineMembersSelectors(
  (state) => state.onlineMembers,
  membersSelectors,
);

export const onlineMembersEpicBindings = {
  fetchUserInfo: (action$, _state$, { ApiContainer }) =>
    onlineMembersEpics.fetchUserInfo(action$, ApiContainer.get(SpaceMemberApiService)),
} satisfies EpicBindings;
