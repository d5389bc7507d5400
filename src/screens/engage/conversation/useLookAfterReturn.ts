import { useCallback, useEffect, useRef } from 'react';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { answerWithin } from '@/platform/absence/patience';
import { presence } from '@/platform/absence/presence';
import type { Conversation } from '@/shared/records/conversation';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';

const LONGEST_LOOK_MS = 5_000;

/**
 * Whoever comes back with a reply at hand presses Send sooner than the thread tells what a colleague has answered
 * meanwhile. So the first reply after a return waits for a look: whether there is an answer that did not stand before the
 * member. A look that fails holds nothing back.
 */
export const useLookAfterReturn = (id: string, thread: readonly { id: string }[]) => {
  const conversationApi = useApiService(ConversationApiService);
  const memberId = useAppSelector(userSelectors.id);
  const shown = useRef(thread);
  shown.current = thread;
  const isBack = useRef(false);
  useEffect(() => {
    const returns = presence.returned$.subscribe(() => {
      isBack.current = true;
    });
    return () => returns.unsubscribe();
  }, []);

  return useCallback((): Observable<boolean> => {
    if (!isBack.current) return of(false);
    const known = shown.current.map((entry) => entry.id);
    const isNewAnswer = ({ lastMessage, isLastMessagePrivateReply }: Conversation) =>
      !!lastMessage?.isBrandPost &&
      !isLastMessagePrivateReply &&
      lastMessage.createdBy?.id !== memberId &&
      !known.includes(lastMessage.id);
    return conversationApi.getConversation(id).pipe(
      // Whoever leaves again at once has not sent it yet.
      answerWithin(LONGEST_LOOK_MS),
      map(isNewAnswer),
      tap(() => {
        isBack.current = false;
      }),
      catchError(() => of(false)),
    );
  }, [conversationApi, id, memberId]);
};
