import {
  defer,
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  take,
  tap,
  throttleTime,
  withLatestFrom,
} from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type Action$, isAnswer, isOfType } from '@/store/core/operators';
import { whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { createEarlyChanges } from '@/store/core/realtime/earlyChanges';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { type OfSectionThread, projectSectionsActions } from './actions';
import { isSameThread, keyOf, readAnew, type ThreadById } from './sectionThread';
import { isMessageUpdate, messageEvents, onThreadChannel } from './syncSectionThreadMessages';

const { readSectionConversation, syncSectionThreadCancel, syncSectionThreadInit } = projectSectionsActions;
const { fetchItem, upsertMany } = associatedMessagesActions;

/** A thread over which another screen lay is read again when the member is back, unless it was read since. */
const whenBack = (action$: Action$) =>
  defer(() => {
    const left = new Set<string>();
    return action$.pipe(
      isOfType([syncSectionThreadInit, syncSectionThreadCancel, readSectionConversation]),
      mergeMap((action) => {
        const { payload: thread } = action;
        const wasLeft = left.delete(keyOf(thread));
        if (isActionOf(syncSectionThreadCancel, action)) left.add(keyOf(thread));
        return wasLeft && isActionOf(syncSectionThreadInit, action) ? readAnew(thread) : [];
      }),
    );
  });

/** Reads of the open thread what its newer pages do not bring: changed messages, and what was told while nobody heard. */
export const keepSectionThread = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  threadById: ThreadById,
) => {
  const early = createEarlyChanges();
  /** The thread that was opening when the connection came back: what was told until then is missing in it. */
  let cutOffKey: string | undefined;
  const whenRejoined = (channel: PusherChannel) => (pusher ? whenJoined(pusher, channel) : EMPTY);

  // The messages of a thread may be there before its conversation, with which the following begins.
  const noteWhileOpening$ = action$.pipe(
    isOfType(readSectionConversation),
    switchMap(({ payload: thread }) =>
      onThreadChannel(action$, pusher, spaceId$, thread, (channel) =>
        merge(
          messageEvents(pusher, channel).pipe(tap(({ data }) => early.note(data.id))),
          whenRejoined(channel).pipe(
            tap(() => {
              cutOffKey = keyOf(thread);
            }),
          ),
        ).pipe(ignoreElements()),
      ),
    ),
  );

  const follow = (thread: OfSectionThread, channel: PusherChannel): Observable<StoreAction> => {
    const thread$ = threadById(thread.conversationId);
    const changedBefore$ = thread$.pipe(
      take(1),
      mergeMap((held) => early.take(held?.messageIds ?? [])),
    );
    const changedNow$ = messageEvents(pusher, channel).pipe(
      tap(({ data }) => early.note(data.id)),
      withLatestFrom(thread$),
      filter(([{ eventName, data }, held]) =>
        Boolean(isMessageUpdate(eventName) && held?.messageIds.includes(data.id)),
      ),
      map(([{ data }]) => data.id),
    );
    const broughtOld$ = action$.pipe(
      isOfType(upsertMany),
      mergeMap(({ payload: messages }) => early.take(messages.map(({ id }) => id))),
    );
    // Reading it marks it as read, which may be told as a change again: hence no more than one in a while.
    const conversationChanged$ = merge(
      (pusher?.on(PusherConstants.CONVERSATION_UPDATED_PUSHER_EVENT, channel) ?? EMPTY).pipe(
        filter(({ data }) => data.id === thread.conversationId),
      ),
      action$.pipe(
        isAnswer(readSectionConversation.fail),
        filter(({ payload, meta }) => isSameThread(meta.payload, thread) && !isUnavailableApiError(payload)),
      ),
    ).pipe(throttleTime(CommonConstants.API_SYNC_DELAY, undefined, { leading: true, trailing: true }));

    const wasCutOff = cutOffKey === keyOf(thread);
    cutOffKey = undefined;
    return merge(
      merge(changedBefore$, changedNow$, broughtOld$).pipe(map((id) => fetchItem(id))),
      wasCutOff ? readAnew(thread) : EMPTY,
      conversationChanged$.pipe(map(() => readSectionConversation(thread))),
      // What was told while the connection was lost never comes.
      whenRejoined(channel).pipe(mergeMap(() => readAnew(thread))),
    );
  };

  const follow$ = action$.pipe(
    isOfType(syncSectionThreadInit),
    mergeMap(({ payload: thread }) =>
      onThreadChannel(action$, pusher, spaceId$, thread, (channel) => follow(thread, channel)),
    ),
  );
  return merge(noteWhileOpening$, follow$, whenBack(action$));
};
