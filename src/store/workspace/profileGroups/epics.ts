import { catchError, filter, map, mergeMap, type Observable, of, takeUntil, withLatestFrom } from 'rxjs';
import type { ApiError } from '@/api/http/ApiError';
import type { SocialProfileGroupApiService } from '@/api/spaceServices';
import { type Action$, isOfType } from '@/store/core/operators';
import { whenOrganizationIsCurrent } from '../organizations/currentOrganization';
import { profileGroupsActions } from './actions';
import { isGroupRequested, type ProfileGroupsState } from './reducer';

const {
  fetchActiveOrgItems,
  fetchItem,
  fetchItemFail,
  fetchItems,
  fetchItemsFail,
  fetchItemsSuccess,
  fetchItemSuccess,
} = profileGroupsActions;

export const profileGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (
    action$: Action$,
    state$: Observable<ProfileGroupsState>,
    groupApi: SocialProfileGroupApiService,
  ) =>
    action$.pipe(
      isOfType(fetchItems),
      withLatestFrom(state$),
      // The reducer has decided already whether this action may read.
      filter(([action, { collectionRequest }]) => collectionRequest === action),
      mergeMap(([action]) =>
        groupApi.getProfileGroups(action.payload).pipe(
          takeUntil(state$.pipe(filter(({ collectionRequest }) => collectionRequest !== action))),
          map((groups) => fetchItemsSuccess(groups, action)),
          catchError((error: ApiError) => of(fetchItemsFail(error, action))),
        ),
      ),
    ),

  fetchItem: (
    action$: Action$,
    state$: Observable<ProfileGroupsState>,
    groupApi: SocialProfileGroupApiService,
  ) =>
    action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      filter(([action, state]) => isGroupRequested(state, action)),
      mergeMap(([action]) =>
        groupApi.getById(action.payload).pipe(
          takeUntil(state$.pipe(filter((state) => !isGroupRequested(state, action)))),
          map((group) => fetchItemSuccess(group, action)),
          catchError((error: ApiError) => of(fetchItemFail(error, action))),
        ),
      ),
    ),
};
