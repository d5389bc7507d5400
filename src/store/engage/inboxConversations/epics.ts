import {
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  startWith,
  switchMap,
  takeUntil,
  tap,
  timer,
  withLatestFrom,
} from 'rxjs';
import type { ConversationSelection, EngageFolderApiService } from '@/api/engageServices';
import { isDeniedApiError } from '@/api/http/ApiError';
import type { ApiListResponse } from '@/api/http/ApiListResponse';
import { livedTime } from '@/platform/steadyTime';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import { metaToPaging } from '@/shared/utils/paging';
import type { RequestCreator, StoreAction } from '@/store/core/actions';
import { entityOf } from '@/store/core/entityAdapter';
import { type Action$, apiActionsRace, isAnswer, isOfType } from '@/store/core/operators';
import { read, write } from '@/store/core/requests';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationsActions } from '../conversations/actions';
import { conversationsUtils } from '../conversations/conversationsUtils';
import { isOutdated } from '../conversations/reducer';
import { engageFoldersActions } from '../engageFolders/actions';
import { navFoldersActions } from '../navFolders/actions';
import { inboxConversationsActions } from './actions';
import { type Context$, type InboxContext, listingOf, whenEmptied } from './inboxContext';

type ListEpic = (
  action$: Action$,
  context$: Context$,
  /** When the conversations that are held have been dropped. */
  conversationsDropped$: Observable<unknown>,
  folderApi: EngageFolderApiService,
) => Observable<StoreAction>;

const {
  bulkAssign,
  bulkMove,
  bulkStateChange,
  bulkUpdate,
  fetchItems,
  removeMany,
  removeOne,
  stateLoaded,
  stateLoading,
  sync,
  syncCancel,
  syncInit,
  updateCurrentEngageFolder,
  updateQuery,
} = inboxConversationsActions;

const { API_SYNC_DELAY } = CommonConstants;

/** The conversations of an answer that belong to the list by all that is known now. */
const stillListed = (items: StoredConversation[], { conversations, inbox }: InboxContext) =>
  inbox.query.q
    ? items
    : items.filter(
        (item) =>
          !isOutdated(conversations, item) || entityOf(conversations, item.id)?.state === inbox.query.state,
      );

const toPage = (
  { data, meta }: ApiListResponse<Conversation>,
  context: InboxContext,
  movingEnd: 'before' | 'after',
) => {
  const { entities, lastMessagesAction } = conversationsUtils.normalizeConversationsList(data);
  const { cursor } = metaToPaging(meta);
  // One end moves with the answer. The other keeps its place, wherever an overlapping answer has put it.
  const merged = { ...cursor, ...context.inbox.paging?.cursor };
  if (cursor[movingEnd]) merged[movingEnd] = cursor[movingEnd];
  return {
    stored: [lastMessagesAction, conversationsActions.upsertMany(entities)],
    page: { items: stillListed(entities, context), count: meta?.count ?? 0, paging: { cursor: merged } },
  };
};

/** The next page of the list. */
const readPage: ListEpic = (action$, context$, conversationsDropped$, folderApi) =>
  action$.pipe(
    isOfType(fetchItems),
    withLatestFrom(context$),
    filter(([, { inbox }]) => !inbox.loading && !inbox.loaded),
    mergeMap(([action, context]) => {
      const { folder, inbox } = context;
      const spaceId = action.payload;
      const after = inbox.paging?.cursor.after;
      const listing = listingOf(context, after ? { after } : undefined);
      const isSearch = Boolean(inbox.query.q);
      if (!isSearch && !folder) return [stateLoading(true), stateLoading(false)];
      const ask = () =>
        isSearch || !folder
          ? folderApi.searchConversations(spaceId, listing)
          : folderApi.conversations(spaceId, folder.id, listing);
      const fetchPage = read(action$, fetchItems, () => ask().pipe(withLatestFrom(context$)), {
        changed: conversationsDropped$,
        until: whenEmptied(action$, context$),
        loading: stateLoading,
        results: ([answer, now], succeed) => {
          const { page, stored } = toPage(answer, now, 'after');
          const bringsNews = answer.data.some(({ id }) => !Object.hasOwn(now.inbox.entities, id));
          // The poll may have brought the same rows while this page was on its way.
          const leadsOn = Boolean(answer.meta?.after) && answer.meta?.after !== after;
          const isCounted = !isSearch && inbox.query.state === 'OPEN' && folder;
          return [
            ...stored,
            succeed(page),
            // At the end the service may give the last page again, however often it is asked.
            stateLoaded(answer.data.length < listing.limit || !(bringsNews || leadsOn)),
            isCounted
              ? engageFoldersActions.setItemOpenCount({ id: folder.id, openCount: page.count })
              : undefined,
          ];
        },
      });
      return rereadOverlapping(action$, fetchPage)(action);
    }),
  );

/** What is newer than the newest row seen. */
const readNews: ListEpic = (action$, context$, conversationsDropped$, folderApi) =>
  action$.pipe(
    isOfType(sync),
    withLatestFrom(context$),
    mergeMap(([action, context]) => {
      const { folder, inbox } = context;
      if (!folder) return EMPTY;
      const before = inbox.paging?.cursor.before;
      const listing = listingOf(context, before ? { before } : undefined);
      const ask = () => folderApi.conversations(action.payload, folder.id, listing);
      const fetchNews = read(action$, sync, () => ask().pipe(withLatestFrom(context$)), {
        changed: conversationsDropped$,
        until: merge(whenEmptied(action$, context$), action$.pipe(isOfType([syncInit, syncCancel]))),
        results: ([answer, now], succeed) => {
          const { page, stored } = toPage(answer, now, 'before');
          const openId = now.inbox.currentItemId;
          return [
            openId && answer.data.some(({ id }) => id === openId)
              ? conversationsActions.fetchItem({ id: openId })
              : undefined,
            ...stored,
            succeed(page),
            engageFoldersActions.setItemOpenCount({ id: folder.id, openCount: page.count }),
          ];
        },
      });
      return rereadOverlapping(action$, fetchNews)(action);
    }),
  );

type Selected = { spaceId: string; isAllInboxSelected?: boolean };

/** A total that was counted meanwhile may be older than the member's own change. */
const whenStateAnswered = (action$: Action$) =>
  action$.pipe(
    isOfType([conversationsActions.simplePatch.success, conversationsActions.simplePatch.fail]),
    filter(({ meta }) => Boolean(meta?.payload.params.state)),
  );

/** One change for all that the member has selected. */
const changeSelected =
  <P extends Selected>(
    request: RequestCreator<Conversation[], P>,
    send: (
      folderApi: EngageFolderApiService,
      folderId: string,
      selection: ConversationSelection,
      payload: P,
    ) => Observable<Conversation[]>,
    thenDo: (conversations: Conversation[]) => StoreAction[] = () => [],
  ): ListEpic =>
  (action$, context$, conversationsDropped$, folderApi) =>
    action$.pipe(
      isOfType(request),
      withLatestFrom(context$),
      mergeMap(([action, context]) => {
        const { folder, inbox } = context;
        if (!folder) return EMPTY;
        const selection = action.payload.isAllInboxSelected ? listingOf(context) : inbox.selectedConvIds;
        return write(request, ({ payload }) => send(folderApi, folder.id, selection, payload), {
          until: conversationsDropped$,
          results: (conversations: Conversation[], succeed) => [
            ...conversationsUtils.upsertConversations(conversations),
            succeed(conversations),
            ...thenDo(conversations),
          ],
        })(action);
      }),
    );

/** Reads the folders anew when the service no longer knows the one that is open: a colleague has deleted it. */
export const checkFolder = (action$: Action$, context$: Context$) =>
  action$.pipe(
    isAnswer([fetchItems.fail, sync.fail]),
    filter(({ payload }) => isDeniedApiError(payload)),
    withLatestFrom(context$),
    // Once only: it may be there and closed to the member.
    distinctUntilChanged(([, before], [, now]) => before.folder?.id === now.folder?.id),
    map(([{ meta }]) =>
      navFoldersActions.fetchItems({ spaceId: meta.payload, navArea: 'engage', force: true }),
    ),
  );

export const inboxConversationsEpics = {
  updateCurrentEngageFolder: (action$: Action$) =>
    action$.pipe(
      isOfType(updateCurrentEngageFolder),
      filter(({ payload }) => Boolean(payload)),
      map(() => updateQuery({ q: '' })),
    ),

  updateDateRange: (action$: Action$, context$: Context$) =>
    action$.pipe(
      isOfType(updateQuery),
      withLatestFrom(context$),
      mergeMap(([{ payload }, { spaceId }]) =>
        payload?.dateRange
          ? [
              engageFoldersActions.updateDateRange(payload.dateRange),
              engageFoldersActions.fetchOpenCounts({ spaceId, dateRange: payload.dateRange }),
            ]
          : [],
      ),
    ),

  fetchItems: readPage,

  /**
   * Polls for what is new, where that is what the list shows first. Whoever goes from screen to screen waits no longer
   * than others: a wait goes on where it was, and one that is over has an answer at once.
   */
  syncInit: (action$: Action$, context$: Context$, comeback$: Observable<unknown>) =>
    defer(() => {
      let dueAt: number | undefined;
      const waitFor = (pause: number) => {
        dueAt = livedTime() + pause;
        return timer(pause);
      };
      const poll$ = action$.pipe(
        isOfType(syncInit),
        withLatestFrom(context$),
        switchMap(([{ payload: spaceId }, { dateRange, inbox, spaceId: atStart }]) => {
          const { sortBy, sortDir, state } = inbox.query;
          const isNewestFirst = sortDir === 'DESC' && sortBy === 'updatedAt';
          const isPolled = isNewestFirst && state === 'OPEN' && dateRange.interval !== 'custom';
          if (!isPolled || (atStart && atStart !== spaceId)) return EMPTY;
          const request = sync(spaceId);
          const { fail$, success$ } = apiActionsRace(action$, request, sync.success, sync.fail);
          const cycles$ = defer(() =>
            merge(
              // An emptied list abandons the sync that runs, and no answer comes.
              merge(success$, whenEmptied(action$, context$)).pipe(map(() => API_SYNC_DELAY)),
              fail$.pipe(map(() => 11 * API_SYNC_DELAY)),
              merge(comeback$, whenStateAnswered(action$)).pipe(map(() => 0)),
            ).pipe(
              // The long pause after a refusal is for whoever stays here.
              startWith(
                Math.min(Math.max((dueAt ?? Number.POSITIVE_INFINITY) - livedTime(), 0), API_SYNC_DELAY),
              ),
              switchMap(waitFor),
              map(() => request),
            ),
          );
          return context$.pipe(
            map(({ folder }) => folder?.id),
            distinctUntilChanged(),
            switchMap(() => cycles$),
            takeUntil(
              merge(
                action$.pipe(
                  isOfType(syncCancel),
                  filter(({ payload }) => payload === spaceId),
                ),
                context$.pipe(filter((now) => now.spaceId !== atStart)),
              ),
            ),
          );
        }),
      );
      const emptied$ = whenEmptied(action$, context$).pipe(
        tap(() => {
          dueAt = undefined;
        }),
        ignoreElements(),
      );
      // Also for a poll that has yet to begin.
      const isBack$ = comeback$.pipe(
        tap(() => {
          dueAt = livedTime();
        }),
        ignoreElements(),
      );
      return merge(emptied$, isBack$, poll$);
    }),

  sync: readNews,

  bulkAssign: changeSelected(bulkAssign, (folderApi, folderId, selection, { spaceId, assignedTo }) =>
    folderApi.bulkAssign(spaceId, folderId, assignedTo, selection),
  ),

  bulkStateChange: changeSelected(
    bulkStateChange,
    (folderApi, folderId, selection, { spaceId, state, snoozedUntil }) =>
      folderApi.bulkStateChange(spaceId, folderId, state, selection, snoozedUntil),
    (conversations) => [removeMany(conversations.map(({ id }) => id))],
  ),

  bulkMove: changeSelected(bulkMove, (folderApi, folderId, selection, { spaceId, engageInboxId }) =>
    folderApi.bulkMove(spaceId, folderId, engageInboxId, selection),
  ),

  bulkUpdate: changeSelected(bulkUpdate, (folderApi, folderId, selection, { spaceId, customFields }) =>
    folderApi.bulkUpdate(spaceId, folderId, customFields, selection),
  ),

  /** Fills up a list that has become short. */
  fetchMore: (action$: Action$, context$: Context$) =>
    action$.pipe(
      isOfType([removeOne, removeMany]),
      withLatestFrom(context$),
      mergeMap(([, { inbox, spaceId }]) =>
        !inbox.loaded && inbox.ids.length < 20 && spaceId ? [fetchItems(spaceId)] : [],
      ),
    ),
};
