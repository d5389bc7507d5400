import { catchError, EMPTY, map, mergeMap, type Observable, of, take, withLatestFrom } from 'rxjs';
import {
  ConversationApiService,
  ConversationMessagesApiService,
  type ReplyAnswer,
} from '@/api/engageServices';
import { ProjectApiService } from '@/api/projectServices';
import { isArrivalOf, type Sent } from '@/core/drafts/Draft';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation } from '@/shared/records/conversation';
import type { EpicInput } from '@/store/core/bindEpic';
import { bringsRecord } from '@/store/core/requests';

/** Looks whether a reply stands in its thread, and gives the answer that was lost. */
export type ReplyFinder = (id: string, sectionId?: string) => (sent: Sent) => Observable<ReplyAnswer>;

const PAGE = { limit: CommonConstants.MESSAGES_API_LIST_ITEMS_LIMIT };

export const replyFinder: EpicInput<ReplyFinder> = (state$, { ApiContainer }) => {
  const conversationApi = ApiContainer.get(ConversationApiService);
  const messagesApi = ApiContainer.get(ConversationMessagesApiService);
  const projectApi = ApiContainer.get(ProjectApiService);
  return (id, sectionId) => (sent) => {
    const thread$ = sectionId
      ? projectApi.getSectionConversationMessages(sectionId, id, PAGE)
      : messagesApi.fetchConversationMessages(id, PAGE);
    const conversation$ = sectionId
      ? projectApi.readSectionConversation(sectionId, id)
      : conversationApi.getConversation(id);
    return thread$.pipe(
      withLatestFrom(state$),
      mergeMap(([{ data: messages }, { conversations, user }]) => {
        const reply = messages.find(
          ({ content, createdAt = '', createdBy }) =>
            createdBy?.id === user.user?.id &&
            isArrivalOf(sent, { text: content?.text, createdAt: Date.parse(createdAt) }),
        );
        if (!reply) return EMPTY;
        const { lastMessage: _id, ...held } = conversations.entities[id] ?? { id };
        return conversation$.pipe(
          bringsRecord(id),
          // It is there, whatever became of the conversation since.
          catchError(() => of<Conversation>(held)),
          map((conversation) => ({ conversation, newMessages: [reply] })),
        );
      }),
      take(1),
    );
  };
};
