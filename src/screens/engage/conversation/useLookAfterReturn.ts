import { useCallback, useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { catchError, map, type Observable, of, switchMap, tap } from 'rxjs';
import { ConversationApiService, ConversationMessagesApiService } from '@/api/engageServices';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ProjectApiService } from '@/api/projectServices';
import { hasWordsOf } from '@/core/drafts/Draft';
import { drafts } from '@/core/drafts/drafts';
import { whenRead } from '@/core/drafts/KeptRecord';
import { answerWithin } from '@/platform/absence/patience';
import { presence } from '@/platform/absence/presence';
import { livedTime } from '@/platform/steadyTime';
import type { ProjectSectionParams } from '@/screens/routes';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation, ConversationReply } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { useAppSelector } from '@/store/core/hooks';
import { userSelectors } from '@/store/workspace/user/slice';
import { isThreadMessage, type ThreadEntry } from '@/ui/engage/thread/threadEntry';

const LONGEST_LOOK_MS = 5_000;
/** The thread is there at once on a good network. Whoever presses Send sooner after a return has not read it. */
const READING_MS = 3_000;
const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };

/** The text that tells the member why a reply has not gone out. */
export type Doubt = 'engage.reply.answeredMeanwhile' | 'engage.reply.unsure';

/**
 * Whoever comes back with a reply at hand presses Send sooner than they read what was answered meanwhile, by a colleague or
 * with these very words from another device of the member. So the first reply after a return, and one that was waiting here
 * when the page opened, waits for a look: whether there is a colleague's answer that did not stand before the member, or
 * anybody's with the same words that was not there when they left. The customer may have written again behind either. A look
 * that fails holds nothing back.
 */
export const useLookAfterReturn = (
  id: string,
  thread: readonly ThreadEntry[],
  section?: ProjectSectionParams,
) => {
  const conversationApi = useApiService(ConversationApiService);
  const messagesApi = useApiService(ConversationMessagesApiService);
  const projectApi = useApiService(ProjectApiService);
  const sectionId = section?.sectionId;
  const memberId = useAppSelector(userSelectors.id);
  const shown = useRef(thread);
  shown.current = thread;
  /** What stood there when the member left, and when they came back; none once somebody has looked. */
  const left = useRef<{ ids: readonly string[]; backAt: number }>(undefined);
  useEffect(() => {
    const readIds = () => shown.current.map((entry) => entry.id);
    let ids = readIds();
    // What comes within the next half a minute still reaches the thread, but nobody sees it.
    const leaving = AppState.addEventListener('change', (state) => {
      if (state === 'background') ids = readIds();
    });
    const returns = presence.returned$.subscribe(() => {
      left.current = { ids, backAt: livedTime() };
    });
    returns.add(() => leaving.remove());
    returns.add(
      whenRead(drafts.of(id, 'reply')).subscribe(({ value }) => {
        if (value?.text) left.current ??= { ids, backAt: Number.NEGATIVE_INFINITY };
      }),
    );
    return () => {
      returns.unsubscribe();
      left.current = undefined;
    };
  }, [id]);

  return useCallback(
    (reply: ConversationReply): Observable<Doubt | undefined> => {
      if (!left.current) return of(undefined);
      const { ids: before, backAt } = left.current;
      const entries = shown.current;
      const known = livedTime() - backAt < READING_MS ? before : entries.map((entry) => entry.id);
      const isOwn = ({ createdBy }: AssociatedMessage) => createdBy?.id === memberId;
      const findDoubt = (news: readonly AssociatedMessage[], read = news): Doubt | undefined => {
        const repeated = [...read, ...entries.filter(isThreadMessage)].find(
          (message) =>
            message.isBrandPost &&
            !before.includes(message.id) &&
            hasWordsOf(reply, { text: message.content?.text }),
        );
        if (repeated && isOwn(repeated)) return 'engage.reply.unsure';
        const isAnswered = !!repeated || news.some((message) => message.isBrandPost && !isOwn(message));
        return isAnswered ? 'engage.reply.answeredMeanwhile' : undefined;
      };
      const findDoubtIn = ({ data }: { data: readonly AssociatedMessage[] }) => {
        const start = data.findIndex((message) => known.includes(message.id));
        // Of a thread that has not been read yet, nobody knows which other answers are new.
        const newsCount = known.length === 0 ? 1 : start;
        return findDoubt(newsCount < 0 ? data : data.slice(0, newsCount), data);
      };
      const look = ({ lastMessage, isLastMessagePrivateReply }: Conversation) => {
        const isNew = !!lastMessage && !isLastMessagePrivateReply && !known.includes(lastMessage.id);
        const doubt = findDoubt(isNew ? [lastMessage] : []);
        if (doubt || !isNew) return of(doubt);
        return messagesApi.fetchConversationMessages(id, PAGE).pipe(map(findDoubtIn));
      };
      const doubt$ = sectionId
        ? // The inbox may be closed to a member of the project.
          projectApi.getSectionConversationMessages(sectionId, id, PAGE).pipe(map(findDoubtIn))
        : conversationApi.getConversation(id).pipe(switchMap(look));
      return doubt$.pipe(
        // Whoever leaves again at once has not sent it yet.
        answerWithin(LONGEST_LOOK_MS),
        tap(() => {
          left.current = undefined;
        }),
        catchError(() => of(undefined)),
      );
    },
    [conversationApi, id, memberId, messagesApi, projectApi, sectionId],
  );
};
