import type { ConversationState } from '@/shared/records/conversation';
import {
  dropSectionListingItems,
  isSectionListingRequery,
  mergeSectionListingPage,
} from '@/shared/utils/sectionListings';
import { sessionEndActions, spaceEndActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { projectsActions } from '../projects/actions';
import { reportWidgetsActions } from '../reportWidgets/actions';
import { statusUpdatesActions } from '../statusUpdates/actions';
import { statusUpdateIdsWithCreated, statusUpdateIdsWithDeleted } from '../statusUpdates/statusUpdateLists';
import { projectSectionsActions } from './actions';
import {
  type EngageInboxSectionEntity,
  engageInboxSectionEntity,
  isPostSectionEntity,
  type ProjectSectionEntity,
  type SectionThreadState,
} from './sectionEntities';

export type ProjectSectionsState = EntityState<ProjectSectionEntity>;

type SectionType = ProjectSectionEntity['type'];
type EntityOfType<Type extends SectionType> = Extract<ProjectSectionEntity, { type: Type }>;

/** The section, when it is of the expected kind. */
const sectionOf = <Type extends SectionType>(
  { entities }: ProjectSectionsState,
  id: string | null | undefined,
  type: Type,
) => {
  const section = entityOf(entities, id);
  return section?.type === type ? (section as EntityOfType<Type>) : undefined;
};

const threadReadOf = ({ conversationId, read = 'pending' }: SectionThreadState, id: string) =>
  conversationId === id ? read : 'pending';

/** A conversation that was closed, say, no longer belongs to the list of open ones. */
const isFilteredOut = ({ query }: EngageInboxSectionEntity, state: ConversationState | undefined) =>
  Boolean(query?.state) && query?.state !== state;

export const createProjectSectionsReducer = (
  initialState: ProjectSectionsState,
  adapter: EntityAdapter<ProjectSectionEntity>,
) => {
  const change = <Type extends SectionType>(
    state: ProjectSectionsState,
    section: EntityOfType<Type> | undefined,
    changes: Partial<EntityOfType<Type>>,
  ) => (section ? adapter.updateOne({ id: section.id, changes }, state) : state);

  const dropSectionConversations = (
    state: ProjectSectionsState,
    isDropped: (section: EngageInboxSectionEntity, conversationId: string) => boolean,
  ) => {
    const updates = entitiesOf(state.entities, state.ids).flatMap((section) => {
      if (section.type !== 'engageInbox') return [];
      const isGone = (id: string) => isDropped(section, id);
      const {
        items: conversationIds,
        count,
        dropped,
      } = dropSectionListingItems({ items: section.conversationIds, count: section.count }, isGone);
      if (dropped === 0) return [];
      const droppedIds = [...(section.droppedIds ?? []), ...section.conversationIds.filter(isGone)];
      return [{ id: section.id, changes: { conversationIds, count, droppedIds } }];
    });
    return adapter.updateMany(updates, state);
  };

  /** Drops conversations by the state that they have now. */
  const dropFilteredOut = (
    state: ProjectSectionsState,
    conversations: readonly { id: string; state?: ConversationState }[],
  ) => {
    const stateById = new Map(conversations.map((conversation) => [conversation.id, conversation.state]));
    return dropSectionConversations(
      state,
      (section, id) => stateById.has(id) && isFilteredOut(section, stateById.get(id)),
    );
  };

  const setThreadRead = (
    state: ProjectSectionsState,
    sectionId: string,
    conversationId: string,
    toNext: (read: SectionThreadState['read']) => SectionThreadState['read'],
  ) => {
    const section = sectionOf(state, sectionId, 'engageInbox');
    if (section?.thread.conversationId !== conversationId) return state;
    const current = section.thread.read ?? 'pending';
    const read = toNext(current);
    return read === current ? state : change(state, section, { thread: { ...section.thread, read } });
  };

  const settleSectionThread = (
    state: ProjectSectionsState,
    {
      sectionId,
      conversationId,
      cursorType,
    }: { sectionId: string; conversationId: string; cursorType?: 'before' | 'after' },
    failed: boolean,
  ) => {
    const section = sectionOf(state, sectionId, 'engageInbox');
    if (section?.thread.conversationId !== conversationId) return state;
    const { failedCursorType: _earlier, ...thread } = section.thread;
    const failedCursorType = failed && cursorType ? { failedCursorType: cursorType } : undefined;
    return change(state, section, { thread: { ...thread, loading: false, failed, ...failedCursorType } });
  };

  const removePostIdsFromSections = (state: ProjectSectionsState, postIds: readonly string[]) =>
    adapter.updateMany(
      entitiesOf(state.entities, state.ids)
        .filter(isPostSectionEntity)
        .filter(({ entityIds }) => entityIds.some((id) => postIds.includes(id)))
        .map(({ id, entityIds }) => ({
          id,
          changes: { entityIds: entityIds.filter((postId) => !postIds.includes(postId)) },
        })),
      state,
    );

  const addWidgetId = (
    state: ProjectSectionsState,
    sectionId: string | null | undefined,
    widgetId: string,
  ) => {
    const section = sectionOf(state, sectionId, 'reportDashboard');
    if (!section || section.entityIds.includes(widgetId)) return state;
    return change(state, section, { entityIds: [...section.entityIds, widgetId] });
  };

  return (
    createEntityReducer(initialState, adapter, projectSectionsActions)
      .handleAction(
        [
          projectSectionsActions.fetchSectionPostsSuccess,
          projectSectionsActions.fetchSectionWidgetsSuccess,
          projectSectionsActions.fetchStatusUpdatesSuccess,
        ],
        (state, { payload: section }) => adapter.upsertOne(section, state),
      )

      // The conversations of an inbox
      .handleAction(projectSectionsActions.fetchSectionConversations, (state, { payload }) => {
        const { sectionId, query, after } = payload;
        const request = { query, loading: true, pagingMore: Boolean(after) };
        const section = sectionOf(state, sectionId, 'engageInbox');
        if (!section) return adapter.upsertOne(engageInboxSectionEntity(payload, request), state);
        const { failedAfter: _earlier, ...held } = section;
        const emptied = { conversationIds: [], cursor: {}, exhausted: false };
        return adapter.setOne(
          {
            ...held,
            ...(isSectionListingRequery(section.query, query, after) && emptied),
            ...request,
            failed: false,
            droppedIds: [],
          },
          state,
        );
      })
      .handleAction(
        projectSectionsActions.fetchSectionConversationsSuccess,
        (state, { payload: page, meta }) => {
          const section = sectionOf(state, page.id, 'engageInbox');
          if (!section) return adapter.upsertOne(page, state);
          const { droppedIds = [], thread } = section;
          const { items, count } = dropSectionListingItems(
            { items: page.conversationIds, count: page.count },
            (id) => droppedIds.includes(id),
          );
          const { items: conversationIds, cursor } = mergeSectionListingPage(
            { items: section.conversationIds, cursor: section.cursor },
            { items, cursor: page.cursor },
            Boolean(meta.payload.after),
            (id) => id,
          );
          return adapter.upsertOne({ ...page, thread, conversationIds, count, cursor, droppedIds }, state);
        },
      )
      .handleAction(projectSectionsActions.fetchSectionConversationsFail, (state, { meta }) =>
        change(state, sectionOf(state, meta.payload.sectionId, 'engageInbox'), {
          loading: false,
          failed: true,
          failedAfter: meta.payload.after ?? null,
        }),
      )
      .handleAction(projectSectionsActions.removeSectionConversation, (state, { payload }) => {
        const { sectionId, conversationId } = payload;
        return dropSectionConversations(
          setThreadRead(state, sectionId, conversationId, () => 'gone'),
          (section, id) => section.id === sectionId && id === conversationId,
        );
      })

      // The conversation that is open
      .handleAction(projectSectionsActions.readSectionConversation, (state, { payload }) => {
        const { sectionId, conversationId } = payload;
        const section = sectionOf(state, sectionId, 'engageInbox');
        if (section?.thread.conversationId === conversationId) {
          return setThreadRead(state, sectionId, conversationId, (read) =>
            read === 'found' ? 'found' : 'pending',
          );
        }
        const thread = { conversationId, loading: false, failed: false, read: 'pending' } as const;
        return change(state, section, { thread });
      })
      .handleAction(
        projectSectionsActions.readSectionConversationSuccess,
        (state, { payload: conversation, meta: { payload } }) =>
          dropSectionConversations(
            setThreadRead(state, payload.sectionId, conversation.id, () => 'found'),
            (section, id) =>
              section.id === payload.sectionId &&
              id === conversation.id &&
              isFilteredOut(section, conversation.state),
          ),
      )
      .handleAction(projectSectionsActions.readSectionConversationFail, (state, { payload: error, meta }) => {
        // Then the conversation has been taken out already.
        if (error.httpStatusCode === 404) return state;
        const { sectionId, conversationId } = meta.payload;
        return setThreadRead(state, sectionId, conversationId, (read) =>
          read === 'found' ? 'found' : 'failed',
        );
      })
      .handleAction(projectSectionsActions.fetchSectionConversationMessages, (state, { payload }) => {
        const { sectionId, conversationId, cursorType } = payload;
        const section = sectionOf(state, sectionId, 'engageInbox');
        if (cursorType === 'before' || !section) return state;
        const read = threadReadOf(section.thread, conversationId);
        return change(state, section, { thread: { conversationId, loading: true, failed: false, read } });
      })
      .handleAction(
        projectSectionsActions.fetchSectionConversationMessagesSuccess,
        (state, { meta: { payload } }) => {
          if (payload.cursorType !== 'before') return settleSectionThread(state, payload, false);
          // Newer messages that came by themselves make up for a first page that failed, but for no older one.
          const thread = sectionOf(state, payload.sectionId, 'engageInbox')?.thread;
          const isMadeUpFor = thread?.failed && !thread.loading && !thread.failedCursorType;
          return isMadeUpFor ? settleSectionThread(state, payload, false) : state;
        },
      )
      .handleAction(
        projectSectionsActions.fetchSectionConversationMessagesFail,
        (state, { meta: { payload } }) =>
          payload.cursorType === 'before' ? state : settleSectionThread(state, payload, true),
      )

      // Assets
      .handleAction(projectSectionsActions.fetchSectionAssets, (state, { payload }) => {
        const { sectionId: id, projectId } = payload;
        const request = { loading: true, failed: false, stale: false };
        const section = sectionOf(state, id, 'assets');
        if (section) return change(state, section, request);
        const empty = { assetIds: [], folderIds: [], pathIds: [], openFolderId: null, exhausted: false };
        return adapter.upsertOne({ id, projectId, type: 'assets', ...empty, ...request }, state);
      })
      .handleAction(projectSectionsActions.fetchSectionAssetsSuccess, (state, { payload: page, meta }) => {
        const section = sectionOf(state, page.id, 'assets');
        const fresh = { ...page, stale: section?.stale ?? false };
        if (!section || !meta.payload.request.skip) return adapter.upsertOne(fresh, state);
        const { folderIds, pathIds } = section;
        const assetIds = [...new Set([...section.assetIds, ...page.assetIds])];
        return adapter.upsertOne({ ...fresh, assetIds, folderIds, pathIds }, state);
      })
      .handleAction(projectSectionsActions.fetchSectionAssetsFail, (state, { meta }) =>
        change(state, sectionOf(state, meta.payload.sectionId, 'assets'), { loading: false, failed: true }),
      )
      .handleAction(projectSectionsActions.invalidateSectionAssets, (state, { payload }) =>
        change(state, sectionOf(state, payload.sectionId, 'assets'), { stale: true }),
      )

      // What members do elsewhere
      .handleAction(conversationsActions.simplePatchSuccess, (state, { payload: conversation, meta }) =>
        Object.hasOwn(meta.payload.params, 'engageInboxId')
          ? dropSectionConversations(state, (_section, id) => id === conversation.id)
          : dropFilteredOut(state, [conversation]),
      )
      .handleAction(conversationsActions.sendReplySuccess, (state, { payload: { conversation } }) =>
        dropFilteredOut(state, [conversation]),
      )
      .handleAction(
        [conversationsActions.bulkStateChangeSuccess, inboxConversationsActions.bulkStateChangeSuccess],
        (state, { payload: conversations }) => dropFilteredOut(state, conversations),
      )
      .handleAction(inboxConversationsActions.bulkMoveSuccess, (state, { payload: conversations }) => {
        const moved = new Set(conversations.map(({ id }) => id));
        return dropSectionConversations(state, (_section, id) => moved.has(id));
      })
      .handleAction(plannerPostsActions.deleteItemSuccess, (state, { payload: id }) =>
        removePostIdsFromSections(state, [id]),
      )
      .handleAction(
        [plannerPostsActions.bulkDeleteSuccess, plannerPostsActions.groupDeleteSuccess],
        (state, { payload: ids }) => removePostIdsFromSections(state, ids),
      )
      .handleAction(statusUpdatesActions.createStatusUpdateSuccess, (state, { payload: { id }, meta }) => {
        const section = sectionOf(state, meta.payload.sectionId, 'updates');
        const entityIds = section && statusUpdateIdsWithCreated(section.entityIds, id);
        return entityIds ? change(state, section, { entityIds }) : state;
      })
      .handleAction(statusUpdatesActions.deleteStatusUpdateSuccess, (state, { payload, meta }) => {
        const section = sectionOf(state, meta.payload.sectionId, 'updates');
        if (!section) return state;
        return change(state, section, {
          entityIds: statusUpdateIdsWithDeleted(section.entityIds, payload.statusUpdateId),
        });
      })
      .handleAction(
        [reportWidgetsActions.createItemSuccess, reportWidgetsActions.duplicateItemSuccess],
        (state, { payload: widget }) => addWidgetId(state, widget.sectionId, widget.id),
      )
      .handleAction(reportWidgetsActions.addOne, (state, { payload: { entity: widget } }) =>
        addWidgetId(state, widget.sectionId, widget.id),
      )
      .handleAction(reportWidgetsActions.deleteItemSuccess, (state, { payload: { widgetId, sectionId } }) => {
        const section = sectionOf(state, sectionId, 'reportDashboard');
        if (!section?.entityIds.includes(widgetId)) return state;
        return change(state, section, { entityIds: section.entityIds.filter((id) => id !== widgetId) });
      })
      .handleAction(projectsActions.deleteSectionSuccess, (state, { payload: { sectionId } }) =>
        adapter.removeOne(sectionId, state),
      )
      .handleAction(projectsActions.deleteProjectSuccess, (state, { payload }) =>
        adapter.removeMany(({ projectId }) => projectId === payload.projectId, state),
      )
      .handleAction([...spaceEndActions, sessionEndActions.clearLocalStorage], () => ({ ...initialState }))
  );
};
