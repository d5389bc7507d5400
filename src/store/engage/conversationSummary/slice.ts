import { map } from 'rxjs';
import { ConversationSummaryApiService } from '@/api/engageServices';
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

export const conversationSummaryAdapter = createEntityAdapter<ConversationSummaryEntity>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

export const conversationSummaryReducer = createConversationSummaryReducer(
  conversationSummaryAdapter.getInitialState({ loading: false, loaded: false }),
  conversationSummaryAdapter,
);

export const conversationSummarySelectors = new ConversationSummarySelectors(
  (state) => state.conversationSummary,
);

export const generateConversationSummary = {
  fetchItem: (action$, state$, { ApiContainer }) =>
    conversationSummaryEpics.fetchItem(
      action$,
      (id) => state$.pipe(map(conversationSummarySelectors.loadedById(id))),
      ApiContainer.get(ConversationSummaryApiService),
    ),
} satisfies EpicBindings;
