import type { ConversationThread } from '@/shared/records/message';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** "before" leads to newer messages, "after" to older ones; without it the newest page replaces the thread. */
export type ThreadDirection = 'before' | 'after';

export const conversationMessagesActions = {
  ...entityActionsBuilder('@conversationMessages')<ConversationThread>(),

  /** `isAnew` reads the newest page again, whatever is held, and keeps the older ones that it joins. */
  ...requestActions('@conversationMessages/fetchItems')<
    { id: string; cursorType?: ThreadDirection; isAnew?: boolean },
    ConversationThread
  >(),

  syncInit: createActionFactory('@conversationMessages/syncInit')<{ id: string }>(),
  syncCancel: createActionFactory('@conversationMessages/syncCancel')<{ id: string }>(),
};
