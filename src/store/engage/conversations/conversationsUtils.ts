import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import type { StoreAction } from '@/store/core/actions';
import {
  extractNormalizedEntitiesMainEntities,
  extractNormalizedEntitiesSubEntities,
  normalizeEntity,
} from '@/store/core/normalizeEntity';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { conversationsActions } from './actions';

/** A read that marks a conversation as read must not be answered by one that does not. */
export const conversationReadKey = ({ id, isRead }: { id: string; isRead?: boolean }) =>
  isRead ? `${id}:read` : id;

/** A single record is complete: without an assignee, nobody is assigned any more. */
export const completeConversation = <T extends Pick<Conversation, 'assignedTo'>>(conversation: T): T => ({
  ...conversation,
  assignedTo: conversation.assignedTo ?? null,
});

const normalizeConversationsList = (conversations: readonly Conversation[]) => {
  const normalized = conversations.map((conversation) => normalizeEntity(conversation, ['lastMessage']));
  const lastMessages = extractNormalizedEntitiesSubEntities(normalized, 'lastMessage').filter(
    (message) => message != null,
  );
  return {
    entities: extractNormalizedEntitiesMainEntities(normalized) as StoredConversation[],
    lastMessagesAction:
      lastMessages.length > 0 ? associatedMessagesActions.upsertMany(lastMessages) : undefined,
  };
};

/** How conversations are kept: each with the id of its last message, which lies with the other messages. */
export const conversationsUtils = {
  normalizeConversationItem: (conversation: Conversation) => {
    const { entities, lastMessagesAction } = normalizeConversationsList([conversation]);
    return { entity: entities[0]!, lastMessagesAction };
  },

  normalizeConversationsList,

  upsertConversations: (conversations: readonly Conversation[]): StoreAction[] => {
    const { entities, lastMessagesAction } = normalizeConversationsList(conversations);
    return [...(lastMessagesAction ? [lastMessagesAction] : []), conversationsActions.upsertMany(entities)];
  },
};
