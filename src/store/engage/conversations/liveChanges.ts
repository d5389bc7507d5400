import {
  combineLatest,
  defer,
  EMPTY,
  first,
  type MonoTypeOperatorFunction,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  timer,
  withLatestFrom,
} from 'rxjs';
import type { AssociatedMessage } from '@/shared/records/message';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import type { Action$ } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { whileWatched } from '@/store/core/realtime/whileWatched';
import { whenToReadAgain } from '@/store/core/rereads';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { conversationMessagesActions } from '../conversationMessages/actions';
import { conversationsActions } from './actions';
import type { ConversationsState } from './reducer';

const { fetchItem, manyChanged } = conversationsActions;

export const reread = (id: string) => fetchItem({ id }, { restart: true });

const FEW = 5;
const MOMENT_MS = 1_000;

/**
 * Lets a few conversations be read one by one, and tells once of all others that change in the same moment: a colleague
 * has cleared an inbox, or the member was away for long. The open one is always read.
 */
const fewOrMany =
  (conversations$: Observable<ConversationsState>): MonoTypeOperatorFunction<StoreAction> =>
  (changes$) =>
    defer(() => {
      let count = 0;
      const endMoment = () => {
        const hasMore = count > FEW;
        count = 0;
        return hasMore ? [manyChanged()] : [];
      };
      return changes$.pipe(
        withLatestFrom(conversations$),
        mergeMap(([change, { currentItemId }]) => {
          if (!isActionOf(fetchItem, change) || change.payload.id === currentItemId) return of(change);
          count += 1;
          return merge(
            count > FEW ? EMPTY : of(change),
            count === 1 ? timer(MOMENT_MS).pipe(mergeMap(endMoment)) : EMPTY,
          );
        }),
      );
    });

/** Reads again what the service reports as changed, of what is held here. */
export const liveChanges = (
  action$: Action$,
  pusher: PusherService | undefined,
  spaceId$: Observable<string | undefined>,
  conversations$: Observable<ConversationsState>,
  messages$: Observable<EntityMap<AssociatedMessage>>,
  /** Whether a page of conversations or messages is on its way. */
  isReading$: Observable<boolean>,
): Observable<StoreAction> => {
  // A page that is on its way may bring the record as it was before the change.
  const changedIds = (eventName: string, channel: PusherChannel, held$: Observable<EntityMap<unknown>>) =>
    (pusher?.on<{ id?: string }>(eventName, channel) ?? EMPTY).pipe(
      mergeMap(({ data: { id } }) =>
        combineLatest([held$.pipe(map((held) => entityOf(held, id) !== undefined)), isReading$]).pipe(
          first(([isHeld, isReading]) => isHeld || !isReading),
          mergeMap(([isHeld]) => (isHeld ? [id as string] : [])),
        ),
      ),
    );
  const {
    CONVERSATION_MESSAGE_DELETED_PUSHER_EVENT: messageDeleted,
    CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT: messageUpdated,
    CONVERSATION_UPDATED_PUSHER_EVENT: conversationUpdated,
  } = PusherConstants;
  const changes = (channel: PusherChannel): Observable<StoreAction> =>
    merge(
      changedIds(conversationUpdated, channel, conversations$.pipe(map(({ entities }) => entities))).pipe(
        map(reread),
      ),
      // A deleted message stays in its thread and says who took it back.
      ...[messageUpdated, messageDeleted].map((eventName) =>
        changedIds(eventName, channel, messages$).pipe(map((id) => associatedMessagesActions.fetchItem(id))),
      ),
      whenToReadAgain(
        action$,
        fetchItem,
        ({ payload }) => payload.id,
        ({ meta }) => meta?.restart === true,
      ).pipe(map(({ payload }) => reread(payload.id))),
      (pusher ? whenJoined(pusher, channel) : EMPTY).pipe(
        withLatestFrom(conversations$),
        mergeMap(([, { currentItemId: id }]) => (id ? [reread(id)] : [])),
      ),
    );

  return whileWatched(
    action$,
    conversationsActions,
    spaceId$,
    () => currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(mergeMap(changes)),
    // A message that is purged while its thread opens must not stand there.
    [conversationMessagesActions.open],
  ).pipe(fewOrMany(conversations$));
};
