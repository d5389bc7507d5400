import { ConversationSummaryApiService } from '@/api/engageServices';
import { bindEpic, service, watchEach } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import type { ConversationSummaryEntity } from './actions';
import { conversationSummaryEpics } from './epics';
import { type ConversationSummaryState, createConversationSummaryReducer } from './reducer';
import { ConversationSummarySelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    conversationSummary: ConversationSummaryState;
  }
}

export const conversationSummaryAdapter = createEntityAdapter<ConversationSummaryEntity>();

export const conversationSummaryReducer = createConversationSummaryReducer(
  conversationSummaryAdapter.getInitialState({ loading: false, loaded: false }),
  conversationSummaryAdapter,
);

export const conversationSummarySelectors = new ConversationSummarySelectors(
  (state) => state.conversationSummary,
);

export const generateConversationSummary = {
  fetchItem: bindEpic(
    conversationSummaryEpics.fetchItem,
    watchEach((id) => conversationSummarySelectors.loadedById(id)),
    service(ConversationSummaryApiService),
  ),
} satisfies EpicBindings;
