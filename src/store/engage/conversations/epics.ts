import {
  catchError,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  withLatestFrom,
} from 'rxjs';
import type { ConversationApiService, ReplyAnswer } from '@/api/engageServices';
import { drafts } from '@/core/drafts/drafts';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType, switchMapByKey, switchTimer } from '@/store/core/operators';
import { currentSpaceChannel } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { whenSliceResets, write, writeEach } from '@/store/core/requests';
import { createSpacelessIdReader } from '@/store/core/spacelessReads';
import { entityWatchersActions } from '../../workspace/entityWatchers/actions';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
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

  /** One lane for each field: an edit replaces only the one of the same field that still waits. */
  updateCustomProperty: (action$: Action$, state$: State$, conversationApi: ConversationApiService) =>
    action$.pipe(
      isOfType(updateCustomProperty),
      switchMapByKey(
        ({ payload }) => JSON.stringify([payload.entityId, payload.fieldId]),
        (action) =>
          of(action).pipe(
            switchTimer(
              write(
                updateCustomProperty,
                ({ payload: { entityId, fieldId, value } }) =>
                  conversationApi.updateCustomProperty(entityId, fieldId, value),
                { until: whenSliceResets(state$), results: storeOne },
              ),
            ),
          ),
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

  /** Reads again what the service reports as changed, of what is held here. */
  syncInit: (
    action$: Action$,
    pusher: PusherService | undefined,
    spaceId$: Observable<string | undefined>,
    conversations$: Observable<EntityMap<StoredConversation>>,
    messages$: Observable<EntityMap<AssociatedMessage>>,
  ) => {
    const changedIds = (eventName: string, channel: PusherChannel, held$: Observable<EntityMap<unknown>>) =>
      (pusher?.on<{ id?: string }>(eventName, channel) ?? EMPTY).pipe(
        map(({ data }) => data.id),
        withLatestFrom(held$),
        filter((pair): pair is [string, EntityMap<unknown>] => entityOf(pair[1], pair[0]) !== undefined),
        map(([id]) => id),
      );
    const { CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT, CONVERSATION_UPDATED_PUSHER_EVENT } = PusherConstants;
    const listen = () =>
      currentSpaceChannel(pusher, spaceId$, 'engageChannel').pipe(
        mergeMap((channel) =>
          merge(
            changedIds(CONVERSATION_UPDATED_PUSHER_EVENT, channel, conversations$).pipe(
              map((id) => fetchItem({ id }, { restart: true })),
            ),
            changedIds(CONVERSATION_MESSAGE_UPDATED_PUSHER_EVENT, channel, messages$).pipe(
              map((id) => associatedMessagesActions.fetchItem(id)),
            ),
          ),
        ),
        catchError(() => EMPTY),
      );
    return action$.pipe(
      isOfType([syncInit, syncCancel]),
      switchMap((action) => (isActionOf(syncInit, action) ? listen() : EMPTY)),
    );
  },
};
