import { filter, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { AssociatedMessage, ConversationThread } from '@/shared/records/message';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { type Action$, apiActionsPoll, concatMapByKey, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationMessagesActions, type ThreadDirection } from './actions';
import { inFewActions, mergeThreadPage, threadPageEntityActions } from './threadPages';

const { fetchItems, fetchItemsFail, fetchItemsSuccess, stateLoading, syncCancel, syncInit } =
  conversationMessagesActions;

export const conversationMessagesEpics = {
  fetchItems: (
    action$: Action$,
    threads$: Observable<EntityMap<ConversationThread>>,
    messagesApi: ConversationMessagesApiService,
    messages$: Observable<EntityMap<AssociatedMessage>>,
  ) => {
    const readPage = (id: string, cursorType: ThreadDirection | undefined, thread?: ConversationThread) => {
      const cursor = cursorType && thread?.paging.cursor[cursorType];
      return messagesApi
        .fetchConversationMessages(id, {
          limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT,
          ...(cursor && { [cursorType]: cursor }),
        })
        .pipe(withLatestFrom(threads$, messages$));
    };
    return action$.pipe(
      isOfType(fetchItems),
      concatMapByKey(
        ({ payload }) => payload.id,
        (action) => {
          const { id, cursorType, isAnew } = action.payload;
          return threads$.pipe(
            take(1),
            mergeMap((threads) => {
              const atStart = entityOf(threads, id);
              return rereadOverlapping(
                action$,
                read(fetchItems, () => readPage(id, cursorType, isAnew ? undefined : atStart), {
                  loading: stateLoading,
                  results: ([page, threadsNow, stored], succeed) => {
                    const { item, messages } = mergeThreadPage(
                      id,
                      page,
                      cursorType,
                      atStart,
                      entityOf(threadsNow, id),
                    );
                    return [
                      ...inFewActions(threadPageEntityActions(messages, stored)),
                      succeed(item),
                      associatedMessagesActions.upsertMany(messages),
                    ];
                  },
                })(action),
              );
            }),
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
          fetchItemsSuccess,
          fetchItemsFail,
          action$.pipe(
            isOfType([syncInit, syncCancel]),
            filter(({ payload }) => payload.id === id),
          ),
          CommonConstants.API_SYNC_DELAY,
        ),
      ),
    ),
};
