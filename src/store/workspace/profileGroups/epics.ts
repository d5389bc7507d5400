import { map, type Observable } from 'rxjs';
import type { SocialProfileGroupApiService } from '@/api/spaceServices';
import type { Action$ } from '@/store/core/operators';
import { ownedDirectory } from '@/store/core/ownedDirectory';
import { readEach, whenNotAwaited, whenOrganizationIsCurrent } from '@/store/core/requests';
import { profileGroupsActions } from './actions';
import type { ProfileGroupsState } from './reducer';

const { fetchActiveOrgItems, fetchItem, fetchItems } = profileGroupsActions;

type State$ = Observable<ProfileGroupsState>;

/** The reducer decides which of these actions may read. */
export const profileGroupsEpics = {
  fetchActiveOrgItems: (action$: Action$, organizationId$: Observable<string | undefined>) =>
    whenOrganizationIsCurrent(action$, fetchActiveOrgItems, organizationId$).pipe(
      map(([, organizationId]) => fetchItems(organizationId)),
    ),

  fetchItems: (action$: Action$, state$: State$, groupApi: SocialProfileGroupApiService) =>
    readEach(action$, fetchItems, ({ payload }) => groupApi.getProfileGroups(payload), {
      until: whenNotAwaited(state$, ownedDirectory.isAwaited),
    }),

  fetchItem: (action$: Action$, state$: State$, groupApi: SocialProfileGroupApiService) =>
    readEach(action$, fetchItem, ({ payload }) => groupApi.getById(payload), {
      until: whenNotAwaited(state$, ownedDirectory.isItemAwaited),
    }),
};
