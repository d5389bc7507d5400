import type { AssociatedMessage } from '@/shared/records/message';
import type { EntityId } from '@/store/core/actions';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

/** Which messages lie under a message: the comments of a post, or the answers to a comment. */
export type PostMessageRelation = {
  /** Of the message above. */
  id: EntityId;
  messageIds: EntityId[];
  loaded: boolean;
};

type ChildrenWish = { id: EntityId; isPost?: boolean; refetch?: boolean };

type ChildrenChange = {
  /** The message above. */
  messageId: EntityId;
  /** What is to change, as the service takes it. */
  action: object;
  isAllSelected?: boolean;
  selectedMessageIds?: EntityId[];
};

export const postMessagesActions = {
  ...entityActionsBuilder('@postMessages')<PostMessageRelation>(),
  ...requestActions('@postMessages/fetchItems')<ChildrenWish, PostMessageRelation>(),
  addNewMessages: createActionFactory('@postMessages/addNewMessages')<{
    id: EntityId;
    messages: AssociatedMessage[];
  }>(),
  /** Called with the id of the post. */
  resyncPostMessages: createActionFactory('@postMessages/resyncPostMessages')<EntityId>(),
  ...requestActions('@postMessages/bulkActions')<ChildrenChange, EntityId>(),
};
