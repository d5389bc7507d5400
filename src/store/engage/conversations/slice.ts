import { map } from 'rxjs';
import { ConversationApiService } from '@/api/engageServices';
import type { StoredConversation } from '@/shared/records/conversation';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { associatedMessagesSelectors } from '../associatedMessages/slice';
import { conversationsEpics } from './epics';
import { type ConversationsState, createConversationsReducer } from './reducer';
import { ConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    conversations: ConversationsState;
  }
}

export const conversationsAdapter = createEntityAdapter<StoredConversation>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ConversationsState = conversationsAdapter.getInitialState({
  currentItemId: undefined,
  loading: false,
  loaded: false,
});

export const conversationsReducer = createConversationsReducer(initialState, conversationsAdapter);

export const conversationsSelectors = new ConversationsSelectors(
  (state) => state.conversations,
  associatedMessagesSelectors,
);

export const conversationsEpicBindings = {
  fetchItem: (action$, state$, { ApiContainer }) =>
    conversationsEpics.fetchItem(
      action$,
      state$.pipe(map(conversationsSelectors.state)),
      ApiContainer.get(ConversationApiService),
    ),
  simplePatch: (action$, state$, { ApiContainer }) =>
    conversationsEpics.simplePatch(
      action$,
      state$.pipe(map(conversationsSelectors.state)),
      ApiContainer.get(ConversationApiService),
    ),
  sendReply: (action$, state$, { ApiContainer }) =>
    conversationsEpics.sendReply(
      action$,
      state$.pipe(map(conversationsSelectors.state)),
      ApiContainer.get(ConversationApiService),
    ),
  syncInit: (action$, state$, { pusher }) =>
    conversationsEpics.syncInit(
      action$,
      pusher,
      currentSpaceId$(state$),
      state$.pipe(map(conversationsSelectors.state)),
      state$.pipe(map(({ associatedMessages }) => associatedMessages.entities)),
      state$.pipe(
        map(
          ({ conversationMessages, inboxConversations }) =>
            !!(conversationMessages.loading || inboxConversations.loading),
        ),
      ),
    ),
} satisfies EpicBindings;
