import {
  catchError,
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  take,
  takeUntil,
  tap,
  throttleTime,
  withLatestFrom,
} from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { createEarlyChanges } from '@/store/core/realtime/earlyChanges';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { type OfSectionThread, projectSectionsActions } from './actions';
import { isSameThread, keyOf, readAnew, type ThreadById, whenThreadSyncEnds } from './sectionThread';

const {
  fetchSectionConversationMessages: fetchMessages,
  readSectionConversation,
  syncSectionThreadInit,
} = projectSectionsActions;

/** Follows what the service reports of the thread and its messages. */
export const syncSectionThreadMessages = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  threadById: ThreadById,
) => {
  const {
    CONVERSATION_MESSAGE_DELETED_PUSHER_EVENT: deleted,
    CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT: updated,
    CONVERSATION_UPDATED_PUSHER_EVENT: conversationUpdated,
  } = PusherConstants;
  const { fetchItem, upsertMany } = associatedMessagesActions;
  const early = createEarlyChanges();
  /** The thread that was opening when the connection came back: what was told until then is missing in it. */
  let cutOffKey: string | undefined;
  const messageEvents = (channel: PusherChannel) =>
    merge(...[updated, deleted].map((name) => pusher?.on<{ id: string }>(name, channel) ?? EMPTY));

  // The messages of a thread may be there before its conversation, with which the following begins.
  const noteWhileOpening$ = action$.pipe(
    isOfType(readSectionConversation),
    switchMap(({ payload: thread }) =>
      currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
        mergeMap((channel) =>
          merge(
            messageEvents(channel).pipe(tap(({ data }) => early.note(data.id))),
            (pusher ? whenJoined(pusher, channel) : EMPTY).pipe(
              tap(() => {
                cutOffKey = keyOf(thread);
              }),
            ),
          ),
        ),
        takeUntil(whenThreadSyncEnds(action$, thread)),
        catchError(() => EMPTY),
      ),
    ),
    ignoreElements(),
  );
  const follow = (thread: OfSectionThread, channel: PusherChannel) => {
    const changedBefore$ = threadById(thread.conversationId).pipe(
      take(1),
      mergeMap((held) => early.take(held?.messageIds ?? [])),
      map((id) => fetchItem(id)),
    );
    const wasCutOff = cutOffKey === keyOf(thread);
    cutOffKey = undefined;
    return merge(
      changedBefore$,
      wasCutOff ? readAnew(thread) : EMPTY,
      messageEvents(channel).pipe(
        withLatestFrom(threadById(thread.conversationId)),
        mergeMap(([{ eventName, data }, held]) => {
          const messageId = data.id;
          early.note(messageId);
          if (!held?.messageIds.includes(messageId)) return [];
          // The page brings what is newer, never the message itself.
          if (eventName === updated)
            return [fetchMessages({ ...thread, cursorType: 'before' }), fetchItem(messageId)];
          const messageIds = held.messageIds.filter((id) => id !== messageId);
          return [conversationMessagesActions.upsertOne({ ...held, messageIds })];
        }),
      ),
      action$.pipe(
        isOfType(upsertMany),
        mergeMap(({ payload: messages }) => early.take(messages.map(({ id }) => id))),
        map((id) => fetchItem(id)),
      ),
      // Reading it marks it as read, which may be told as a change again: hence no more than one in a while.
      merge(
        (pusher?.on(conversationUpdated, channel) ?? EMPTY).pipe(
          filter(({ data }) => data.id === thread.conversationId),
        ),
        action$.pipe(
          isOfType(readSectionConversation.fail),
          filter(
            ({ payload, meta }) => isSameThread(meta.payload, thread) && !isUnavailableApiError(payload),
          ),
        ),
      ).pipe(
        throttleTime(CommonConstants.API_SYNC_DELAY, undefined, { leading: true, trailing: true }),
        map(() => readSectionConversation(thread)),
      ),
      // What was told while the connection was lost never comes.
      (pusher ? whenJoined(pusher, channel) : EMPTY).pipe(mergeMap(() => readAnew(thread))),
    );
  };
  const follow$ = action$.pipe(
    isOfType(syncSectionThreadInit),
    mergeMap(({ payload: thread }) =>
      currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
        mergeMap((channel) => follow(thread, channel)),
        takeUntil(whenThreadSyncEnds(action$, thread)),
        catchError(() => EMPTY),
      ),
    ),
  );
  return merge(noteWhileOpening$, follow$);
};
