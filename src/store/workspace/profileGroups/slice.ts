import { SocialProfileGroupApiService } from '@/api/spaceServices';
import type { ProfileGroup } from '@/shared/records/profile';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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

export const profileGroupsAdapter = createEntityAdapter<ProfileGroup>();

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

const ownState = watch(profileGroupsSelectors.state);
const api = service(SocialProfileGroupApiService);

export const profileGroupsEpicBindings = {
  fetchActiveOrgItems: bindEpic(profileGroupsEpics.fetchActiveOrgItems, currentOrganizationId$),
  fetchItems: bindEpic(profileGroupsEpics.fetchItems, ownState, api),
  fetchItem: bindEpic(profileGroupsEpics.fetchItem, ownState, api),
} satisfies EpicBindings;
