import {
  BehaviorSubject,
  catchError,
  combineLatest,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import type { StoredConversation } from '@/shared/records/conversation';
import type { ConversationThread } from '@/shared/records/message';
import { pauseAfter } from '@/shared/utils/pauseAfter';
import { isActionOf, type RequestCreator, type StoreAction } from '@/store/core/actions';
import { type Action$, apiActionsRace, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { conversationsActions } from '../conversations/actions';
import { conversationMessagesActions } from './actions';
import { newestOf } from './threadPages';

const { close, fetchItems, open, upsertOne } = conversationMessagesActions;

/** Dispatches a request until its answer is the last word, with pauses that grow. */
const persist = (
  action$: Action$,
  request: RequestCreator,
  toStart: (earlier: number) => StoreAction,
  isLastWord: (answer: StoreAction) => boolean = () => true,
  earlier = 0,
): Observable<StoreAction> =>
  defer(() => {
    const start = toStart(earlier);
    const { fail$, success$ } = apiActionsRace(action$, start, request.success, request.fail);
    const pause$ = earlier > 0 ? timer(pauseAfter(earlier)) : of(0);
    const next$ = merge(
      success$.pipe(filter((answer) => !isLastWord(answer))),
      fail$.pipe(filter(({ payload }) => !isUnavailableApiError(payload))),
    );
    return merge(
      next$.pipe(
        take(1),
        mergeMap(() => persist(action$, request, toStart, isLastWord, earlier + 1)),
      ),
      pause$.pipe(map(() => start)),
    );
  });

/**
 * While a member reads a thread: what it lacks is asked for until it stands there, and only then the conversation counts
 * as read. The conversation names its newest message; the page that brings it may get lost.
 */
export const openThreads = (
  action$: Action$,
  conversationOf: (id: string) => Observable<StoredConversation | undefined>,
  threadOf: (id: string) => Observable<ConversationThread | undefined>,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
): Observable<StoreAction> => {
  const whileOpen = (id: string) => {
    const readAnew = fetchItems({ id, cursorType: 'before', isAnew: true });
    /** A message that the newest page lacks as well: it is gone. */
    const goneId$ = new BehaviorSubject<string | undefined>(undefined);
    const open$ = combineLatest([conversationOf(id), threadOf(id), goneId$]).pipe(
      map(([conversation, thread, goneId]) => {
        const { lastMessage } = conversation ?? {};
        const isThere = !lastMessage || lastMessage === goneId || thread?.messageIds.includes(lastMessage);
        return { conversation, thread, lackedId: isThere ? undefined : lastMessage };
      }),
    );

    const answer$ = action$.pipe(
      isOfType([fetchItems.success, fetchItems.fail]),
      filter(({ meta }) => meta.payload.id === id),
    );
    const hasFailedAtFirst$ = answer$.pipe(take(1), filter(isActionOf(fetchItems.fail)));
    // What has happened while no event could come may stand in any page.
    const isBack$ = currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
      switchMap((channel) => (pusher ? whenJoined(pusher, channel) : EMPTY)),
      catchError(() => EMPTY),
    );
    const whole$ = merge(hasFailedAtFirst$.pipe(map(() => 1)), isBack$.pipe(map(() => 0))).pipe(
      switchMap((earlier) => persist(action$, fetchItems, () => ({ ...readAnew }), undefined, earlier)),
    );

    const newest$ = answer$.pipe(
      filter(isActionOf(fetchItems.success)),
      take(1),
      switchMap(() => open$),
      map(({ lackedId }) => lackedId),
      distinctUntilChanged(),
      switchMap((lackedId) =>
        lackedId
          ? persist(
              action$,
              fetchItems,
              (earlier) => (earlier > 0 ? { ...readAnew } : fetchItems({ id, cursorType: 'before' })),
              ({ meta }) => {
                if (meta.payload.isAnew) goneId$.next(lackedId);
                return meta.payload.isAnew;
              },
            )
          : EMPTY,
      ),
    );

    const read$ = open$.pipe(
      map(({ conversation, lackedId, thread }) =>
        conversation && !conversation.isRead && thread && !lackedId
          ? `${conversation.updatedAt} ${conversation.lastMessage}`
          : undefined,
      ),
      distinctUntilChanged(),
      switchMap((version) =>
        version
          ? persist(action$, conversationsActions.fetchItem, () =>
              conversationsActions.fetchItem({ id, isRead: true }),
            )
          : EMPTY,
      ),
    );

    const cut$ = threadOf(id).pipe(
      take(1),
      mergeMap((thread) => (thread && newestOf(thread) !== thread ? [upsertOne(newestOf(thread))] : [])),
    );
    return merge(cut$, whole$, newest$, read$);
  };

  return action$.pipe(
    isOfType(open),
    mergeMap(({ payload: { id } }) =>
      whileOpen(id).pipe(
        takeUntil(
          action$.pipe(
            isOfType([open, close]),
            filter(({ payload }) => payload.id === id),
          ),
        ),
      ),
    ),
  );
};
