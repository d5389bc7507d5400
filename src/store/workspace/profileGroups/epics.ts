import { map, type Observable } from 'rxjs';
import type { SocialProfileGroupApiService } from '@/api/spaceServices';
import { organizationEntityActions } from '@/store/core/contextActions';
import type { Action$ } from '@/store/core/operators';
import { readEach, whenNotAwaited, withCurrentId } from '@/store/core/requests';
import { profileGroupsActions } from './actions';
import { isGroupRequested, type ProfileGroupsState } from './reducer';

const { fetchActiveOrgItems, fetchItem, fetchItems } = profileGroupsActions;

type State$ = Observable<ProfileGroupsState>;

/** The reducer decides which of these actions may read. */
export const profileGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    withCurrentId(
      action$,
      [fetchActiveOrgItems, organizationEntityActions.setCurrentItemId],
      organizationId$,
    ).pipe(map(([, organizationId]) => fetchItems(organizationId))),

  fetchItems: (action$: Action$, state$: State$, groupApi: SocialProfileGroupApiService) =>
    readEach(action$, fetchItems, ({ payload }) => groupApi.getProfileGroups(payload), {
      until: whenNotAwaited(state$, ({ collectionRequest }, action) => collectionRequest === action),
    }),

  fetchItem: (action$: Action$, state$: State$, groupApi: SocialProfileGroupApiService) =>
    readEach(action$, fetchItem, ({ payload }) => groupApi.getById(payload), {
      until: whenNotAwaited(state$, isGroupRequested),
    }),
};
