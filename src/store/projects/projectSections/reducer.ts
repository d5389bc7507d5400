import { sessionEndActions, spaceEndActions } from '@/store/core/contextActions';
import type { EntityAdapter } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { reportWidgetsActions } from '@/unmounted/store/reportWidgets/actions';
import { statusUpdatesActions } from '@/unmounted/store/statusUpdates/actions';
import { projectsActions } from '../projects/actions';
import { projectSectionsActions as own } from './actions';
import { createInboxHandlers } from './inboxHandlers';
import { createListHandlers } from './listHandlers';
import { createSectionChanges, type ProjectSectionsState } from './sectionChanges';
import type { ProjectSectionEntity } from './sectionEntities';
import { createThreadHandlers } from './threadHandlers';

export const createProjectSectionsReducer = (
  initialState: ProjectSectionsState,
  adapter: EntityAdapter<ProjectSectionEntity>,
) => {
  const changes = createSectionChanges(adapter);
  const inbox = createInboxHandlers(adapter, changes);
  const thread = createThreadHandlers(changes);
  const lists = createListHandlers(adapter, changes);

  return createEntityReducer(initialState, adapter, own)
    .handleAction(own.fetchSectionConversations, inbox.conversationsSectionFetching)
    .handleAction(own.fetchSectionConversationsSuccess, inbox.conversationsSectionFetched)
    .handleAction(own.fetchSectionConversationsFail, inbox.conversationsSectionFailed)
    .handleAction(conversationsActions.simplePatchSuccess, inbox.conversationPatched)
    .handleAction(conversationsActions.sendReplySuccess, inbox.conversationReplied)
    .handleAction(
      [conversationsActions.bulkStateChangeSuccess, inboxConversationsActions.bulkStateChangeSuccess],
      inbox.conversationsStateChanged,
    )
    .handleAction(inboxConversationsActions.bulkMoveSuccess, inbox.conversationsMoved)

    .handleAction(own.removeSectionConversation, thread.sectionConversationRemoved)
    .handleAction(own.readSectionConversation, thread.sectionConversationReading)
    .handleAction(own.readSectionConversationSuccess, thread.sectionConversationRead)
    .handleAction(own.readSectionConversationFail, thread.sectionConversationReadFailed)
    .handleAction(own.fetchSectionConversationMessages, thread.sectionThreadFetching)
    .handleAction(own.fetchSectionConversationMessagesSuccess, thread.sectionThreadFetched)
    .handleAction(own.fetchSectionConversationMessagesFail, thread.sectionThreadFailed)

    .handleAction(
      [own.fetchSectionPostsSuccess, own.fetchSectionWidgetsSuccess, own.fetchStatusUpdatesSuccess],
      lists.upsertSection,
    )
    .handleAction(own.fetchSectionAssets, lists.assetsSectionFetching)
    .handleAction(own.fetchSectionAssetsSuccess, lists.assetsSectionFetched)
    .handleAction(own.fetchSectionAssetsFail, lists.assetsSectionFailed)
    .handleAction(own.invalidateSectionAssets, lists.assetsSectionInvalidated)
    .handleAction(plannerPostsActions.deleteItemSuccess, lists.postDeleted)
    .handleAction(
      [plannerPostsActions.bulkDeleteSuccess, plannerPostsActions.groupDeleteSuccess],
      lists.postsDeleted,
    )
    .handleAction(statusUpdatesActions.createStatusUpdateSuccess, lists.statusUpdateCreated)
    .handleAction(statusUpdatesActions.deleteStatusUpdateSuccess, lists.statusUpdateDeleted)
    .handleAction(
      [reportWidgetsActions.createItemSuccess, reportWidgetsActions.duplicateItemSuccess],
      lists.widgetCreated,
    )
    .handleAction(reportWidgetsActions.addOne, lists.widgetAddedOne)
    .handleAction(reportWidgetsActions.deleteItemSuccess, lists.widgetDeleted)
    .handleAction(projectsActions.deleteSectionSuccess, lists.sectionDeleted)
    .handleAction(projectsActions.deleteProjectSuccess, lists.projectDeleted)

    .handleAction([...spaceEndActions, sessionEndActions.clearLocalStorage], () => ({ ...initialState }));
};
