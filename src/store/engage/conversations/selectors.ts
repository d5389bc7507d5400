import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import { isPurged } from '@/shared/utils/messages';
import type { EntityId } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { createJoinedEntities } from '@/store/core/joinedEntities';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { AssociatedMessagesSelectors } from '../associatedMessages/selectors';
import type { ConversationsState } from './reducer';

/** Hands out conversations with their last message. */
export class ConversationsSelectors extends BaseEntitySelectors<Conversation, ConversationsState> {
  constructor(state: RootSelector<ConversationsState>, messages: AssociatedMessagesSelectors) {
    super(
      state,
      createJoinedEntities(
        (root) => state(root)?.entities,
        messages.entities,
        (conversation: StoredConversation) => [conversation.lastMessage],
        (conversation, all): Conversation => {
          const lastMessage = entityOf(all, conversation.lastMessage);
          // Its words also stand in the row of the list, which nobody reads again because of it.
          return {
            ...conversation,
            lastMessage,
            ...(lastMessage && isPurged(lastMessage) && { summary: '' }),
          };
        },
      ),
    );
  }

  read(id: EntityId | undefined) {
    return this.cs([this.state], (state) => (id ? entityOf(state?.reads ?? {}, id) : undefined));
  }
}
