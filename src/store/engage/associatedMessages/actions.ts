import type { ApiError } from '@/api/http/ApiError';
import type { Sentiment } from '@/shared/constants/EntityConstants';
import type { MacroAction } from '@/shared/records/macro';
import type { AssociatedMessage, MessageActionData } from '@/shared/records/message';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

export const associatedMessagesActions = {
  ...entityActionsBuilder('@associatedMessages')<AssociatedMessage>(),

  ...requestActions('@associatedMessages/fetchItem')<string, AssociatedMessage>(),
  ...requestActions('@associatedMessages/updateSentiment')<
    { id: string; sentiment: Sentiment },
    AssociatedMessage
  >(),
  ...requestActions('@associatedMessages/updateItem')<
    { id: string; data: MessageActionData },
    AssociatedMessage
  >(),
  /** Shows the like or reaction at once, and takes it back when it is refused. */
  ...requestActions('@associatedMessages/likeItem')<
    { message: AssociatedMessage; data: MessageActionData },
    AssociatedMessage,
    { failure: { error: ApiError; message: AssociatedMessage } }
  >(),
  ...requestActions('@associatedMessages/executeMacroActions')<
    { messageId: string; actions: MacroAction[]; macroId?: string },
    AssociatedMessage
  >(),

  toggleItemExpanded: createActionFactory('@associatedMessages/updateItemExpanded')<string>(),
};
