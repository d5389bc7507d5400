import {
  catchError,
  defer,
  EMPTY,
  filter,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  switchMap,
  takeUntil,
  tap,
  withLatestFrom,
} from 'rxjs';
import type { EngageFolderApiService } from '@/api/engageServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { EngageConstants } from '@/shared/constants/EngageConstants';
import type { StoredConversation } from '@/shared/records/conversation';
import type { StoreAction } from '@/store/core/actions';
import { entitiesOf } from '@/store/core/entityAdapter';
import { type Action$, isAnswer, isOfType } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import type { PusherService } from '@/store/core/realtime/PusherService';
import { retryLater } from '@/store/core/rereads';
import { conversationsActions } from '../conversations/actions';
import { conversationsUtils } from '../conversations/conversationsUtils';
import { inboxConversationsActions } from './actions';
import { EARLIEST, findChanges, toDate, toSeconds, type Wish } from './findChanges';
import { type Context$, type InboxContext, listingOf, whenEmptied } from './inboxContext';

const { fetchItems, removeMany, sync, syncInit } = inboxConversationsActions;
const { API_LIST_ITEMS_LIMIT } = CommonConstants;

/** Once a minute. */
const SYNCS_PER_CATCH_UP = 6;
/** What decides, beside its state, in which folders a conversation lies. */
const FOLDER_FIELDS = ['engageInboxId', 'assignedTo', 'isPriority'] as const;

const latestOf = (conversations: readonly StoredConversation[]) =>
  conversations.reduce<string | undefined>(
    (latest, { updatedAt }) => (updatedAt && !(latest && latest >= updatedAt) ? updatedAt : latest),
    undefined,
  );

/** Asks for rows of the list that is shown, in the order of their last change. */
const askFor = (folderApi: EngageFolderApiService, context: InboxContext) => (wish: Wish) => {
  // What is not wished for is as in the listing.
  const wished = Object.fromEntries(Object.entries(wish).filter(([, value]) => value !== undefined));
  const listing = listingOf(context, { sortBy: 'updatedAt', sortDir: 'DESC', ...wished });
  return folderApi.conversations(context.spaceId!, context.folder!.id, listing).pipe(retryLater());
};

const hasRows = ({ folder, inbox, spaceId }: InboxContext) =>
  !!folder && !!spaceId && !inbox.query.q && inbox.ids.length > 0;

/** From which second on the list holds every row: it ends somewhere, and changed rows may stand out of their order. */
const wholeSince = ({ inbox }: InboxContext, rows: readonly StoredConversation[]) => {
  if (inbox.loaded) return EARLIEST;
  const isNewestFirst = inbox.query.sortBy === 'updatedAt' && inbox.query.sortDir === 'DESC';
  return isNewestFirst ? Math.min(...rows.map(({ updatedAt }) => toSeconds(updatedAt))) : undefined;
};

/**
 * Takes out the rows that have left the list unnoticed: while no event could come, with one that got lost, or into
 * another folder. The poll brings what is new, but says nothing of what is gone.
 */
export const catchUp = (
  action$: Action$,
  context$: Context$,
  pusher: PusherService | undefined,
  folderApi: EngageFolderApiService,
): Observable<StoreAction> =>
  defer(() => {
    let knownUntil: string | undefined;
    const known$ = merge(
      whenEmptied(action$, context$).pipe(map(() => undefined)),
      action$.pipe(
        isOfType(fetchItems.success),
        withLatestFrom(context$),
        map(([, { conversations }]) => knownUntil ?? latestOf(Object.values(conversations))),
      ),
    ).pipe(
      tap((time) => {
        knownUntil = time;
      }),
      ignoreElements(),
    );
    const due$ = merge(
      action$.pipe(
        isOfType(syncInit),
        switchMap(() =>
          currentSpaceChannel(pusher, context$.pipe(map(({ spaceId }) => spaceId)), 'engageChannel'),
        ),
        switchMap((channel) => (pusher ? whenJoined(pusher, channel) : EMPTY)),
      ),
      action$.pipe(
        isOfType(sync.success),
        filter((_sync, i) => (i + 1) % SYNCS_PER_CATCH_UP === 0),
      ),
      action$.pipe(isOfType(conversationsActions.manyChanged)),
    );
    return merge(
      known$,
      due$.pipe(
        withLatestFrom(context$),
        switchMap(([, context]) => {
          if (!hasRows(context)) return EMPTY;
          const { conversations, inbox } = context;
          const rows = entitiesOf(conversations, inbox.ids);
          return findChanges(askFor(folderApi, context), {
            rows,
            knownUntil,
            wholeSince: wholeSince(context, rows),
            otherStates: EngageConstants.CONVERSATION_STATES.filter((state) => state !== inbox.query.state),
          }).pipe(
            catchError(() => EMPTY),
            takeUntil(whenEmptied(action$, context$)),
            mergeMap((changes) => {
              knownUntil = changes.knownUntil;
              return [
                ...conversationsUtils.upsertConversations(changes.conversations),
                ...(changes.goneIds.length > 0 ? [removeMany(changes.goneIds)] : []),
              ];
            }),
          );
        }),
      ),
    );
  });

/** A row that the member has changed may belong to another folder now; else it stays where it is. */
export const leaveFolder = (action$: Action$, context$: Context$, folderApi: EngageFolderApiService) =>
  action$.pipe(
    isAnswer(conversationsActions.simplePatch.success),
    filter(({ meta }) => FOLDER_FIELDS.some((field) => field in meta.payload.params)),
    withLatestFrom(context$),
    filter(([{ payload }, context]) => hasRows(context) && context.inbox.ids.includes(payload.id)),
    mergeMap(([{ payload }, context]) => {
      return askFor(
        folderApi,
        context,
      )({ startDate: toDate(toSeconds(payload.updatedAt)) }).pipe(
        catchError(() => EMPTY),
        takeUntil(whenEmptied(action$, context$)),
        mergeMap(({ data }) => {
          // Behind a full page of later changes it may stand on the next one.
          const isThere = data.length >= API_LIST_ITEMS_LIMIT || data.some(({ id }) => id === payload.id);
          return isThere ? [] : [removeMany([payload.id])];
        }),
      );
    }),
  );
