import { map, mergeMap, type Observable, take } from 'rxjs';
import type { ConversationSummaryApiService } from '@/api/engageServices';
import { whenOrganizationEnds } from '@/store/core/lifetimes';
import { type Action$, filterAsync, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { conversationSummaryActions } from './actions';

const { fetchItem, stateLoading } = conversationSummaryActions;

export const conversationSummaryEpics = {
  fetchItem: (
    action$: Action$,
    isStored: (id: string) => Observable<boolean>,
    summaryApi: ConversationSummaryApiService,
  ) =>
    action$.pipe(
      isOfType(fetchItem),
      filterAsync(({ payload }) =>
        isStored(payload.id).pipe(
          take(1),
          map((stored) => payload.force || !stored),
        ),
      ),
      mergeMap(
        read(action$, fetchItem, ({ payload }) => summaryApi.fetchItem(payload.id), {
          // It may come after a change of space: whoever returns to the conversation finds it.
          until: whenOrganizationEnds(action$),
          loading: stateLoading,
          // An answer without a text is a summary too: its screen tells so.
          mayBeEmpty: true,
          results: ({ completionText }, succeed, { payload }) => [
            succeed({ id: payload.id, summary: completionText }),
          ],
        }),
      ),
    ),
};
