import { SocialProfileApiService } from '@/api/spaceServices';
import type { StoredProfile } from '@/shared/records/profile';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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

export const profilesAdapter = createEntityAdapter<StoredProfile>();

const initialState: ProfilesState = profilesAdapter.getInitialState({ loading: false, loaded: false });

export const profilesReducer = createProfilesReducer(initialState, profilesAdapter);

export const profilesSelectors = new ProfilesSelectors(
  (state) => state.profiles,
  createdBysSelectors,
  spacesSelectors,
);

export const profilesEpicBindings = {
  fetchActiveOrgItems: bindEpic(profilesEpics.fetchActiveOrgItems, currentOrganizationId$),
  fetchItems: bindEpic(
    profilesEpics.fetchItems,
    watch(profilesSelectors.state),
    service(SocialProfileApiService),
  ),
} satisfies EpicBindings;
