// Written by `npm run catalogues`.

export { AssociatedMessagesSelectors } from '@/store/engage/associatedMessages/selectors';
export { ContactConversationsSelectors } from '@/store/engage/contactConversations/selectors';
export { ContactsSelectors } from '@/store/engage/contacts/selectors';
export { ConversationMessagesSelectors } from '@/store/engage/conversationMessages/selectors';
export { ConversationSummarySelectors } from '@/store/engage/conversationSummary/selectors';
export { ConversationsSelectors } from '@/store/engage/conversations/selectors';
export { EngageFoldersSelectors } from '@/store/engage/engageFolders/selectors';
export { InboxCollisionsSelectors } from '@/store/engage/inboxCollisions/selectors';
export { InboxConversationsSelectors } from '@/store/engage/inboxConversations/selectors';
export { MacrosSelectors } from '@/store/engage/macros/selectors';
export { NavFoldersSelectors } from '@/store/engage/navFolders/selectors';
export { AssetsSelectors } from '@/store/projects/assets/selectors';
export { ProjectSectionsSelectors } from '@/store/projects/projectSections/selectors';
export { ProjectsSelectors } from '@/store/projects/projects/selectors';
export { ApprovalWorkflowsSelectors } from '@/store/publish/approvalWorkflows/selectors';
export { CategoriesSelectors } from '@/store/publish/categories/selectors';
export { MediasSelectors } from '@/store/publish/medias/selectors';
export { PlannerPostsSelectors } from '@/store/publish/plannerPosts/selectors';
export { PlannerViewsSelectors } from '@/store/publish/plannerViews/selectors';
export { PostGroupsSelectors } from '@/store/publish/postGroups/selectors';
export { RejectionReasonsSelectors } from '@/store/publish/rejectionReasons/selectors';
export { UrlShortnerDomainsSelectors } from '@/store/publish/urlShortnerDomains/selectors';
export { ActorsSelectors } from '@/store/workspace/actors/selectors';
export { CreatedBysSelectors } from '@/store/workspace/createdBys/selectors';
export { EntityStoriesSelectors } from '@/store/workspace/entityStories/selectors';
export { EntityTaggingsSelectors } from '@/store/workspace/entityTaggings/selectors';
export { EntityWatchersSelectors } from '@/store/workspace/entityWatchers/selectors';
export { MembersSelectors } from '@/store/workspace/members/selectors';
export { OnlineMembersSelectors } from '@/store/workspace/onlineMembers/selectors';
export { OrganizationsSelectors } from '@/store/workspace/organizations/selectors';
export { ProfileGroupsSelectors } from '@/store/workspace/profileGroups/selectors';
export { ProfilesSelectors } from '@/store/workspace/profiles/selectors';
export { SpacePrefsSelectors } from '@/store/workspace/spacePrefs/selectors';
export { SpacesSelectors } from '@/store/workspace/spaces/selectors';
export { StoriesSelectors } from '@/store/workspace/stories/selectors';
export { TagsSelectors } from '@/store/workspace/tags/selectors';
export { TranslateSelectors } from '@/store/workspace/translate/selectors';
export { UserSelectors } from '@/store/workspace/user/selectors';
export { UserGroupsSelectors } from '@/store/workspace/userGroups/selectors';
export { BoardItemsSelectors } from '@/unmounted/store/boardItems/selectors';
export { BoardViewsSelectors } from '@/unmounted/store/boardViews/selectors';
export { BrandVoicesSelectors } from '@/unmounted/store/brandVoices/selectors';
export { CalendarEventsSelectors } from '@/unmounted/store/calendarEvents/selectors';
export { CalendarsSelectors } from '@/unmounted/store/calendars/selectors';
export {
  CustomVariablesSelectors,
  isCustomVariableInSpace,
} from '@/unmounted/store/customVariables/selectors';
export { LinkPresetsSelectors } from '@/unmounted/store/linkPresets/selectors';
export { PostMessagesSelectors } from '@/unmounted/store/postMessages/selectors';
export { ReportSectionsSelectors } from '@/unmounted/store/reportSections/selectors';
export { ReportsSelectors } from '@/unmounted/store/reports/selectors';
export { ReportTemplatesSelectors } from '@/unmounted/store/reportTemplates/selectors';
export { ReportWidgetInsightsSelectors } from '@/unmounted/store/reportWidgetInsights/selectors';
export { ReportWidgetsSelectors } from '@/unmounted/store/reportWidgets/selectors';
export { DezovuzisSelectors } from '@/unmounted/store/wicklinks/selectors';
