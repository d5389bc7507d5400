import type { Reducer } from 'redux';
import type { EpicBindings } from '../core/epicMiddleware';
import type { RootState } from '../core/rootState';
import {
  associatedMessagesEpicBindings,
  associatedMessagesReducer,
} from '../engage/associatedMessages/slice';
import {
  contactConversationsEpicBindings,
  contactConversationsReducer,
} from '../engage/contactConversations/slice';
import { contactsEpicBindings, contactsReducer } from '../engage/contacts/slice';
import {
  conversationMessagesEpicBindings,
  conversationMessagesReducer,
  conversationMessagesUpkeepBindings,
} from '../engage/conversationMessages/slice';
import { conversationSummaryReducer, generateConversationSummary } from '../engage/conversationSummary/slice';
import { conversationsEpicBindings, conversationsReducer } from '../engage/conversations/slice';
import { engageFoldersReducer, fetchOpenCounts } from '../engage/engageFolders/slice';
import { inboxCollisionsEpicBindings, inboxCollisionsReducer } from '../engage/inboxCollisions/slice';
import {
  inboxConversationsEpicBindings,
  inboxConversationsReducer,
  inboxConversationsUpkeepBindings,
} from '../engage/inboxConversations/slice';
import { macrosEpicBindings, macrosReducer } from '../engage/macros/slice';
import { navFoldersEpicBindings, navFoldersReducer } from '../engage/navFolders/slice';
import { assetsEpicBindings, assetsReducer } from '../projects/assets/slice';
import {
  projectSectionsEpicBindings,
  projectSectionsReducer,
  projectSectionsUpkeepBindings,
} from '../projects/projectSections/slice';
import { projectsEpicBindings, projectsReducer } from '../projects/projects/slice';
import { approvalWorkflowsEpicBindings, approvalWorkflowsReducer } from '../publish/approvalWorkflows/slice';
import { categoriesEpicBindings, categoriesReducer } from '../publish/categories/slice';
import { mediasReducer } from '../publish/medias/slice';
import { plannerPostsEpicBindings, plannerPostsReducer } from '../publish/plannerPosts/slice';
import {
  plannerViewsEpicBindings,
  plannerViewsReducer,
  plannerViewsUpkeepBindings,
} from '../publish/plannerViews/slice';
import { postGroupsEpicBindings, postGroupsReducer } from '../publish/postGroups/slice';
import { rejectionReasonsEpicBindings, rejectionReasonsReducer } from '../publish/rejectionReasons/slice';
import {
  urlShortnerDomainsEpicBindings,
  urlShortnerDomainsReducer,
} from '../publish/urlShortnerDomains/slice';
import { actorsReducer } from '../workspace/actors/slice';
import { createdBysReducer } from '../workspace/createdBys/slice';
import {
  entityStoriesEpicBindings,
  entityStoriesReducer,
  entityStoriesUpkeepBindings,
} from '../workspace/entityStories/slice';
import {
  entityTaggingsEpicBindings,
  entityTaggingsReducer,
  entityTaggingsUpkeepBindings,
} from '../workspace/entityTaggings/slice';
import { entityWatchersEpicBindings, entityWatchersReducer } from '../workspace/entityWatchers/slice';
import { membersEpicBindings, membersReducer } from '../workspace/members/slice';
import { onlineMembersEpicBindings, onlineMembersReducer } from '../workspace/onlineMembers/slice';
import { organizationsEpicBindings, organizationsReducer } from '../workspace/organizations/slice';
import { profileGroupsEpicBindings, profileGroupsReducer } from '../workspace/profileGroups/slice';
import { profilesEpicBindings, profilesReducer } from '../workspace/profiles/slice';
import { spacePrefsReducer } from '../workspace/spacePrefs/slice';
import { spacesEpicBindings, spacesReducer, spacesUpkeepBindings } from '../workspace/spaces/slice';
import { storiesReducer } from '../workspace/stories/slice';
import { tagsEpicBindings, tagsReducer } from '../workspace/tags/slice';
import { translateEpicBindings, translateReducer } from '../workspace/translate/slice';
import { userEpicBindings, userReducer } from '../workspace/user/slice';
import { userGroupsEpicBindings, userGroupsReducer } from '../workspace/userGroups/slice';

// biome-ignore lint/suspicious/noExplicitAny: each reducer knows its own actions
type Slices = { [K in keyof RootState]: { reducer: Reducer<RootState[K], any>; epics?: EpicBindings } };

/** What the store mounts: one line a slice, in the order in which the slices handle an action. */
export const slices = {
  user: { reducer: userReducer, epics: userEpicBindings },
  actors: { reducer: actorsReducer },
  approvalWorkflows: { reducer: approvalWorkflowsReducer, epics: approvalWorkflowsEpicBindings },
  assets: { reducer: assetsReducer, epics: assetsEpicBindings },
  associatedMessages: { reducer: associatedMessagesReducer, epics: associatedMessagesEpicBindings },
  categories: { reducer: categoriesReducer, epics: categoriesEpicBindings },
  contacts: { reducer: contactsReducer, epics: contactsEpicBindings },
  contactConversations: { reducer: contactConversationsReducer, epics: contactConversationsEpicBindings },
  conversationMessages: {
    reducer: conversationMessagesReducer,
    epics: { ...conversationMessagesEpicBindings, ...conversationMessagesUpkeepBindings },
  },
  conversationSummary: { reducer: conversationSummaryReducer, epics: generateConversationSummary },
  conversations: { reducer: conversationsReducer, epics: conversationsEpicBindings },
  createdBys: { reducer: createdBysReducer },
  engageFolders: { reducer: engageFoldersReducer, epics: fetchOpenCounts },
  entityStories: {
    reducer: entityStoriesReducer,
    epics: { ...entityStoriesEpicBindings, ...entityStoriesUpkeepBindings },
  },
  entityWatchers: { reducer: entityWatchersReducer, epics: entityWatchersEpicBindings },
  inboxCollisionsState: { reducer: inboxCollisionsReducer, epics: inboxCollisionsEpicBindings },
  entityTaggings: {
    reducer: entityTaggingsReducer,
    epics: { ...entityTaggingsEpicBindings, ...entityTaggingsUpkeepBindings },
  },
  inboxConversations: {
    reducer: inboxConversationsReducer,
    epics: { ...inboxConversationsEpicBindings, ...inboxConversationsUpkeepBindings },
  },
  members: { reducer: membersReducer, epics: membersEpicBindings },
  onlineMembers: { reducer: onlineMembersReducer, epics: onlineMembersEpicBindings },
  plannerPosts: { reducer: plannerPostsReducer, epics: plannerPostsEpicBindings },
  postGroups: { reducer: postGroupsReducer, epics: postGroupsEpicBindings },
  plannerViews: {
    reducer: plannerViewsReducer,
    epics: { ...plannerViewsEpicBindings, ...plannerViewsUpkeepBindings },
  },
  profileGroups: { reducer: profileGroupsReducer, epics: profileGroupsEpicBindings },
  profiles: { reducer: profilesReducer, epics: profilesEpicBindings },
  projects: { reducer: projectsReducer, epics: projectsEpicBindings },
  projectSections: {
    reducer: projectSectionsReducer,
    epics: { ...projectSectionsEpicBindings, ...projectSectionsUpkeepBindings },
  },
  macros: { reducer: macrosReducer, epics: macrosEpicBindings },
  navFolders: { reducer: navFoldersReducer, epics: navFoldersEpicBindings },
  medias: { reducer: mediasReducer },
  rejectionReasons: { reducer: rejectionReasonsReducer, epics: rejectionReasonsEpicBindings },
  spacePrefs: { reducer: spacePrefsReducer },
  spaces: { reducer: spacesReducer, epics: { ...spacesEpicBindings, ...spacesUpkeepBindings } },
  stories: { reducer: storiesReducer },
  tags: { reducer: tagsReducer, epics: tagsEpicBindings },
  translate: { reducer: translateReducer, epics: translateEpicBindings },
  urlShortnerDomain: { reducer: urlShortnerDomainsReducer, epics: urlShortnerDomainsEpicBindings },
  userGroups: { reducer: userGroupsReducer, epics: userGroupsEpicBindings },
  organizations: { reducer: organizationsReducer, epics: organizationsEpicBindings },
} satisfies Slices;
