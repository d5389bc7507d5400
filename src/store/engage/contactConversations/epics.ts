import { mergeMap, NEVER, type Observable } from 'rxjs';
import type { ContactApiService } from '@/api/engageServices';
import { whenSpaceEnds } from '@/store/core/lifetimes';
import { type Action$, isOfType } from '@/store/core/operators';
import { read } from '@/store/core/requests';
import { rereadOverlapping } from '../associatedMessages/rereadOverlapping';
import { conversationsUtils } from '../conversations/conversationsUtils';
import { contactConversationsActions } from './actions';

const { fetchItem, stateLoading } = contactConversationsActions;

export const contactConversationsEpics = {
  fetchItem: (
    action$: Action$,
    contactApi: ContactApiService,
    /** When the conversations that are held have been dropped. */
    conversationsDropped$: Observable<unknown> = NEVER,
  ) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap(
        rereadOverlapping(
          action$,
          read(action$, fetchItem, ({ payload }) => contactApi.fetchConversations(payload), {
            changed: conversationsDropped$,
            until: whenSpaceEnds(action$),
            loading: stateLoading,
            results: (conversations, succeed, { payload: id }) => [
              ...conversationsUtils.upsertConversations(conversations),
              succeed({ id, conversationIds: conversations.map((conversation) => conversation.id) }),
            ],
          }),
        ),
      ),
    ),
};
