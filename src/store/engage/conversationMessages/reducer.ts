import type { ConversationThread } from '@/shared/records/message';
import { organizationEntityActions } from '@/store/core/contextActions';
import { type EntityAdapter, type EntityState, entityOf } from '@/store/core/entityAdapter';
import { createEntityReducer } from '@/store/core/reducers';
import {
  type SpacelessState,
  spacelessIdReads,
  spacelessLifetimeEndActions,
} from '@/store/core/spacelessReads';
import { conversationsActions } from '../conversations/actions';
import { conversationMessagesActions } from './actions';
import { joinIds, mIds } from './threadPages';

export type ConversationMessagesState = EntityState<ConversationThread> & SpacelessState;

export const createConversationMessagesReducer = (
  initialState: ConversationMessagesState,
  adapter: EntityAdapter<ConversationThread>,
) =>
  createEntityReducer(initialState, adapter, conversationMessagesActions)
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
    })
    .handleAction(organizationEntityActions.setCurrentItemId, (state, { payload }) =>
      spacelessIdReads.setOrganization(state, initialState, payload.id),
    )
    .handleAction(spacelessLifetimeEndActions, (state) => spacelessIdReads.reset(state, initialState));
