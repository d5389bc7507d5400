import { map } from 'rxjs';
import { SocialProfileGroupApiService } from '@/api/spaceServices';
import type { ProfileGroup } from '@/shared/records/profile';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '../spaces/slice';
import { profileGroupsEpics } from './epics';
import { createProfileGroupsReducer, type ProfileGroupsState } from './reducer';
import { ProfileGroupsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    profileGroups: ProfileGroupsState;
  }
}

export const profileGroupsAdapter = createEntityAdapter<ProfileGroup>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ProfileGroupsState = profileGroupsAdapter.getInitialState({
  loading: false,
  loaded: false,
  requests: {},
});

export const profileGroupsReducer = createProfileGroupsReducer(initialState, profileGroupsAdapter);

export const profileGroupsSelectors = new ProfileGroupsSelectors(
  (state) => state.profileGroups,
  spacesSelectors,
);

export const profileGroupsEpicBindings = {
  fetchActiveOrgItems: (action$, state$) =>
    profileGroupsEpics.fetchActiveOrgItems(action$, currentOrganizationId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    profileGroupsEpics.fetchItems(
      action$,
      state$.pipe(map(profileGroupsSelectors.state)),
      ApiContainer.get(SocialProfileGroupApiService),
    ),
  fetchItem: (action$, state$, { ApiContainer }) =>
    profileGroupsEpics.fetchItem(
      action$,
      state$.pipe(map(profileGroupsSelectors.state)),
      ApiContainer.get(SocialProfileGroupApiService),
    ),
} satisfies EpicBindings;
