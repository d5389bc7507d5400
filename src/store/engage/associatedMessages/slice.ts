import { ConversationMessagesApiService } from '@/api/engageServices';
import type { AssociatedMessage } from '@/shared/records/message';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { associatedMessagesEpics } from './epics';
import { type AssociatedMessagesState, createAssociatedMessagesReducer } from './reducer';
import { AssociatedMessagesSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    associatedMessages: AssociatedMessagesState;
  }
}

export const associatedMessagesAdapter = createEntityAdapter<AssociatedMessage>();

const initialState: AssociatedMessagesState = associatedMessagesAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const associatedMessagesReducer = createAssociatedMessagesReducer(
  initialState,
  associatedMessagesAdapter,
);

export const associatedMessagesSelectors = new AssociatedMessagesSelectors(
  (state) => state.associatedMessages,
);

const api = service(ConversationMessagesApiService);

export const associatedMessagesEpicBindings = {
  fetchItem: bindEpic(associatedMessagesEpics.fetchItem, api, watch(associatedMessagesSelectors.state)),
  updateSentiment: bindEpic(associatedMessagesEpics.updateSentiment, api),
  updateItem: bindEpic(associatedMessagesEpics.updateItem, api),
  executeMacroAction: bindEpic(associatedMessagesEpics.executeMacroAction, api),
} satisfies EpicBindings;
