import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  mergeMap,
  type Observable,
  of,
  take,
  withLatestFrom,
} from 'rxjs';
import type { ConversationApiService, ReplyAnswer } from '@/api/engageServices';
import { drafts } from '@/core/drafts/drafts';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import { presentFields } from '@/shared/utils/presentFields';
import { isActionOf, type RequestCreator, type StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { whenOrganizationEnds, whenSliceResets } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import {
  bringsRecord,
  changesRecord,
  changesRecords,
  write,
  writeEach,
  writeFields,
} from '@/store/core/requests';
import { sendOnce } from '@/store/core/sendOnce';
import { readById, spacelessIdReads } from '@/store/core/spacelessReads';
import { entityWatchersActions } from '../../workspace/entityWatchers/actions';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationsActions } from './actions';
import { conversationsUtils } from './conversationsUtils';
import type { ReplyFinder } from './findReply';
import { liveChanges, reread } from './liveChanges';
import type { ConversationsState } from './reducer';

type State$ = Observable<ConversationsState>;

const {
  bulkAssign,
  bulkCustomFieldsUpdate,
  bulkMoveInbox,
  bulkStateChange,
  fetchItem,
  fetchItemIfMissing,
  sendReply,
  simplePatch,
  updateCustomProperty,
} = conversationsActions;
const { normalizeConversationItem, upsertConversations } = conversationsUtils;

const storeOne = (conversation: Conversation, succeed: (entity: StoredConversation) => StoreAction) => {
  const { entity, lastMessagesAction } = normalizeConversationItem(conversation);
  return [lastMessagesAction, succeed(entity)];
};

/** A reply that the thread does not show yet brings no messages. */
const storeReply = (
  { newMessages, ...answer }: ReplyAnswer,
  succeed: (answer: ReplyAnswer) => StoreAction,
) => [...upsertConversations([answer.conversation]), succeed({ ...answer, newMessages: newMessages ?? [] })];

const changesMany =
  <P extends { conversationIds: string[] }>(
    request: RequestCreator<Conversation[], P>,
    call: (conversationApi: ConversationApiService, payload: P) => Observable<Conversation[]>,
  ) =>
  (action$: Action$, conversationApi: ConversationApiService) =>
    writeEach(
      action$,
      request,
      ({ payload }) =>
        call(conversationApi, payload).pipe(
          changesRecords(payload.conversationIds, (id) => conversationApi.getConversation(id)),
        ),
      {
        until: whenOrganizationEnds(action$),
        results: (conversations, succeed) => [...upsertConversations(conversations), succeed(conversations)],
      },
    );

export const conversationsEpics = {
  fetchItem: (action$: Action$, state$: State$, conversationApi: ConversationApiService) => {
    const read = readById(
      state$,
      fetchItem,
      (id, { payload }) => conversationApi.getConversation(id, payload.isRead),
      {
        idOf: ({ payload }) => payload.id,
        results: (conversation: Conversation, succeed) => {
          const { id, watchers } = conversation;
          const [lastMessages, success] = storeOne(conversation, succeed);
          return [lastMessages, entityWatchersActions.upsertOne({ id, watchers: watchers ?? [] }), success];
        },
      },
    );
    return action$.pipe(
      isOfType(fetchItem),
      mergeMap(
        rereadOverlapping(action$, (action: ReturnType<typeof fetchItem>) =>
          read(action).pipe(
            withLatestFrom(state$),
            concatMap(([answer, { reads }]) => {
              const { id, isRead } = action.payload;
              // The newer read that took over may have been answered before this one marked the conversation as read.
              const isMissed =
                isRead &&
                isActionOf(fetchItem.success, answer) &&
                answer.payload.isRead === false &&
                !spacelessIdReads.accepts({ reads }, id, action);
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
      mergeMap(([action, { entities }]) => {
        const { id, params } = action.payload;
        const { state, isPriority } = params;
        const held = entityOf(entities, id);
        // Where nobody tells what it has become. Without any news, the inbox would take it for leaving for good.
        const asAsked: StoredConversation = { ...held, id, ...presentFields({ state, isPriority }) };
        const readAnew = () =>
          defer(() => conversationApi.getConversation(id)).pipe(
            bringsRecord(id),
            catchError(() => of(asAsked)),
          );
        const patch = write(
          simplePatch,
          () =>
            conversationApi
              .simplePatch(id, params)
              .pipe(changesRecord<Conversation | StoredConversation>(id, readAnew)),
          {
            until: whenSliceResets(state$),
            results: (conversation, succeed) =>
              conversation === asAsked ? [succeed(asAsked)] : storeOne(conversation as Conversation, succeed),
            failure: (error) => ({ conversation: held, error }),
          },
        );
        return rereadOverlapping(action$, patch)(action);
      }),
    ),

  sendReply: (
    action$: Action$,
    conversationApi: ConversationApiService,
    findReply: ReplyFinder = () => () => EMPTY,
  ) =>
    writeEach(
      action$,
      sendReply,
      // The draft hears how it ended also when nobody else does any more: a sent text must never be found as unsent.
      ({ payload: { id, reply }, meta }) => {
        // Without the conversation in it, an answer does not tell that the customer has been answered.
        const answer$ = conversationApi
          .sendReply(id, reply)
          .pipe(bringsRecord(id, (answer) => answer.conversation));
        const draft = drafts.of(id, 'reply');
        return draft.deliver(reply.text, answer$, sendOnce(draft, findReply(id, meta?.sectionId)));
      },
      { until: whenOrganizationEnds(action$), results: storeReply },
    ),

  updateCustomProperty: (action$: Action$, conversationApi: ConversationApiService) =>
    writeFields(action$, updateCustomProperty, conversationApi, (id) => conversationApi.getConversation(id), {
      until: whenOrganizationEnds(action$),
      results: storeOne,
    }),

  bulkStateChange: changesMany(
    bulkStateChange,
    (conversationApi, { spaceId, conversationIds, state, snoozedUntil }) =>
      conversationApi.bulkStateChange(spaceId, conversationIds, state, snoozedUntil),
  ),
  bulkMoveInbox: changesMany(bulkMoveInbox, (conversationApi, { spaceId, conversationIds, engageInboxId }) =>
    conversationApi.bulkMoveInbox(spaceId, conversationIds, engageInboxId),
  ),
  bulkCustomFieldsUpdate: changesMany(
    bulkCustomFieldsUpdate,
    (conversationApi, { spaceId, conversationIds, customFields }) =>
      conversationApi.bulkCustomFieldsUpdate(spaceId, conversationIds, customFields),
  ),
  bulkAssign: changesMany(bulkAssign, (conversationApi, { spaceId, conversationIds, assignedTo }) =>
    conversationApi.bulkAssign(spaceId, conversationIds, assignedTo),
  ),

  syncInit: liveChanges,
};
