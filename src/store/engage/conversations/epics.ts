import {
  catchError,
  combineLatest,
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  first,
  map,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  take,
  withLatestFrom,
} from 'rxjs';
import type { ConversationApiService, ReplyAnswer } from '@/api/engageServices';
import { drafts } from '@/core/drafts/drafts';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { whenSliceResets, write, writeEach, writeFields } from '@/store/core/requests';
import { createSpacelessIdReader, spacelessIdReads } from '@/store/core/spacelessReads';
import { entityWatchersActions } from '../../workspace/entityWatchers/actions';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationMessagesActions } from '../conversationMessages/actions';
import { conversationsActions } from './actions';
import { conversationsUtils } from './conversationsUtils';
import type { ConversationsState } from './reducer';

type State$ = Observable<ConversationsState>;

const {
  bulkAssign,
  bulkCustomFieldsUpdate,
  bulkMoveInbox,
  bulkStateChange,
  fetchItem,
  fetchItemFail,
  fetchItemIfMissing,
  fetchItemSuccess,
  sendReply,
  simplePatch,
  syncCancel,
  syncInit,
  updateCustomProperty,
} = conversationsActions;
const { normalizeConversationItem, upsertConversations } = conversationsUtils;

const reread = (id: string) => fetchItem({ id }, { restart: true });

const storeOne = (conversation: Conversation, succeed: (entity: StoredConversation) => StoreAction) => {
  const { entity, lastMessagesAction } = normalizeConversationItem(conversation);
  return [lastMessagesAction, succeed(entity)];
};

const storeMany = (
  conversations: Conversation[],
  succeed: (conversations: Conversation[]) => StoreAction,
) => [...upsertConversations(conversations), succeed(conversations)];

const storeReply = (answer: ReplyAnswer, succeed: (answer: ReplyAnswer) => StoreAction) => [
  ...upsertConversations([answer.conversation]),
  succeed(answer),
];

export const conversationsEpics = {
  fetchItem: (action$: Action$, state$: State$, conversationApi: ConversationApiService) => {
    const read = createSpacelessIdReader(state$);
    return action$.pipe(
      isOfType(fetchItem),
      withLatestFrom(state$),
      mergeMap(([action, state]) =>
        rereadOverlapping(
          action$,
          read(
            action,
            action.payload.id,
            state,
            (id) => conversationApi.getConversation(id, action.payload.isRead),
            (conversation, start) => {
              const { entity, lastMessagesAction } = normalizeConversationItem(conversation);
              const { id, watchers = [] } = conversation;
              return {
                related: [
                  ...(lastMessagesAction ? [lastMessagesAction] : []),
                  entityWatchersActions.upsertOne({ id, watchers }),
                ],
                result: fetchItemSuccess(entity, start),
              };
            },
            fetchItemFail,
          ).pipe(
            withLatestFrom(state$),
            concatMap(([answer, { reads }]) => {
              const { id, isRead } = action.payload;
              // The newer read that took over may have been answered before this one marked the conversation as read.
              const isMissed = isRead && !spacelessIdReads.accepts({ reads }, id, action);
              return isMissed ? [answer, reread(id)] : [answer];
            }),
          ),
        ),
      ),
    );
  },

  fetchItemIfMissing: (action$: Action$, entities$: Observable<EntityMap<StoredConversation>>) =>
    action$.pipe(
      isOfType(fetchItemIfMissing),
      withLatestFrom(entities$),
      filter(([{ payload }, entities]) => !entityOf(entities, payload.id)),
      map(([{ payload }]) => fetchItem(payload)),
    ),

  simplePatch: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    action$.pipe(
      isOfType(simplePatch),
      withLatestFrom(state$),
      mergeMap(([action, { entities }]) =>
        rereadOverlapping(
          action$,
          write(simplePatch, ({ payload }) => conversationApi.simplePatch(payload.id, payload.params), {
            until: whenSliceResets(state$),
            results: storeOne,
            failure: (error) => ({ conversation: entityOf(entities, action.payload.id), error }),
          })(action),
        ),
      ),
    ),

  sendReply: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      sendReply,
      // The draft hears how it ended also when nobody else does any more: a sent text must never be found as unsent.
      ({ payload: { id, reply } }) =>
        drafts.of(id, 'reply').deliver(reply.text, conversationApi.sendReply(id, reply)),
      { until: whenSliceResets(state$), results: storeReply },
    ),

  updateCustomProperty: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeFields(
      action$,
      updateCustomProperty,
      write(
        updateCustomProperty,
        ({ payload: { entityId, fieldId, value } }) =>
          conversationApi.updateCustomProperty(entityId, fieldId, value),
        { until: whenSliceResets(state$), results: storeOne },
      ),
    ),

  bulkStateChange: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      bulkStateChange,
      ({ payload: { spaceId, conversationIds, state, snoozedUntil } }) =>
        conversationApi.bulkStateChange(spaceId, conversationIds, state, snoozedUntil),
      { until: whenSliceResets(state$), results: storeMany },
    ),

  bulkMoveInbox: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      bulkMoveInbox,
      ({ payload: { spaceId, conversationIds, engageInboxId } }) =>
        conversationApi.bulkMoveInbox(spaceId, conversationIds, engageInboxId),
      { until: whenSliceResets(state$), results: storeMany },
    ),

  bulkCustomFieldsUpdate: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      bulkCustomFieldsUpdate,
      ({ payload: { spaceId, conversationIds, customFields } }) =>
        conversationApi.bulkCustomFieldsUpdate(spaceId, conversationIds, customFields),
      { until: whenSliceResets(state$), results: storeMany },
    ),

  bulkAssign: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      bulkAssign,
      ({ payload: { spaceId, conversationIds, assignedTo } }) =>
        conversationApi.bulkAssign(spaceId, conversationIds, assignedTo),
      { until: whenSliceResets(state$), results: storeMany },
    ),

  /**
   * Reads again what the service reports as changed, of what is held here. While nobody looks, changes are only noted,
   * and read once somebody looks again.
   */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    conversations$: Observable<ConversationsState>,
    messages$: Observable<EntityMap<AssociatedMessage>>,
    /** Whether a page of conversations or messages is on its way. */
    isReading$: Observable<boolean>,
  ) => {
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
    const { CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT, CONVERSATION_UPDATED_PUSHER_EVENT } = PusherConstants;
    const changes = (channel: PusherChannel): Observable<StoreAction> =>
      merge(
        changedIds(
          CONVERSATION_UPDATED_PUSHER_EVENT,
          channel,
          conversations$.pipe(map(({ entities }) => entities)),
        ).pipe(map(reread)),
        changedIds(CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT, channel, messages$).pipe(
          map((id) => associatedMessagesActions.fetchItem(id)),
        ),
        (pusher ? whenJoined(pusher, channel) : EMPTY).pipe(
          withLatestFrom(conversations$),
          mergeMap(([, { currentItemId: id }]) =>
            id
              ? [
                  reread(id),
                  conversationMessagesActions.fetchItems({ id, cursorType: 'before' }),
                  conversationMessagesActions.fetchItems({ id, cursorType: 'before', isAnew: true }),
                ]
              : [],
          ),
        ),
      );

    return defer(() => {
      let isWatched = false;
      const noted = new Map<string, StoreAction>();
      const changes$ = action$.pipe(
        isOfType(syncInit),
        take(1),
        switchMap(() => spaceId$.pipe(distinctUntilChanged())),
        switchMap(() => {
          noted.clear();
          return currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
            mergeMap(changes),
            catchError(() => EMPTY),
          );
        }),
        filter((change) => {
          if (!isWatched) noted.set(JSON.stringify([change.type, change.payload]), change);
          return isWatched;
        }),
      );
      const watching$ = action$.pipe(
        isOfType([syncInit, syncCancel]),
        mergeMap((action) => {
          isWatched = isActionOf(syncInit, action);
          if (!isWatched) return [];
          const missed = [...noted.values()];
          noted.clear();
          return missed;
        }),
      );
      return merge(watching$, changes$);
    });
  },
};
