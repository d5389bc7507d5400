import {
  concat,
  defer,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  startWith,
  switchMap,
  take,
  tap,
  withLatestFrom,
} from 'rxjs';
import { isNotFound } from '@/api/http/ApiError';
import type { ProjectApiService } from '@/api/projectServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { AssociatedMessage, ConversationThread } from '@/shared/records/message';
import { isActionOf } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import {
  type Action$,
  apiActionsPoll,
  concatMapByKey,
  isAnswer,
  isOfType,
  switchMapByKey,
} from '@/store/core/operators';
import { bringsRecord, read } from '@/store/core/requests';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import {
  inFewActions,
  mergeThreadPage,
  newestOf,
  readHeldPages,
  threadPageEntityActions,
} from '@/store/engage/conversationMessages/threadPages';
import { conversationsUtils } from '@/store/engage/conversations/conversationsUtils';
import { type OfSectionThread, projectSectionsActions } from './actions';
import { isSameThread, keyOf, type ThreadById, whenThreadSyncEnds } from './sectionThread';
import { syncSectionThreadMessages } from './syncSectionThreadMessages';

const {
  fetchSectionConversationMessages: fetchMessages,
  readSectionConversation,
  removeSectionConversation,
  syncSectionThreadCancel,
  syncSectionThreadInit,
} = projectSectionsActions;

/** The conversation can no longer be reached by way of its section. */
export const isGoneFromSection = isNotFound;

/** What a project's inbox section does with the one conversation that is open. */
export const threadEpics = {
  readSectionConversation: (action$: Action$, projectApi: ProjectApiService) =>
    action$.pipe(
      isOfType(readSectionConversation),
      switchMapByKey(
        ({ payload }) => keyOf(payload),
        (start) =>
          read(
            action$,
            readSectionConversation,
            ({ payload: { sectionId, conversationId } }) =>
              projectApi
                .readSectionConversation(sectionId, conversationId)
                .pipe(bringsRecord(conversationId)),
            {
              until: whenSpaceEnds(action$),
              results: (conversation, succeed) => [
                // Named also where it is missing: then nobody is assigned any more.
                ...conversationsUtils.upsertConversations([
                  { ...conversation, assignedTo: conversation.assignedTo },
                ]),
                succeed(conversation),
              ],
            },
          )(start).pipe(
            mergeMap((action) =>
              isActionOf(readSectionConversation.fail, action) && isGoneFromSection(action.payload)
                ? [removeSectionConversation(start.payload), action]
                : [action],
            ),
          ),
      ),
    ),

  /** Pages of one conversation come one after another: each begins where the one before has ended. */
  fetchSectionConversationMessages: (
    action$: Action$,
    projectApi: ProjectApiService,
    threadById: ThreadById,
    messages$: Observable<EntityMap<AssociatedMessage>>,
  ) => {
    const readPage = (start: ReturnType<typeof fetchMessages>, atStart: ConversationThread | undefined) => {
      const { sectionId, conversationId, cursorType, isAnew } = start.payload;
      const cursor = isAnew ? undefined : cursorType && atStart?.paging.cursor[cursorType];
      // Without a place to go on from, newer messages can only come with a whole first page.
      const isPart = cursorType === 'after' || Boolean(cursor);
      const ask = (page?: object) =>
        projectApi.getSectionConversationMessages(sectionId, conversationId, {
          limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT,
          ...page,
        });
      return read(
        action$,
        fetchMessages,
        () =>
          (isAnew
            ? readHeldPages((after) => ask(after ? { after } : undefined), atStart)
            : ask(cursorType && cursor ? { [cursorType]: cursor } : undefined)
          ).pipe(withLatestFrom(threadById(conversationId), messages$)),
        {
          results: ([page, now, stored], succeed) => {
            const { item, messages } = mergeThreadPage(
              conversationId,
              page,
              isPart ? cursorType : undefined,
              atStart,
              now,
            );
            return [
              ...inFewActions(threadPageEntityActions(messages, stored)),
              associatedMessagesActions.upsertMany(messages),
              conversationMessagesActions.upsertOne(item),
              succeed({ conversationId, messageCount: messages.length }),
            ];
          },
        },
      )(start);
    };
    const pages$ = action$.pipe(
      isOfType(fetchMessages),
      concatMapByKey(
        ({ payload }) => payload.conversationId,
        (start) =>
          threadById(start.payload.conversationId).pipe(
            take(1),
            mergeMap((thread) => {
              const isOpening = !start.payload.cursorType;
              const held = thread && isOpening ? newestOf(thread) : thread;
              const cut = held && held !== thread ? [conversationMessagesActions.upsertOne(held)] : [];
              return concat(cut, readPage(start, held));
            }),
          ),
      ),
    );
    // Started anew with each space, so that pages which still wait for their turn are dropped as well.
    return whenSpaceEnds(action$).pipe(
      startWith(undefined),
      switchMap(() => pages$),
    );
  },

  /** Asks for newer messages time and again while the thread is followed. */
  syncSectionThread: (action$: Action$) =>
    action$.pipe(
      isOfType(syncSectionThreadInit),
      mergeMap(({ payload: thread }) =>
        apiActionsPoll(
          action$,
          fetchMessages({ ...thread, cursorType: 'before' }),
          fetchMessages.success,
          fetchMessages.fail,
          merge(
            whenThreadSyncEnds(action$, thread),
            action$.pipe(
              isAnswer(fetchMessages.fail),
              filter(
                ({ payload: error, meta: { payload } }) =>
                  isSameThread(payload, thread) && Boolean(payload.cursorType) && isGoneFromSection(error),
              ),
            ),
          ),
          CommonConstants.API_SYNC_DELAY,
          { stopOnFail: false },
        ),
      ),
    ),

  syncSectionThreadMessages,

  /** Reads the open conversation again when there is news of it, or when it may have left the section. */
  refreshSectionConversation: (action$: Action$) =>
    defer(() => {
      const openThreads = new Map<string, OfSectionThread>();
      const isOpen = (thread: OfSectionThread) => {
        const open = openThreads.get(thread.sectionId);
        return open !== undefined && isSameThread(open, thread);
      };
      const toRead = ({ sectionId, projectId, conversationId }: OfSectionThread) =>
        readSectionConversation({ sectionId, projectId, conversationId });

      const follow$ = action$.pipe(
        isOfType([syncSectionThreadInit, syncSectionThreadCancel]),
        tap((action) => {
          const { payload: thread } = action;
          if (isActionOf(syncSectionThreadInit, action)) openThreads.set(thread.sectionId, thread);
          else if (isOpen(thread)) openThreads.delete(thread.sectionId);
        }),
        ignoreElements(),
      );
      const afterNews$ = action$.pipe(
        isAnswer(fetchMessages.success),
        filter(({ payload, meta }) => meta.payload.cursorType === 'before' && payload.messageCount > 0),
      );
      const afterRefusal$ = action$.pipe(
        isAnswer(fetchMessages.fail),
        filter(({ payload: error, meta }) => Boolean(meta.payload.cursorType) && isGoneFromSection(error)),
      );
      const afterMessageAction$ = action$.pipe(
        isOfType([
          associatedMessagesActions.updateItem.success,
          associatedMessagesActions.executeMacroActions.success,
        ]),
        mergeMap(({ payload: { associatedConversations } }) =>
          [...openThreads.values()].filter(({ conversationId }) =>
            associatedConversations?.includes(conversationId),
          ),
        ),
      );
      return merge(
        follow$,
        merge(afterNews$, afterRefusal$).pipe(
          map(({ meta }) => meta.payload as OfSectionThread),
          filter(isOpen),
          map(toRead),
        ),
        afterMessageAction$.pipe(map(toRead)),
      );
    }),
};
