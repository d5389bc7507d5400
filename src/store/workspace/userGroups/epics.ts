import { map, type Observable } from 'rxjs';
import type { SpaceUserGroupApiService } from '@/api/spaceServices';
import { organizationEntityActions } from '@/store/core/contextActions';
import type { Action$ } from '@/store/core/operators';
import { readEach, whenNotAwaited, withCurrentId } from '@/store/core/requests';
import { userGroupsActions } from './actions';
import { isAwaitedGroup, type UserGroupsState } from './reducer';

const { fetchActiveOrgItems, fetchItem, fetchItems } = userGroupsActions;

type State$ = Observable<UserGroupsState>;

/** The reducer decides which of these actions may read. */
export const userGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    withCurrentId(
      action$,
      [fetchActiveOrgItems, organizationEntityActions.setCurrentItemId],
      organizationId$,
    ).pipe(map(([, organizationId]) => fetchItems(organizationId))),

  fetchItems: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    readEach(action$, fetchItems, ({ payload }) => groupApi.getOrgUserGroups(payload), {
      until: whenNotAwaited(state$, ({ collectionRequest }, action) => collectionRequest === action),
    }),

  fetchItem: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    readEach(action$, fetchItem, ({ payload }) => groupApi.getById(payload), {
      until: whenNotAwaited(state$, isAwaitedGroup),
    }),
};
