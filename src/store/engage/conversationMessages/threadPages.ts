import type { ApiListResponse } from '@/api/http/ApiListResponse';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { AssociatedMessage, ConversationThread } from '@/shared/records/message';
import { metaToPaging } from '@/shared/utils/paging';
import { type EntityActions, isActionOf, type StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';
import { associatedMessagesActions } from '../associatedMessages/actions';
import type { ThreadDirection } from './actions';

export type ThreadPage = ApiListResponse<AssociatedMessage>;

export const mIds = (messages: readonly AssociatedMessage[]) => messages.map(({ id }) => id);

/** The first place of an id counts. */
export const joinIds = (first: readonly string[], second: readonly string[]) => [
  ...new Set([...first, ...second]),
];

const isFullPage = ({ data }: ThreadPage) => data.length >= CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT;

/** A page as a thread of its own, or as a part of the one that is held. */
export const messageRelationEntities = (
  id: string,
  page: ThreadPage,
  merge?: { cursorType: ThreadDirection; oldEntity: ConversationThread },
): { item: ConversationThread; messages: AssociatedMessage[] } => {
  const { data: messages } = page;
  const ids = mIds(messages);
  const { cursor } = metaToPaging(page.meta);
  if (!merge) {
    const messageIds = joinIds(ids, []);
    return { item: { id, messageIds, paging: { cursor }, canLoadMore: isFullPage(page) }, messages };
  }
  const { cursorType, oldEntity } = merge;
  const held = oldEntity.messageIds;
  const messageIds = cursorType === 'before' ? joinIds(ids, held) : joinIds(held, ids);
  const newCursor = cursor[cursorType] ? { [cursorType]: cursor[cursorType] } : undefined;
  const item = {
    id,
    messageIds,
    paging: { cursor: { ...oldEntity.paging.cursor, ...newCursor } },
    canLoadMore:
      cursorType === 'before'
        ? oldEntity.canLoadMore
        : // At the end the service may give the last page again, however often it is asked.
          isFullPage(page) && messageIds.length > held.length,
  };
  return { item, messages };
};

/** Whether the newest page ends above what is held: between them are messages that neither has. */
export const leavesGap = (page: ThreadPage, held: ConversationThread | undefined) =>
  isFullPage(page) && !held?.messageIds.includes(page.data.at(-1)!.id);

/** The thread with the page in it. Replies that were sent while the page was on its way stay. */
export const mergeThreadPage = (
  id: string,
  page: ThreadPage,
  cursorType: ThreadDirection | undefined,
  atStart: ConversationThread | undefined,
  now: ConversationThread | undefined,
) => {
  if (atStart && now && cursorType) return messageRelationEntities(id, page, { cursorType, oldEntity: now });
  const { item, messages } = messageRelationEntities(id, page);
  const known = new Set([...(atStart?.messageIds ?? []), ...item.messageIds]);
  const sentMeanwhile = (now?.messageIds ?? []).filter((messageId) => !known.has(messageId));
  return { item: { ...item, messageIds: joinIds(sentMeanwhile, item.messageIds) }, messages };
};

/** What a page brings beside its messages: their tags, and those that they answer, up to the first one held. */
export const threadPageEntityActions = (
  messages: readonly AssociatedMessage[],
  stored: EntityMap<AssociatedMessage>,
  actions: StoreAction[] = [],
): StoreAction[] => {
  for (const { id, parentMessage, taggings = [] } of messages) {
    actions.push(entityTaggingsActions.upsertOne({ id, taggings }));
    if (parentMessage && !entityOf(stored, parentMessage.id)) {
      actions.push(associatedMessagesActions.upsertOne(parentMessage));
      threadPageEntityActions([parentMessage], stored, actions);
    }
  }
  return actions;
};

const BESIDE_MESSAGES: readonly EntityActions[] = [entityTaggingsActions, associatedMessagesActions];

/** The same in one action for each kind of record, since every action costs a copy of all that is held. */
export const inFewActions = (actions: readonly StoreAction[]): StoreAction[] =>
  BESIDE_MESSAGES.flatMap(({ upsertMany, upsertOne }): StoreAction[] => {
    const single = actions.filter(isActionOf(upsertOne));
    return single.length > 1 ? [upsertMany(single.map(({ payload }) => payload.entity))] : single;
  });
