/*
 * Joins the slice reducers into the one reducer of the store and derives the type of the state
 * from the same table. The combined reducer hands each slice its own part of the state and the
 * action, so no slice sees what another one has made of it. `withRestoredSlices` wraps the result.
 */
import { combineReducers } from 'redux';
import { mediasReducer } from '../publish/medias/slice';
import { actorsReducer } from '../workspace/actors/slice';
import { createdBysReducer } from '../workspace/createdBys/slice';
import { entityStoriesReducer } from '../workspace/entityStories/slice';
import { entityTaggingsReducer } from '../workspace/entityTaggings/slice';
import { entityWatchersReducer } from '../workspace/entityWatchers/slice';
import { membersReducer } from '../workspace/members/slice';
import { onlineMembersReducer } from '../workspace/onlineMembers/slice';
import { organizationsReducer } from '../workspace/organizations/slice';
import { profileGroupsReducer } from '../workspace/profileGroups/slice';
import { profilesReducer } from '../workspace/profiles/slice';
import { spacePrefsReducer } from '../workspace/spacePrefs/slice';
import { spacesReducer } from '../workspace/spaces/slice';
import { storiesReducer } from '../workspace/stories/slice';
import { tagsReducer } from '../workspace/tags/slice';
import { translateReducer } from '../workspace/translate/slice';
import { userReducer } from '../workspace/user/slice';
import { userGroupsReducer } from '../workspace/userGroups/slice';
import { withRestoredSlices } from './restoredSlices';

/** The state of the store: one line a slice, in the order in which the slices handle an action. */
export const sliceReducers = {
  user: userReducer,
  actors: actorsReducer,
  createdBys: createdBysReducer,
  entityStories: entityStoriesReducer,
  entityWatchers: entityWatchersReducer,
  entityTaggings: entityTaggingsReducer,
  members: membersReducer,
  onlineMembers: onlineMembersReducer,
  profileGroups: profileGroupsReducer,
  profiles: profilesReducer,
  medias: mediasReducer,
  spacePrefs: spacePrefsReducer,
  spaces: spacesReducer,
  stories: storiesReducer,
  tags: tagsReducer,
  translate: translateReducer,
  userGroups: userGroupsReducer,
  organizations: organizationsReducer,
};

/**
 * Follows the table by itself: `RootState['tags']` is what `tagsReducer` returns, and a new line
 * above adds its field here. The interface of the same name in `rootState.ts` is a separate type
 * that the slices fill.
 */
export type RootState = { [K in keyof typeof sliceReducers]: ReturnType<(typeof sliceReducers)[K]> };

/**
 * The wrapper goes around the whole combination and not around single slices. `combineReducers`
 * gives back the same root object when no slice has changed.
 */
export const rootReducer = withRestoredSlices(combineReducers(sliceReducers));
