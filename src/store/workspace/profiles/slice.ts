import { map } from 'rxjs';
import { SocialProfileApiService } from '@/api/spaceServices';
import type { StoredProfile } from '@/shared/records/profile';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { createdBysSelectors } from '../createdBys/slice';
import { spacesSelectors } from '../spaces/slice';
import { profilesEpics } from './epics';
import { createProfilesReducer, type ProfilesState } from './reducer';
import { ProfilesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    profiles: ProfilesState;
  }
}

export const profilesAdapter = createEntityAdapter<StoredProfile>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ProfilesState = profilesAdapter.getInitialState({ loading: false, loaded: false });

export const profilesReducer = createProfilesReducer(initialState, profilesAdapter);

export const profilesSelectors = new ProfilesSelectors(
  (state) => state.profiles,
  createdBysSelectors,
  spacesSelectors,
);

export const profilesEpicBindings = {
  fetchActiveOrgItems: (action$, state$) =>
    profilesEpics.fetchActiveOrgItems(action$, currentOrganizationId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    profilesEpics.fetchItems(
      action$,
      state$.pipe(map(profilesSelectors.state)),
      ApiContainer.get(SocialProfileApiService),
    ),
} satisfies EpicBindings;
