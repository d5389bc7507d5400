import { EMPTY, expand, map, type Observable, toArray } from 'rxjs';
import type { ApiListResponse } from '@/api/http/ApiListResponse';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { AssociatedMessage, ConversationThread } from '@/shared/records/message';
import { metaToPaging } from '@/shared/utils/paging';
import { type EntityActions, isActionOf, type StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';
import { associatedMessagesActions } from '../associatedMessages/actions';
import type { ThreadDirection } from './actions';

/** Of several pages that were read in one go, only the last one tells whether more is to come. */
type ThreadPage = ApiListResponse<AssociatedMessage> & { isLastFull?: boolean };

export const mIds = (messages: readonly AssociatedMessage[]) => messages.map(({ id }) => id);

/** The first place of an id counts. */
export const joinIds = (first: readonly string[], second: readonly string[]) => [
  ...new Set([...first, ...second]),
];

const LIMIT = CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT;

const isFullPage = ({ data, isLastFull = data.length >= LIMIT }: ThreadPage) => isLastFull;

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

/**
 * The newest page and, one by one, those below it, as far down as the thread reaches here. A message that was changed or
 * purged while nobody told stands in any of them.
 */
export const readHeldPages = (
  readPage: (after?: string) => Observable<ThreadPage>,
  held: ConversationThread | undefined,
): Observable<ThreadPage> => {
  const { length: heldCount } = held?.messageIds ?? [];
  const oldestId = held?.messageIds.at(-1);
  let readCount = 0;
  const isDeepEnough = ({ data }: ThreadPage) => {
    readCount += data.length;
    // One page more than before: what is new has pushed the rest down.
    return readCount >= heldCount + LIMIT || data.length === 0 || data.some(({ id }) => id === oldestId);
  };
  return readPage().pipe(
    expand((page) => (page.meta?.after && !isDeepEnough(page) ? readPage(page.meta.after) : EMPTY)),
    toArray(),
    map((pages) => ({
      data: pages.flatMap(({ data }) => data),
      meta: { ...pages[0]!.meta, after: pages.at(-1)!.meta?.after },
      isLastFull: isFullPage(pages.at(-1)!),
    })),
  );
};

/** The thread without what lies below its newest page: nobody knows whether that is still true. */
export const newestOf = (thread: ConversationThread): ConversationThread =>
  thread.messageIds.length > LIMIT
    ? {
        ...thread,
        messageIds: thread.messageIds.slice(0, LIMIT),
        paging: { cursor: { before: thread.paging.cursor.before } },
        canLoadMore: true,
      }
    : thread;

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

/** A copy inside another message may tell less than the one that is held, but not that it has been purged. */
const isPurged = ({ deletedBy }: AssociatedMessage) => deletedBy?.isPurgeRequest === true;

const isNews = (copy: AssociatedMessage, held: AssociatedMessage | undefined) =>
  !held || (isPurged(copy) && !isPurged(held));

/** What a page brings beside its messages: their tags, and those that they answer, up to the first one held. */
export const threadPageEntityActions = (
  messages: readonly AssociatedMessage[],
  stored: EntityMap<AssociatedMessage>,
  actions: StoreAction[] = [],
): StoreAction[] => {
  for (const { id, parentMessage, taggings } of messages) {
    actions.push(entityTaggingsActions.upsertOne({ id, taggings: taggings ?? [] }));
    if (parentMessage && isNews(parentMessage, entityOf(stored, parentMessage.id))) {
      actions.push(associatedMessagesActions.upsertOne(parentMessage));
      threadPageEntityActions([parentMessage], stored, actions);
    }
  }
  return actions;
};

const BESIDE_MESSAGES: readonly EntityActions[] = [entityTaggingsActions, associatedMessagesActions];

/** What a few new messages bring along. */
const FEW_ACTIONS = 8;

/** Of many, one action for each kind of record: every action costs a copy of all that is held. */
export const inFewActions = (actions: readonly StoreAction[]): readonly StoreAction[] => {
  if (actions.length <= FEW_ACTIONS) return actions;
  return BESIDE_MESSAGES.flatMap(({ upsertMany, upsertOne }): StoreAction[] => {
    const single = actions.filter(isActionOf(upsertOne));
    return single.length > 1 ? [upsertMany(single.map(({ payload }) => payload.entity))] : single;
  });
};
