import type { ConversationThread } from '@/shared/records/message';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** "before" leads to newer messages, "after" to older ones; without it the newest page replaces the thread. */
export type ThreadDirection = 'before' | 'after';

export const conversationMessagesActions = {
  ...entityActionsBuilder('@conversationMessages')<ConversationThread>(),

  /** `isAnew` reads all pages again that are held. */
  ...requestActions('@conversationMessages/fetchItems')<
    { id: string; cursorType?: ThreadDirection; isAnew?: boolean },
    ConversationThread
  >(),

  /** From now on the member reads this thread: it is kept whole, and the conversation counts as read with it. */
  open: createActionFactory('@conversationMessages/open')<{ id: string }>(),
  close: createActionFactory('@conversationMessages/close')<{ id: string }>(),

  syncInit: createActionFactory('@conversationMessages/syncInit')<{ id: string }>(),
  syncCancel: createActionFactory('@conversationMessages/syncCancel')<{ id: string }>(),
};
