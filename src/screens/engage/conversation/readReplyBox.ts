import { catchError, defer, map, type Observable, of } from 'rxjs';
import type { ConversationApiService } from '@/api/engageServices';
import { type ApiError, isForbidden } from '@/api/http/ApiError';
import { untilAnswered } from '@/api/http/untilAnswered';
import type { ReplyBox } from '@/shared/records/conversation';

/**
 * How the conversation can be answered: null where nobody can, undefined where this member may not. Without it, only the
 * team can be written to, so it is asked for until it is there. `onFail` hears of each failure.
 */
export const readReplyBox = (
  conversationApi: ConversationApiService,
  conversationId: string,
  onFail: () => void,
): Observable<ReplyBox | null | undefined> =>
  defer(() => conversationApi.getReplyBox(conversationId)).pipe(
    map((replyBox) => replyBox ?? null),
    catchError((error: ApiError) => {
      if (isForbidden(error)) return of(undefined);
      onFail();
      throw error;
    }),
    untilAnswered(),
  );
