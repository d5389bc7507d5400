import { entityStoriesEpicBindings } from '../workspace/entityStories/slice';
import { membersEpicBindings } from '../workspace/members/slice';
import { onlineMembersEpicBindings } from '../workspace/onlineMembers/slice';
import { organizationsEpicBindings } from '../workspace/organizations/slice';
import { spacesEpicBindings } from '../workspace/spaces/slice';
import { translateEpicBindings } from '../workspace/translate/slice';
import { userEpicBindings } from '../workspace/user/slice';
import { userGroupsEpicBindings } from '../workspace/userGroups/slice';
import { combineEpics } from './epicMiddleware';
import type { RootState } from './rootReducer';

/** What runs beside the store: one line a slice. */
const epicBindings = {
  user: userEpicBindings,
  entityStories: entityStoriesEpicBindings,
  members: membersEpicBindings,
  spaces: spacesEpicBindings,
  translate: translateEpicBindings,
  userGroups: userGroupsEpicBindings,
  onlineMembers: onlineMembersEpicBindings,
  organizations: organizationsEpicBindings,
};

export const createEpics = () => combineEpics<RootState>(epicBindings);
