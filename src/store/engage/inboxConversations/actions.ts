import type {
  Assignee,
  Conversation,
  ConversationState,
  InboxConversationsQuery,
  StoredConversation,
} from '@/shared/records/conversation';
import type { EngageDateRange } from '@/shared/records/engageFolder';
import type { Paging } from '@/shared/utils/paging';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** `count`: how many conversations the listing has in all. */
export type InboxPage = { items: StoredConversation[]; count: number; paging: Paging };

/** Either what the member has chosen, or everything that the listing holds. */
type InboxSelection = { spaceId: string; isAllInboxSelected?: boolean };

export const inboxConversationsActions = {
  ...entityActionsBuilder('@inboxConversations')<StoredConversation>(),

  // Each takes the id of the current space.
  /** `isRepeated`: nobody has asked for it just now, so nobody is told how it ends. */
  ...requestActions('@inboxConversations/fetchItems')<
    string,
    InboxPage,
    { meta: { isRepeated: boolean } | undefined }
  >(),
  ...requestActions('@inboxConversations/sync')<string, InboxPage>(),
  syncInit: createActionFactory('@inboxConversations/syncInit')<string>(),
  syncCancel: createActionFactory('@inboxConversations/syncCancel')<string>(),

  clear: createActionFactory('@inboxConversations/clear')(),
  clearPendingIds: createActionFactory('@inboxConversations/clearPendingIds')(),
  updatePaging: createActionFactory('@inboxConversations/updatePaging')<Paging>(),
  /** Changes the fields that are there, and empties the list. */
  updateQuery: createActionFactory('@inboxConversations/updateQuery')<
    Partial<InboxConversationsQuery> & { dateRange?: EngageDateRange }
  >(),
  /** Follows the choice of a folder, whose item's id it takes. */
  updateCurrentEngageFolder: createActionFactory('@inboxConversations/updateCurrentEngageFolder')<string>(),
  updateSelectedConvIds: createActionFactory('@inboxConversations/updateSelectedConvIds')<string[]>(),

  ...requestActions('@inboxConversations/bulkAssign')<
    InboxSelection & { assignedTo: Assignee | null },
    Conversation[]
  >(),
  ...requestActions('@inboxConversations/bulkStateChange')<
    InboxSelection & { state: ConversationState; snoozedUntil?: string },
    Conversation[]
  >(),
  ...requestActions('@inboxConversations/bulkMove')<
    InboxSelection & { engageInboxId: string },
    Conversation[]
  >(),
  ...requestActions('@inboxConversations/bulkUpdate')<
    InboxSelection & { customFields: Record<string, unknown> },
    Conversation[]
  >(),
};
