import { map, type Observable } from 'rxjs';
import { ConversationMessagesApiService } from '@/api/engageServices';
import type { ConversationThread } from '@/shared/records/message';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { restartOnRevision } from '@/store/core/operators';
import type { RootState } from '@/store/core/rootState';
import { associatedMessagesSelectors } from '../associatedMessages/slice';
import { conversationMessagesEpics } from './epics';
import { type ConversationMessagesState, createConversationMessagesReducer } from './reducer';
import { ConversationMessagesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    conversationMessages: ConversationMessagesState;
  }
}

export const conversationMessagesAdapter = createEntityAdapter<ConversationThread>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: ConversationMessagesState = conversationMessagesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const conversationMessagesReducer = createConversationMessagesReducer(
  initialState,
  conversationMessagesAdapter,
);

export const conversationMessagesSelectors = new ConversationMessagesSelectors(
  (state) => state.conversationMessages,
  associatedMessagesSelectors,
);

/** Raised when the threads are dropped: pages that run or wait for their turn end with them. */
const revision$ = (state$: Observable<RootState>) =>
  state$.pipe(map(({ conversationMessages }) => conversationMessages.revision ?? 0));

export const conversationMessagesEpicBindings = {
  fetchItems: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      conversationMessagesEpics.fetchItems(
        action$,
        (id) => state$.pipe(map(conversationMessagesSelectors.itemById(id))),
        ApiContainer.get(ConversationMessagesApiService),
        state$.pipe(map(({ associatedMessages }) => associatedMessages.entities)),
      ),
      revision$(state$),
    ),
  syncInit: (action$, state$) =>
    restartOnRevision(conversationMessagesEpics.syncInit(action$), revision$(state$)),
} satisfies EpicBindings;
