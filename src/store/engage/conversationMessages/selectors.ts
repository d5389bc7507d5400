import type { ConversationThread } from '@/shared/records/message';
import type { EntityId } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { AssociatedMessagesSelectors } from '../associatedMessages/selectors';
import type { ConversationMessagesState } from './reducer';

export class ConversationMessagesSelectors extends BaseEntitySelectors<
  ConversationThread,
  ConversationMessagesState
> {
  constructor(
    state: RootSelector<ConversationMessagesState>,
    private readonly messages: AssociatedMessagesSelectors,
  ) {
    super(state);
  }

  /** The messages of a conversation in the order of its thread, without those that have moved to another one. */
  conversationAssociatedMessages(conversationId: EntityId) {
    return this.cs([this.itemById(conversationId), this.messages.entities], (thread, messages) =>
      entitiesOf(messages, thread?.messageIds ?? []).filter(
        ({ associatedConversations: homes }) => !homes || homes.includes(conversationId),
      ),
    );
  }

  canLoadMore(conversationId: EntityId) {
    return this.cs([this.itemById(conversationId)], (thread) => thread?.canLoadMore);
  }

  /** Nothing of the thread is there, since it could not be read. */
  failedById(conversationId: EntityId) {
    return this.cs([this.state], ({ failedIds }) => failedIds?.includes(conversationId) ?? false);
  }
}
