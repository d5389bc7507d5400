import { defer, EMPTY, expand, map, type Observable, tap, toArray } from 'rxjs';
import type { ApiListResponse } from '@/api/http/ApiListResponse';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation } from '@/shared/records/conversation';

const { API_LIST_ITEMS_LIMIT } = CommonConstants;

/** The list from its top, as far as it reaches here, and the rows that are no longer in it. */
export const readRowsAgain = (
  ask: (after?: string) => Observable<ApiListResponse<Conversation>>,
  rowIds: readonly string[],
) =>
  defer(() => {
    const missing = new Set(rowIds);
    const askOnce = (after?: string) =>
      ask(after).pipe(
        tap(({ data }) => {
          for (const { id } of data) missing.delete(id);
        }),
      );
    return askOnce().pipe(
      // One page more than before: what is new has pushed the rows down.
      expand(({ meta }, page) =>
        meta?.after && missing.size > 0 && page * API_LIST_ITEMS_LIMIT < rowIds.length
          ? askOnce(meta.after)
          : EMPTY,
      ),
      toArray(),
      map((pages) => {
        const conversations = pages.flatMap(({ data }) => data);
        const { after, count = 0 } = pages.at(-1)?.meta ?? {};
        const isWhole = !after && conversations.length >= count;
        const lastFound = rowIds.reduce((last, id, i) => (missing.has(id) ? last : i), -1);
        return {
          conversations,
          // Below the last row that was found, a missing one may only stand further down.
          goneIds: rowIds.filter((id, i) => missing.has(id) && (isWhole || i < lastFound)),
        };
      }),
    );
  });
