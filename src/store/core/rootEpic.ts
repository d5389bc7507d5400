/*
 * Gathers the epic bindings of the slices in one table and combines them into the root epic on
 * demand. Its keys need not match those of the root reducer: `pusher` has bindings but no reducer
 * in that table, while `actors`, `createdBys`, `medias`, `spacePrefs` and `stories` are listed
 * only there. `RootState` comes in as a type alone, so that import does not load the reducers at
 * run time.
 */
import { entityStoriesEpicBindings } from '../workspace/entityStories/slice';
import { entityTaggingsEpicBindings } from '../workspace/entityTaggings/slice';
import { entityWatchersEpicBindings } from '../workspace/entityWatchers/slice';
import { membersEpicBindings } from '../workspace/members/slice';
import { onlineMembersEpicBindings } from '../workspace/onlineMembers/slice';
import { organizationsEpicBindings } from '../workspace/organizations/slice';
import { profileGroupsEpicBindings } from '../workspace/profileGroups/slice';
import { profilesEpicBindings } from '../workspace/profiles/slice';
import { spacesEpicBindings } from '../workspace/spaces/slice';
import { tagsEpicBindings } from '../workspace/tags/slice';
import { translateEpicBindings } from '../workspace/translate/slice';
import { userEpicBindings } from '../workspace/user/slice';
import { userGroupsEpicBindings } from '../workspace/userGroups/slice';
import { combineEpics } from './epicMiddleware';
import { pusherEpicBindings } from './pusher/slice';
import type { RootState } from './rootReducer';

/** What runs beside the store: one line a slice. */
export const epicBindings = {
  user: userEpicBindings,
  pusher: pusherEpicBindings,
  entityStories: entityStoriesEpicBindings,
  entityWatchers: entityWatchersEpicBindings,
  members: membersEpicBindings,
  profiles: profilesEpicBindings,
  entityTaggings: entityTaggingsEpicBindings,
  profileGroups: profileGroupsEpicBindings,
  spaces: spacesEpicBindings,
  tags: tagsEpicBindings,
  translate: translateEpicBindings,
  userGroups: userGroupsEpicBindings,
  onlineMembers: onlineMembersEpicBindings,
  organizations: organizationsEpicBindings,
};

/**
 * Combines at the call and not while the module loads, so importing the table alone combines
 * nothing.
 */
export const createEpics = () => combineEpics<RootState>(epicBindings);
