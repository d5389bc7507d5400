import { filter, map, merge, type Observable, pairwise } from 'rxjs';
import type { StoredConversation } from '@/shared/records/conversation';
import type { EngageDateRange, EngageFolder } from '@/shared/records/engageFolder';
import { inboxConversationsApiQuery } from '@/shared/utils/inboxQueries';
import type { EntityMap } from '@/store/core/entityAdapter';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { inboxConversationsActions } from './actions';
import type { InboxConversationsState } from './reducer';

const { clear, updateQuery } = inboxConversationsActions;

/** What the inbox looks at: its own state, and that of its neighbours. */
export interface InboxContext {
  inbox: InboxConversationsState;
  folder: EngageFolder | undefined;
  dateRange: EngageDateRange;
  conversations: EntityMap<StoredConversation>;
  spaceId: string | undefined;
}

export type Context$ = Observable<InboxContext>;

/** The request for the list that is shown. */
export const listingOf = ({ inbox, dateRange }: InboxContext, extra?: object) =>
  inboxConversationsApiQuery(inbox.query, dateRange, extra);

/** When the list has been emptied: what was asked for before does not belong to it any more. */
export const whenEmptied = (action$: Action$, context$: Context$): Observable<unknown> =>
  merge(
    action$.pipe(isOfType([clear, updateQuery])),
    whenSpaceEnds(action$),
    context$.pipe(
      map(({ inbox }) => inbox.folderId),
      pairwise(),
      filter(([before, now]) => before !== undefined && before !== now),
    ),
  );
