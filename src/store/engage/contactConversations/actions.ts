import { entityActionsBuilder, requestActions } from '@/store/core/actions';

/** The conversations with one contact, in the service's order. */
export type ContactConversationList = { id: string; conversationIds: string[] };

export const contactConversationsActions = {
  ...entityActionsBuilder('@contactConversations')<ContactConversationList>(),

  ...requestActions('@contactConversations/fetchItem')<string, ContactConversationList>(),
};
