import { concatMap, mergeMap, type Observable, take, withLatestFrom } from 'rxjs';
import type { ConversationApiService, ReplyAnswer } from '@/api/engageServices';
import { drafts } from '@/core/drafts/drafts';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import type { StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType } from '@/store/core/operators';
import { whenSliceResets, write, writeEach, writeFields } from '@/store/core/requests';
import { createSpacelessIdReader, spacelessIdReads } from '@/store/core/spacelessReads';
import { entityWatchersActions } from '../../workspace/entityWatchers/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationsActions } from './actions';
import { conversationsUtils } from './conversationsUtils';
import { liveChanges, reread } from './liveChanges';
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

  fetchItemIfMissing: (action$: Action$, storedOf: (id: string) => Observable<unknown>) =>
    action$.pipe(
      isOfType(fetchItemIfMissing),
      mergeMap(({ payload }) =>
        storedOf(payload.id).pipe(
          take(1),
          mergeMap((stored) => (stored ? [] : [fetchItem(payload)])),
        ),
      ),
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

  syncInit: liveChanges,
};
