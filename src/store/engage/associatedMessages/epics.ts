import {
  concatMap,
  filter,
  map,
  merge,
  mergeMap,
  type Observable,
  startWith,
  switchMap,
  withLatestFrom,
} from 'rxjs';
import type { ConversationMessagesApiService } from '@/api/engageServices';
import type { Sent } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import type { AssociatedMessage } from '@/shared/records/message';
import { isActionOf, type RequestCreator } from '@/store/core/actions';
import { whenSliceResets } from '@/store/core/lifetimes';
import { type Action$, concatMapByKey, isOfType } from '@/store/core/operators';
import { bringsRecord, write } from '@/store/core/requests';
import { askAgainWhen, whenSliceWritten, whenToReadAgain } from '@/store/core/rereads';
import { sendOnce } from '@/store/core/sendOnce';
import { readById } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from '../../workspace/entityTaggings/actions';
import { associatedMessagesActions } from './actions';
import type { AssociatedMessagesState } from './reducer';
import { rereadOverlapping } from './rereadOverlapping';

type State$ = Observable<AssociatedMessagesState>;

const { executeMacroActions, fetchItem, likeItem, updateItem, updateSentiment } = associatedMessagesActions;

/** The tags of a message are kept with those of all other records. */
const tagsOf = ({ id, taggings = [] }: AssociatedMessage) =>
  entityTaggingsActions.upsertOne({ id, taggings });

const whenMessageWritten = (action$: Action$, id: string) =>
  whenSliceWritten(action$, fetchItem).pipe(filter(({ payload }) => payload.id === id));

/** Writes run side by side: one on another message must never drop them. */
const writeEachMessage = <P>(
  action$: Action$,
  state$: State$,
  request: RequestCreator<AssociatedMessage, P>,
  send: (payload: P) => Observable<AssociatedMessage>,
) =>
  action$.pipe(
    isOfType(request),
    mergeMap(
      rereadOverlapping(
        action$,
        write(request, ({ payload }) => send(payload), { until: whenSliceResets(state$) }),
      ),
    ),
  );

export const associatedMessagesEpics = {
  /** Asks again where it was refused: a message is read after a change that nothing else tells of. */
  fetchItem: (action$: Action$, state$: State$, messagesApi: ConversationMessagesApiService) =>
    merge(
      action$.pipe(
        isOfType(fetchItem),
        mergeMap(
          readById(state$, fetchItem, (id) =>
            askAgainWhen(whenMessageWritten(action$, id), () => messagesApi.fetchItem(id)),
          ),
        ),
        concatMap((answer) =>
          isActionOf(fetchItem.success, answer) ? [answer, tagsOf(answer.payload)] : [answer],
        ),
      ),
      whenSliceResets(state$).pipe(
        startWith(undefined),
        switchMap(() => whenToReadAgain(action$, fetchItem, ({ payload }) => payload)),
        map((id) => fetchItem(id)),
      ),
    ),

  updateSentiment: (action$: Action$, state$: State$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, state$, updateSentiment, ({ id, sentiment }) =>
      messagesApi.updateEnrichments(id, sentiment).pipe(bringsRecord(id)),
    ),

  updateItem: (action$: Action$, state$: State$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, state$, updateItem, ({ id, data }) => {
      const answer$ = messagesApi.updateMessageAction(id, data).pipe(bringsRecord(id));
      if (data.action !== 'PRIVATE_REPLY') return answer$;
      // A comment can be answered privately once, and then holds the answer.
      const find = ({ text }: Sent) =>
        messagesApi
          .fetchItem(id)
          .pipe(
            filter(({ privateReplyMessage }) => privateReplyMessage?.content?.text?.trim() === text?.trim()),
          );
      const draft = drafts.of(id, 'privateReply');
      return draft.deliver(data.privateReply, answer$, sendOnce(draft, find));
    }),

  executeMacroAction: (action$: Action$, state$: State$, messagesApi: ConversationMessagesApiService) =>
    writeEachMessage(action$, state$, executeMacroActions, ({ messageId, actions, macroId }) =>
      messagesApi.macroActions(messageId, actions, macroId).pipe(bringsRecord(messageId)),
    ),

  /** In turn for each message, so that the service sees a member's change of mind in its order. */
  likeItem: (action$: Action$, state$: State$, messagesApi: ConversationMessagesApiService) =>
    action$.pipe(
      isOfType(likeItem),
      withLatestFrom(state$),
      concatMapByKey(
        ([{ payload }]) => payload.message.id,
        ([action, { revision }]) =>
          write(
            likeItem,
            ({ payload: { message, data } }) =>
              messagesApi.updateMessageAction(message.id, data).pipe(bringsRecord(message.id)),
            {
              until: state$.pipe(filter((state) => state.revision !== revision)),
              failure: (error) => ({ error, message: action.payload.message }),
            },
          )(action),
      ),
    ),
};
