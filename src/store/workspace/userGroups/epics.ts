import { map, type Observable } from 'rxjs';
import type { SpaceUserGroupApiService } from '@/api/spaceServices';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { readEach, whenNotAwaited, whenOrganizationIsCurrent } from '@/store/core/requests';
import { userGroupsActions } from './actions';
import type { UserGroupsState } from './reducer';

const { fetchActiveOrgItems, fetchItem, fetchItems } = userGroupsActions;

type State$ = Observable<UserGroupsState>;

/** The reducer decides which of these actions may read. */
export const userGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    readEach(action$, fetchItems, ({ payload }) => groupApi.getOrgUserGroups(payload), {
      until: whenNotAwaited(state$, ownedDirectory.isAwaited),
    }),

  fetchItem: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    readEach(action$, fetchItem, ({ payload }) => groupApi.getById(payload), {
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),
};
