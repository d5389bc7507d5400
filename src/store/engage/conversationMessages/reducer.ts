import type { ConversationThread } from '@/shared/records/message';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { conversationsActions } from '../conversations/actions';
import { conversationMessagesActions } from './actions';
import { joinIds, mIds } from './threadPages';

export type ConversationMessagesState = EntityState<ConversationThread> &
  SpacelessState & {
    /** Ids of the conversations that show nothing because their first page was refused. */
    failedIds?: string[];
  };

const { fetchItems } = conversationMessagesActions;

export const createConversationMessagesReducer = (
  initialState: ConversationMessagesState,
  adapter: EntityAdapter<ConversationThread>,
) => {
  const reducer = createEntityReducer(initialState, adapter, conversationMessagesActions)
    .handleAction(fetchItems, (state, { payload }) =>
      state.failedIds?.includes(payload.id)
        ? { ...state, failedIds: state.failedIds.filter((id) => id !== payload.id) }
        : state,
    )
    .handleAction(fetchItems.success, (state, { payload }) => adapter.upsertOne(payload, state))
    .handleAction(fetchItems.fail, (state, { meta }) => {
      const id = meta?.payload.id;
      return !id || entityOf(state.entities, id)
        ? state
        : { ...state, failedIds: [...(state.failedIds ?? []), id] };
    })
    .handleAction(conversationsActions.sendReply.success, (state, { payload }) => {
      const { id } = payload.conversation;
      const held = entityOf(state.entities, id)?.messageIds ?? [];
      return adapter.updateOne(
        { id, changes: { messageIds: joinIds(mIds(payload.newMessages), held) } },
        state,
      );
    });
  return dropWithOrganization(reducer, initialState);
};
