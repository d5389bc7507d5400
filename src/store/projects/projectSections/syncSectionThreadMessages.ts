import {
  catchError,
  EMPTY,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { type OfSectionThread, projectSectionsActions } from './actions';
import { type ThreadById, whenThreadSyncEnds } from './sectionThread';

const { fetchSectionConversationMessages, syncSectionThreadInit } = projectSectionsActions;

const {
  CONVERSATION_MESSAGE_DELETED_PUSHER_EVENT: deleted,
  CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT: updated,
} = PusherConstants;

export const isMessageUpdate = (eventName: string) => eventName === updated;

export const messageEvents = (pusher: PusherService | undefined, channel: PusherChannel) =>
  merge(...[updated, deleted].map((name) => pusher?.on<{ id: string }>(name, channel) ?? EMPTY));

/** Work on the channel of the current space, until the thread is left or followed anew. */
export const onThreadChannel = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  thread: OfSectionThread,
  work: (channel: PusherChannel) => Observable<StoreAction>,
) =>
  currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
    switchMap(work),
    takeUntil(whenThreadSyncEnds(action$, thread)),
    catchError(() => EMPTY),
  );

/** Follows what the service reports of the messages in the thread. */
export const syncSectionThreadMessages = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  threadById: ThreadById,
) =>
  action$.pipe(
    isOfType(syncSectionThreadInit),
    mergeMap(({ payload: thread }) =>
      onThreadChannel(action$, pusher, spaceId$, thread, (channel) =>
        messageEvents(pusher, channel).pipe(
          withLatestFrom(threadById(thread.conversationId)),
          mergeMap(([{ eventName, data }, held]): StoreAction[] => {
            if (!held?.messageIds.includes(data.id)) return [];
            if (isMessageUpdate(eventName))
              return [fetchSectionConversationMessages({ ...thread, cursorType: 'before' })];
            const messageIds = held.messageIds.filter((id) => id !== data.id);
            return [conversationMessagesActions.upsertOne({ ...held, messageIds })];
          }),
        ),
      ),
    ),
  );
