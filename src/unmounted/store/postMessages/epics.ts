/*
 * Turns actions about the messages under a message into service calls and store updates: reading
 * them, changing them in bulk and having the comments of a post resynced. A read goes out when the
 * relation is not loaded or a refetch is asked for, and its answer is split into taggings, the
 * relation, the messages and their conversations. A bulk change and a resync both end in
 * refetchPost, which sends a new fetchItems action through that same read. No state is kept here:
 * the epics draw on the action stream, the relation$ lookup and the service.
 */
import {
  catchError,
  concatMap,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  scan,
  startWith,
  take,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import type { StoredConversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import type { EntityId, StoreAction } from '@/store/core/actions';
import { spaceEntityActions } from '@/store/core/contextActions';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read, writeEach } from '@/store/core/requests';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { type PostMessageRelation, postMessagesActions } from './actions';

const { addNewMessages, bulkActions, fetchItems, resyncPostMessages, stateLoading } = postMessagesActions;

type MessagesApi = ConversationMessagesApiService;

const idOf = ({ id }: AssociatedMessage) => id;

/** How the messages under a message are kept: each once, beside the messages themselves. */
export const postMessageRelationEntities = (id: EntityId, messages: AssociatedMessage[]) => ({
  item: { id, messageIds: [...new Set(messages.map(idOf))], loaded: true },
  messages,
});

/**
 * The refetch flag gets past the loaded check in fetchItems, which would otherwise drop the read
 * for a post whose comments are already there.
 */
const refetchPost = (id: EntityId) => fetchItems({ id, isPost: true, refetch: true });

/** Another space may show other messages of the same post: what was asked for before its choice counts as not read. */
const isOfCurrentSpace = (action$: Action$) =>
  action$.pipe(
    isOfType(spaceEntityActions.setCurrentItemId),
    map(() => false),
    startWith(true),
  );

/** What has come under the message from now on: live posts get comments faster than a page of them can be read again. */
const addedTo = (action$: Action$, id: EntityId) =>
  action$.pipe(
    isOfType(addNewMessages),
    filter(({ payload }) => payload.id === id),
    scan<StoreAction, EntityId[]>((ids, { payload }) => [...ids, ...payload.messages.map(idOf)], []),
    startWith([]),
  );

/**
 * Messages without a primaryConversation give nothing: of three messages, one of them without, two
 * updates come out. Messages that share a conversation give one update each, in message order.
 */
const toConversationUpdates = (messages: readonly AssociatedMessage[]) =>
  messages.flatMap(({ primaryConversation }) => {
    const changes = primaryConversation as StoredConversation | undefined | null;
    return changes ? [{ id: changes.id, changes }] : [];
  });

export const postMessagesEpics = {
  fetchItems: (
    action$: Action$,
    relation$: (id: EntityId) => Observable<PostMessageRelation | undefined>,
    messagesApi: MessagesApi,
  ) =>
    action$.pipe(
      isOfType(fetchItems),
      mergeMap((action) =>
        relation$(action.payload.id).pipe(
          take(1),
          filter((relation) => !!action.payload.refetch || !relation?.loaded),
          map(() => action),
        ),
      ),
      mergeMap(
        read(
          action$,
          fetchItems,
          ({ payload: { id, isPost } }) =>
            (isPost ? messagesApi.fetchPostMessages(id) : messagesApi.fetchChildMessages(id)).pipe(
              withLatestFrom(isOfCurrentSpace(action$), addedTo(action$, id)),
            ),
          {
            changed: ({ payload: { id } }) =>
              action$.pipe(
                isOfType(bulkActions.success),
                filter(({ payload }) => payload === id),
              ),
            until: whenOrganizationEnds(action$),
            loading: stateLoading,
            // The loaded flag is the one at the moment of the answer: true, or false once a space
            // was chosen while the request ran. In the latter case the ids are still stored, but
            // the next fetchItems reads again.
            results: ([answer, loaded, added], succeed, { payload: { id } }) => {
              const { item, messages } = postMessageRelationEntities(id, answer);
              // Comments that came in while the request ran may be lacking in the answer, and
              // storing the answer alone would lose them. An answer of m2, m1, m2 with m3 and m1
              // added gives m2, m1, m3.
              const messageIds = [...new Set([...item.messageIds, ...added])];
              return [
                ...messages.map((message) =>
                  entityTaggingsActions.upsertOne({ id: message.id, taggings: message.taggings ?? [] }),
                ),
                succeed({ ...item, messageIds, loaded }),
                associatedMessagesActions.upsertMany(messages),
                conversationsActions.updateMany(toConversationUpdates(messages)),
              ];
            },
          },
        ),
      ),
    ),

  bulkActions: (action$: Action$, messagesApi: MessagesApi) =>
    writeEach(
      action$,
      bulkActions,
      // Without ids the service changes all of them: a selection that is missing is none.
      ({ payload: { messageId, action, isAllSelected, selectedMessageIds } }) =>
        messagesApi.bulkActions(messageId, action, isAllSelected ? undefined : (selectedMessageIds ?? [])),
      {
        until: whenOrganizationEnds(action$),
        // The answer itself is not used. The id goes out as the success payload, which fetchItems
        // compares with its own id in its changed option, and the fresh list comes from the read
        // that follows.
        results: (_answer, succeed, { payload: { messageId } }) => [
          succeed(messageId),
          refetchPost(messageId),
        ],
      },
    ),

  // The error is caught inside the inner stream, so a refusal ends that one resync without a
  // refetch. Caught after mergeMap, it would complete the epic and later resyncs would go unheard.
  resyncPostMessages: (action$: Action$, messagesApi: MessagesApi) =>
    action$.pipe(
      isOfType(resyncPostMessages),
      mergeMap(({ payload: id }) =>
        messagesApi.resyncPostComments(id).pipe(
          concatMap(() => [refetchPost(id)]),
          catchError(() => EMPTY),
          takeUntil(whenOrganizationEnds(action$)),
        ),
      ),
    ),
};
