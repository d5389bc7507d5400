import type { ConversationPatch, ReplyAnswer } from '@/api/engageServices';
import type { ApiError } from '@/api/http/ApiError';
import type {
  Assignee,
  Conversation,
  ConversationReply,
  ConversationState,
  StoredConversation,
} from '@/shared/records/conversation';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type ConversationRead = { id: string; isRead?: boolean };
type ManyConversations = { spaceId: string; conversationIds: string[] };

export const conversationsActions = {
  ...entityActionsBuilder('@conversations')<StoredConversation>(),

  /** With `isRead` the conversation counts as read from now on. */
  ...requestActions('@conversations/fetchItem')<
    ConversationRead,
    StoredConversation,
    { meta: { restart?: boolean } | undefined }
  >(),
  fetchItemIfMissing: createActionFactory('@conversations/fetchItemIfMissing')<ConversationRead>(),

  /** A failure brings the conversation as it was before; nothing where it is not held. */
  ...requestActions('@conversations/simplePatch')<
    { id: string; params: ConversationPatch },
    StoredConversation,
    { failure: { conversation?: StoredConversation; error: ApiError } }
  >(),
  /** With a `sectionId` the member reads the conversation by way of a project. */
  ...requestActions('@conversations/sendReply')<
    { id: string; reply: ConversationReply },
    ReplyAnswer,
    { meta: { sectionId?: string } | undefined }
  >(),
  ...requestActions('@conversations/updateCustomProperty')<
    { entityId: string; fieldId: string; value: unknown },
    StoredConversation
  >(),

  ...requestActions('@conversations/bulkStateChange')<
    ManyConversations & { state: ConversationState; snoozedUntil?: string },
    Conversation[]
  >(),
  ...requestActions('@conversations/bulkMoveInbox')<
    ManyConversations & { engageInboxId: string },
    Conversation[]
  >(),
  ...requestActions('@conversations/bulkCustomFieldsUpdate')<
    ManyConversations & { customFields: Record<string, unknown> },
    Conversation[]
  >(),
  ...requestActions('@conversations/bulkAssign')<
    ManyConversations & { assignedTo: Assignee | null },
    Conversation[]
  >(),

  /** More have changed at once than one would read one by one: whoever lists them reads its list. */
  manyChanged: createActionFactory('@conversations/manyChanged')(),

  /** Nothing answers it yet. */
  ...requestActions('@conversations/shareViaEmail')<unknown, unknown>(),

  syncInit: createActionFactory('@conversations/syncInit')(),
  syncCancel: createActionFactory('@conversations/syncCancel')(),
};
