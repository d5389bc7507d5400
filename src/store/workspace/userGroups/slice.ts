import { map } from 'rxjs';
import { SpaceUserGroupApiService } from '@/api/spaceServices';
import type { UserGroup } from '@/shared/records/userGroup';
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

export const userGroupsAdapter = createEntityAdapter<UserGroup>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: UserGroupsState = userGroupsAdapter.getInitialState({
  loading: false,
  loaded: false,
  requests: {},
  directoryIds: [],
});

export const userGroupsReducer = createUserGroupsReducer(initialState, userGroupsAdapter);

export const userGroupsSelectors = new UserGroupsSelectors((state) => state.userGroups, spacesSelectors);

export const userGroupsEpicBindings = {
  fetchActiveOrgItems: (action$, state$) =>
    userGroupsEpics.fetchActiveOrgItems(action$, currentOrganizationId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    userGroupsEpics.fetchItems(
      action$,
      state$.pipe(map(userGroupsSelectors.state)),
      ApiContainer.get(SpaceUserGroupApiService),
    ),
  fetchItem: (action$, state$, { ApiContainer }) =>
    userGroupsEpics.fetchItem(
      action$,
      state$.pipe(map(userGroupsSelectors.state)),
      ApiContainer.get(SpaceUserGroupApiService),
    ),
} satisfies EpicBindings;
