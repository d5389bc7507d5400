// `storiesSelectors` is read through `entityStoriesSelectors` only.

export { associatedMessagesSelectors } from '@/store/engage/associatedMessages/slice';
export { contactConversationsSelectors } from '@/store/engage/contactConversations/slice';
export { contactsSelectors } from '@/store/engage/contacts/slice';
export { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
export { conversationSummarySelectors } from '@/store/engage/conversationSummary/slice';
export { conversationsSelectors } from '@/store/engage/conversations/slice';
export { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
export { navFoldersSelectors } from '@/store/engage/navFolders/slice';
export { mediasSelectors } from '@/store/publish/medias/slice';
export { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
export { actorsSelectors } from '@/store/workspace/actors/slice';
export { createdBysSelectors } from '@/store/workspace/createdBys/slice';
export { entityStoriesSelectors } from '@/store/workspace/entityStories/slice';
export { entityTaggingsSelectors } from '@/store/workspace/entityTaggings/slice';
export { entityWatchersSelectors } from '@/store/workspace/entityWatchers/slice';
export { membersSelectors } from '@/store/workspace/members/slice';
export { onlineMembersSelectors } from '@/store/workspace/onlineMembers/slice';
export { organizationSelectors } from '@/store/workspace/organizations/slice';
export { profileGroupsSelectors } from '@/store/workspace/profileGroups/slice';
export { profilesSelectors } from '@/store/workspace/profiles/slice';
export { spacePrefsSelectors } from '@/store/workspace/spacePrefs/slice';
export { spacesSelectors } from '@/store/workspace/spaces/slice';
export { tagsSelectors } from '@/store/workspace/tags/slice';
export { translateSelectors } from '@/store/workspace/translate/slice';
export { userSelectors } from '@/store/workspace/user/slice';
export { userGroupsSelectors } from '@/store/workspace/userGroups/slice';
