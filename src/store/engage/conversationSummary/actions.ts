import { entityActionsBuilder, requestActions } from '@/store/core/actions';

export type ConversationSummaryEntity = { id: string; summary?: string };

export const conversationSummaryActions = {
  ...entityActionsBuilder('@conversationSummary')<ConversationSummaryEntity>(),

  /** Without `force` a summary that is held is not asked for again, and then nothing answers. */
  ...requestActions('@conversationSummary/fetchItem')<
    { id: string; force?: boolean },
    ConversationSummaryEntity
  >(),
};
