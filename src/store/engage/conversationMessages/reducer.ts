import type { ConversationThread } from '@/shared/records/message';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import { dropWithOrganization, type SpacelessState } from '@/store/core/spacelessReads';
import { conversationsActions } from '../conversations/actions';
import { conversationMessagesActions } from './actions';
import { joinIds, mIds } from './threadPages';

export type ConversationMessagesState = EntityState<ConversationThread> & SpacelessState;

export const createConversationMessagesReducer = (
  initialState: ConversationMessagesState,
  adapter: EntityAdapter<ConversationThread>,
) => {
  const reducer = createEntityReducer(initialState, adapter, conversationMessagesActions)
    .handleAction(conversationMessagesActions.fetchItemsSuccess, (state, { payload }) =>
      adapter.upsertOne(payload, state),
    )
    .handleAction(conversationsActions.sendReplySuccess, (state, { payload }) => {
      const { id } = payload.conversation;
      const held = entityOf(state.entities, id)?.messageIds ?? [];
      return adapter.updateOne(
        { id, changes: { messageIds: joinIds(mIds(payload.newMessages), held) } },
        state,
      );
    });
  return dropWithOrganization(reducer, initialState);
};
