import { SpaceMemberApiService } from '@/api/spaceServices';
import { bindEpic, service } from '@/store/core/bindEpic';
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

export const onlineMembersAdapter = createEntityAdapter<OnlineMember>();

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
  fetchUserInfo: bindEpic(onlineMembersEpics.fetchUserInfo, service(SpaceMemberApiService)),
} satisfies EpicBindings;
