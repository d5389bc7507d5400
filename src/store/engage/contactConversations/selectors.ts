import type { EntityId } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { ConversationsSelectors } from '../conversations/selectors';
import type { ContactConversationList } from './actions';
import type { ContactConversationsState } from './reducer';

export class ContactConversationsSelectors extends BaseEntitySelectors<
  ContactConversationList,
  ContactConversationsState
> {
  constructor(
    state: RootSelector<ContactConversationsState>,
    private readonly conversations: ConversationsSelectors,
  ) {
    super(state);
  }

  contactConversations(contactId: EntityId) {
    return this.cs([this.itemById(contactId), this.conversations.entities], (list, conversations) =>
      entitiesOf(conversations, list?.conversationIds ?? []),
    );
  }
}
