import { filter, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { AssociatedMessage, ConversationThread } from '@/shared/records/message';
import type { EntityMap } from '@/store/core/entityAdapter';
import { type Action$, apiActionsPoll, concatMapByKey, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationMessagesActions, type ThreadDirection } from './actions';
import { inFewActions, mergeThreadPage, readHeldPages, threadPageEntityActions } from './threadPages';

const { fetchItems, stateLoading, syncCancel, syncInit } = conversationMessagesActions;

export const conversationMessagesEpics = {
  fetchItems: (
    action$: Action$,
    threadOf: (id: string) => Observable<ConversationThread | undefined>,
    messagesApi: ConversationMessagesApiService,
    messages$: Observable<EntityMap<AssociatedMessage>>,
  ) => {
    const readPage = (id: string, page: Partial<Record<ThreadDirection, string>> = {}) =>
      messagesApi.fetchConversationMessages(id, {
        limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT,
        ...page,
      });
    const readPages = (
      { id, cursorType, isAnew }: ReturnType<typeof fetchItems>['payload'],
      thread?: ConversationThread,
    ) => {
      if (isAnew) return readHeldPages((after) => readPage(id, after ? { after } : undefined), thread);
      const cursor = cursorType && thread?.paging.cursor[cursorType];
      return readPage(id, cursor ? { [cursorType]: cursor } : undefined);
    };
    return action$.pipe(
      isOfType(fetchItems),
      concatMapByKey(
        ({ payload }) => payload.id,
        (action) => {
          const { id, cursorType, isAnew } = action.payload;
          const readFrom = (atStart?: ConversationThread) =>
            read(
              action$,
              fetchItems,
              () => readPages(action.payload, atStart).pipe(withLatestFrom(threadOf(id), messages$)),
              {
                loading: stateLoading,
                results: ([page, now, stored], succeed) => {
                  const direction = isAnew ? undefined : cursorType;
                  const { item, messages } = mergeThreadPage(id, page, direction, atStart, now);
                  return [
                    ...inFewActions(threadPageEntityActions(messages, stored)),
                    succeed(item),
                    associatedMessagesActions.upsertMany(messages),
                  ];
                },
              },
            );
          return threadOf(id).pipe(
            take(1),
            mergeMap((atStart) => rereadOverlapping(action$, readFrom(atStart))(action)),
          );
        },
      ),
    );
  },

  /** Asks for newer messages time and again, until told otherwise or refused. */
  syncInit: (action$: Action$) =>
    action$.pipe(
      isOfType(syncInit),
      mergeMap(({ payload: { id } }) =>
        apiActionsPoll(
          action$,
          fetchItems({ id, cursorType: 'before' }),
          fetchItems.success,
          fetchItems.fail,
          action$.pipe(
            isOfType([syncInit, syncCancel]),
            filter(({ payload }) => payload.id === id),
          ),
          CommonConstants.API_SYNC_DELAY,
        ),
      ),
    ),
};
