import { SpaceUserGroupApiService } from '@/api/spaceServices';
import type { UserGroup } from '@/shared/records/userGroup';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '../spaces/slice';
import { userGroupsEpics } from './epics';
import { createUserGroupsReducer, type UserGroupsState } from './reducer';
import { UserGroupsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    userGroups: UserGroupsState;
  }
}

export const userGroupsAdapter = createEntityAdapter<UserGroup>();

const initialState: UserGroupsState = userGroupsAdapter.getInitialState({
  loading: false,
  loaded: false,
  requests: {},
  directoryIds: [],
});

export const userGroupsReducer = createUserGroupsReducer(initialState, userGroupsAdapter);

export const userGroupsSelectors = new UserGroupsSelectors((state) => state.userGroups, spacesSelectors);

const ownState = watch(userGroupsSelectors.state);
const api = service(SpaceUserGroupApiService);

export const userGroupsEpicBindings = {
  fetchActiveOrgItems: bindEpic(userGroupsEpics.fetchActiveOrgItems, currentOrganizationId$),
  fetchItems: bindEpic(userGroupsEpics.fetchItems, ownState, api),
  fetchItem: bindEpic(userGroupsEpics.fetchItem, ownState, api),
} satisfies EpicBindings;
