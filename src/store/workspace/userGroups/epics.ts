import { catchError, filter, map, mergeMap, type Observable, of, takeUntil, withLatestFrom } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { SpaceUserGroupApiService } from '@/api/spaceServices';
import { type Action$, isOfType } from '@/store/core/operators';
import { whenOrganizationIsCurrent } from '../organizations/currentOrganization';
import { userGroupsActions } from './actions';
import { isAwaitedGroup, type UserGroupsState } from './reducer';

const {
  fetchActiveOrgItems,
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
} = userGroupsActions;

type State$ = Observable<UserGroupsState>;

/** A call ends as soon as the slice no longer names its start action, so that a late answer changes nothing. */
export const userGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      filter(([action, { collectionRequest }]) => collectionRequest === action),
      mergeMap(([action]) =>
        groupApi.getOrgUserGroups(action.payload).pipe(
          map((groups) => fetchItemsSuccess(groups, action)),
          catchError((error: ApiError) => of(fetchItemsFail(error, action))),
          takeUntil(state$.pipe(filter(({ collectionRequest }) => collectionRequest !== action))),
        ),
      ),
    ),

  fetchItem: (action$: Action$, state$: State$, groupApi: SpaceUserGroupApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      filter(([action, state]) => isAwaitedGroup(state, action)),
      mergeMap(([action]) =>
        groupApi.getById(action.payload).pipe(
          map((group) => fetchItemSuccess(group, action)),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
          takeUntil(state$.pipe(filter((state) => !isAwaitedGroup(state, action)))),
        ),
      ),
    ),
};
