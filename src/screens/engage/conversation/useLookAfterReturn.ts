import { useCallback, useEffect, useRef } from 'react';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { ConversationApiService, ConversationMessagesApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { hasWordsOf } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { answerWithin } from '@/platform/absence/patience';
import { presence } from '@/platform/absence/presence';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { isThreadMessage, type ThreadEntry } from '@/ui/engage/thread/threadEntry';

const LONGEST_LOOK_MS = 5_000;
const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };

/** The text that tells the member why a reply has not gone out. */
export type Doubt = 'engage.reply.answeredMeanwhile' | 'engage.reply.unsure';

/**
 * Whoever comes back with a reply at hand presses Send sooner than they read what was answered meanwhile, by a colleague or
 * with these very words from another device of the member. So the first reply after a return, and one that was waiting here
 * when the page opened, waits for a look: whether there is a colleague's answer that did not stand before the member, or one
 * of their own that was not there when they left. The customer may have written again behind either. A look that fails
 * holds nothing back.
 */
export const useLookAfterReturn = (id: string, thread: readonly ThreadEntry[]) => {
  const conversationApi = useApiService(ConversationApiService);
  const messagesApi = useApiService(ConversationMessagesApiService);
  const memberId = useAppSelector(userSelectors.id);
  const shown = useRef(thread);
  shown.current = thread;
  /** What stood there when the member left; none once somebody has looked. */
  const left = useRef<readonly string[]>(undefined);
  useEffect(() => {
    const noteReturn = () => {
      left.current ??= shown.current.map((entry) => entry.id);
    };
    const returns = presence.returned$.subscribe(noteReturn);
    returns.add(
      whenRead(drafts.of(id, 'reply')).subscribe(({ value }) => {
        if (value?.text) noteReturn();
      }),
    );
    return () => {
      returns.unsubscribe();
      left.current = undefined;
    };
  }, [id]);

  return useCallback(
    (reply: ConversationReply): Observable<Doubt | undefined> => {
      const { current: before } = left;
      if (!before) return of(undefined);
      const entries = shown.current;
      const known = entries.map((entry) => entry.id);
      const isOwn = ({ createdBy }: AssociatedMessage) => createdBy?.id === memberId;
      const findDoubt = (news: readonly AssociatedMessage[]): Doubt | undefined => {
        if (news.some((message) => message.isBrandPost && !isOwn(message))) {
          return 'engage.reply.answeredMeanwhile';
        }
        const isRepetition = [...news, ...entries.filter(isThreadMessage)].some(
          (message) =>
            !before.includes(message.id) &&
            isOwn(message) &&
            hasWordsOf(reply, { text: message.content?.text }),
        );
        return isRepetition ? 'engage.reply.unsure' : undefined;
      };
      /** Of a thread that has not been read yet, nobody knows which answers are new; the member's own words tell by themselves. */
      const toNews = (messages: readonly AssociatedMessage[]) => {
        const start = messages.findIndex((message) => known.includes(message.id));
        if (known.length === 0) return messages.filter(isOwn);
        return start < 0 ? messages : messages.slice(0, start);
      };
      const look = ({ lastMessage, isLastMessagePrivateReply }: Conversation) => {
        const isNew = !!lastMessage && !known.includes(lastMessage.id);
        const doubt = findDoubt(isNew && !isLastMessagePrivateReply ? [lastMessage] : []);
        if (doubt || !isNew) return of(doubt);
        return messagesApi
          .fetchConversationMessages(id, PAGE)
          .pipe(map(({ data }) => findDoubt(toNews(data))));
      };
      return conversationApi.getConversation(id).pipe(
        switchMap(look),
        // Whoever leaves again at once has not sent it yet.
        answerWithin(LONGEST_LOOK_MS),
        tap(() => {
          left.current = undefined;
        }),
        catchError(() => of(undefined)),
      );
    },
    [conversationApi, id, memberId, messagesApi],
  );
};
