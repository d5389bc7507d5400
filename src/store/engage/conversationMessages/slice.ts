import { ConversationMessagesApiService } from '@/api/engageServices';
import type { ConversationThread } from '@/shared/records/message';
import { bindEpic, realtime, restartWhenReset, service, watch, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter, entityOf } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { associatedMessagesSelectors } from '../associatedMessages/slice';
import { conversationMessagesEpics } from './epics';
import { openThreads } from './openThreads';
import { type ConversationMessagesState, createConversationMessagesReducer } from './reducer';
import { ConversationMessagesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    conversationMessages: ConversationMessagesState;
  }
}

export const conversationMessagesAdapter = createEntityAdapter<ConversationThread>();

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

// Pages that wait for their turn are of the old organization as well.
const restart = restartWhenReset(({ conversationMessages }) => conversationMessages);

export const conversationMessagesEpicBindings = {
  fetchItems: restart(
    bindEpic(
      conversationMessagesEpics.fetchItems,
      watchEach((id: string) => conversationMessagesSelectors.itemById(id)),
      service(ConversationMessagesApiService),
      watch(({ associatedMessages }) => associatedMessages.entities),
    ),
  ),
  syncInit: restart(bindEpic(conversationMessagesEpics.syncInit)),
} satisfies EpicBindings;

/** What only this app does: keeps the thread that is open complete. */
export const conversationMessagesUpkeepBindings = {
  open: restart(
    bindEpic(
      openThreads,
      watchEach(
        (id: string) =>
          ({ conversations }) =>
            entityOf(conversations.entities, id),
      ),
      watchEach((id: string) => conversationMessagesSelectors.itemById(id)),
      realtime,
      currentSpaceId$,
    ),
  ),
} satisfies EpicBindings;
