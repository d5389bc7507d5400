import { spaceEndActions } from '@/store/core/contextActions';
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
    .handleAnswer(own.fetchSectionConversations.success, inbox.conversationsSectionFetched)
    .handleAnswer(own.fetchSectionConversations.fail, inbox.conversationsSectionFailed)
    .handleAction(conversationsActions.simplePatch.success, inbox.conversationPatched)
    .handleAction(conversationsActions.sendReply.success, inbox.conversationReplied)
    .handleAction(
      [conversationsActions.bulkStateChange.success, inboxConversationsActions.bulkStateChange.success],
      inbox.conversationsStateChanged,
    )
    .handleAction(inboxConversationsActions.bulkMove.success, inbox.conversationsMoved)

    .handleAction(own.removeSectionConversation, thread.sectionConversationRemoved)
    .handleAction(own.readSectionConversation, thread.sectionConversationReading)
    .handleAnswer(own.readSectionConversation.success, thread.sectionConversationRead)
    .handleAnswer(own.readSectionConversation.fail, thread.sectionConversationReadFailed)
    .handleAction(own.fetchSectionConversationMessages, thread.sectionThreadFetching)
    .handleAnswer(own.fetchSectionConversationMessages.success, thread.sectionThreadFetched)
    .handleAnswer(own.fetchSectionConversationMessages.fail, thread.sectionThreadFailed)

    .handleAction(
      [own.fetchSectionPosts.success, own.fetchSectionWidgets.success, own.fetchStatusUpdates.success],
      lists.upsertSection,
    )
    .handleAction(own.fetchSectionAssets, lists.assetsSectionFetching)
    .handleAnswer(own.fetchSectionAssets.success, lists.assetsSectionFetched)
    .handleAnswer(own.fetchSectionAssets.fail, lists.assetsSectionFailed)
    .handleAction(own.invalidateSectionAssets, lists.assetsSectionInvalidated)
    .handleAction(plannerPostsActions.deleteItem.success, lists.postDeleted)
    .handleAction(
      [plannerPostsActions.bulkDelete.success, plannerPostsActions.groupDelete.success],
      lists.postsDeleted,
    )
    .handleAnswer(statusUpdatesActions.createStatusUpdate.success, lists.statusUpdateCreated)
    .handleAnswer(statusUpdatesActions.deleteStatusUpdate.success, lists.statusUpdateDeleted)
    .handleAction(
      [reportWidgetsActions.createItem.success, reportWidgetsActions.duplicateItem.success],
      lists.widgetCreated,
    )
    .handleAction(reportWidgetsActions.addOne, lists.widgetAddedOne)
    .handleAction(reportWidgetsActions.deleteItem.success, lists.widgetDeleted)
    .handleAction(projectsActions.deleteSection.success, lists.sectionDeleted)
    .handleAction(projectsActions.deleteProject.success, lists.projectDeleted)

    .handleAction(spaceEndActions, () => ({ ...initialState }));
};
