import type { ConversationState } from '@/shared/records/conversation';
import {
  dropSectionListingItems,
  isSectionListingRequery,
  mergeSectionListingPage,
} from '@/shared/utils/sectionListings';
import type { ActionOf } from '@/store/core/actions';
import type { EntityAdapter } from '@/store/core/entityAdapter';
import type { conversationsActions } from '@/store/engage/conversations/actions';
import type { Own, OwnFailure, OwnSuccess } from './actions';
import { isFilteredOut, type ProjectSectionsState, type SectionChanges, sectionOf } from './sectionChanges';
import { engageInboxSectionEntity, type ProjectSectionEntity } from './sectionEntities';

type State = ProjectSectionsState;
type Changed = { id: string; state?: ConversationState };

/** The list of conversations in an inbox section. */
export const createInboxHandlers = (
  adapter: EntityAdapter<ProjectSectionEntity>,
  { change, dropSectionConversations }: SectionChanges,
) => {
  /** Drops conversations by the state that they have now. */
  const dropFilteredOut = (state: State, conversations: readonly Changed[]) => {
    const stateById = new Map(conversations.map((conversation) => [conversation.id, conversation.state]));
    return dropSectionConversations(
      state,
      (section, id) => stateById.has(id) && isFilteredOut(section, stateById.get(id)),
    );
  };

  return {
    conversationsSectionFetching: (state: State, { payload }: Own<'fetchSectionConversations'>) => {
      const { sectionId, query, after } = payload;
      const request = { query, loading: true, pagingMore: Boolean(after) };
      const section = sectionOf(state, sectionId, 'engageInbox');
      if (!section) return adapter.upsertOne(engageInboxSectionEntity(payload, request), state);
      const { failedAfter: _earlier, ...held } = section;
      const emptied = { conversationIds: [], cursor: {}, exhausted: false };
      const rows = isSectionListingRequery(section.query, query, after) ? emptied : undefined;
      return adapter.setOne({ ...held, ...rows, ...request, failed: false, droppedIds: [] }, state);
    },

    conversationsSectionFetched: (
      state: State,
      { payload: page, meta }: OwnSuccess<'fetchSectionConversations'>,
    ) => {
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

    conversationsSectionFailed: (state: State, { meta }: OwnFailure<'fetchSectionConversations'>) =>
      change(state, sectionOf(state, meta.payload.sectionId, 'engageInbox'), {
        loading: false,
        failed: true,
        failedAfter: meta.payload.after ?? null,
      }),

    conversationPatched: (
      state: State,
      { payload: conversation, meta }: ActionOf<typeof conversationsActions.simplePatch.success>,
    ) =>
      Object.hasOwn(meta?.payload.params ?? {}, 'engageInboxId')
        ? dropSectionConversations(state, (_section, id) => id === conversation.id)
        : dropFilteredOut(state, [conversation]),

    conversationReplied: (state: State, { payload }: { payload: { conversation: Changed } }) =>
      dropFilteredOut(state, [payload.conversation]),

    conversationsStateChanged: (state: State, { payload: conversations }: { payload: Changed[] }) =>
      dropFilteredOut(state, conversations),

    conversationsMoved: (state: State, { payload: conversations }: { payload: Changed[] }) => {
      const moved = new Set(conversations.map(({ id }) => id));
      return dropSectionConversations(state, (_section, id) => moved.has(id));
    },
  };
};
