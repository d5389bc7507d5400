import {
  concatMap,
  EMPTY,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  startWith,
  switchMap,
} from 'rxjs';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import type { Sent } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import type { AssociatedMessage } from '@/shared/records/message';
import { isActionOf, type RequestCreator } from '@/store/core/actions';
import { whenOrganizationEnds, whenSliceResets } from '@/store/core/lifetimes';
import { type Action$, concatMapByKey, isOfType } from '@/store/core/operators';
import { bringsRecord, changesRecord, read, write } from '@/store/core/requests';
import { askAgainWhen, whenSliceWritten, whenToReadAgain } from '@/store/core/rereads';
import { sendOnce } from '@/store/core/sendOnce';
import { readById } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';
import { associatedMessagesActions } from './actions';
import type { AssociatedMessagesState } from './reducer';
import { rereadOverlapping } from './rereadOverlapping';

const { executeMacroActions, fetchItem, likeItem, updateItem, updateSentiment } = associatedMessagesActions;

/** The tags of a message are kept with those of all other records. */
const tagsOf = ({ id, taggings }: AssociatedMessage) =>
  entityTaggingsActions.upsertOne({ id, taggings: taggings ?? [] });

const changesMessage = (messagesApi: ConversationMessagesApiService, id: string) =>
  changesRecord(id, () => messagesApi.fetchItem(id));

const whenMessageWritten = (action$: Action$, id: string) =>
  whenSliceWritten(action$, fetchItem).pipe(filter(({ payload }) => payload.id === id));

/** Writes run side by side: one on another message must never drop them. */
const writeEachMessage = <P>(
  action$: Action$,
  request: RequestCreator<AssociatedMessage, P>,
  send: (payload: P) => Observable<AssociatedMessage>,
) =>
  action$.pipe(
    isOfType(request),
    mergeMap(
      rereadOverlapping(
        action$,
        write(request, ({ payload }) => send(payload), { until: whenOrganizationEnds(action$) }),
      ),
    ),
  );

export const associatedMessagesEpics = {
  /** Asks again where it was refused: a message is read after a change that nothing else tells of. */
  fetchItem: (
    action$: Action$,
    messagesApi: ConversationMessagesApiService,
    /** Lets reads of one message share a request. */
    state$?: Observable<AssociatedMessagesState>,
  ) => {
    const ask = (id: string) =>
      askAgainWhen(whenMessageWritten(action$, id), () => messagesApi.fetchItem(id));
    const answer = state$
      ? readById(state$, fetchItem, ask)
      : read(action$, fetchItem, ({ payload: id }) => ask(id).pipe(bringsRecord(id)), {
          changed: NEVER,
          until: whenOrganizationEnds(action$),
        });
    return merge(
      action$.pipe(
        isOfType(fetchItem),
        mergeMap(answer),
        concatMap((action) =>
          isActionOf(fetchItem.success, action) ? [action, tagsOf(action.payload)] : [action],
        ),
      ),
      whenSliceResets(state$ ?? EMPTY).pipe(
        startWith(undefined),
        switchMap(() => whenToReadAgain(action$, fetchItem, ({ payload }) => payload)),
        map(({ payload: id }) => fetchItem(id)),
      ),
    );
  },

  updateSentiment: (action$: Action$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, updateSentiment, ({ id, sentiment }) =>
      messagesApi.updateEnrichments(id, sentiment).pipe(changesMessage(messagesApi, id)),
    ),

  updateItem: (action$: Action$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, updateItem, ({ id, data }) => {
      const change$ = messagesApi.updateMessageAction(id, data);
      if (data.action !== 'PRIVATE_REPLY') return change$.pipe(changesMessage(messagesApi, id));
      // A comment can be answered privately once, and then holds the answer.
      const find = ({ text }: Sent) =>
        messagesApi
          .fetchItem(id)
          .pipe(
            filter(({ privateReplyMessage }) => privateReplyMessage?.content?.text?.trim() === text?.trim()),
          );
      const draft = drafts.of(id, 'privateReply');
      return draft.deliver(data.privateReply, change$.pipe(bringsRecord(id)), sendOnce(draft, find));
    }),

  executeMacroAction: (action$: Action$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, executeMacroActions, ({ messageId, actions, macroId }) =>
      messagesApi.macroActions(messageId, actions, macroId).pipe(changesMessage(messagesApi, messageId)),
    ),

  /** In turn for each message, so that the service sees a member's change of mind in its order. */
  likeItem: (action$: Action$, messagesApi: ConversationMessagesApiService) => {
    const like = write(
      likeItem,
      ({ payload: { message, data } }) =>
        messagesApi.updateMessageAction(message.id, data).pipe(changesMessage(messagesApi, message.id)),
      {
        until: whenOrganizationEnds(action$),
        failure: (error, { payload: { message } }) => ({ error, message }),
      },
    );
    return action$.pipe(
      isOfType(likeItem),
      map((action) => ({ id: action.payload.message.id, answer$: like(action) })),
      concatMapByKey(
        ({ id }) => id,
        ({ answer$ }) => answer$,
      ),
    );
  },
};
