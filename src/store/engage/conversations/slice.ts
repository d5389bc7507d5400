import { ConversationApiService } from '@/api/engageServices';
import type { StoredConversation } from '@/shared/records/conversation';
import { bindEpic, realtime, service, watch, whenReset } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { associatedMessagesSelectors } from '../associatedMessages/slice';
import { conversationsEpics } from './epics';
import { replyFinder } from './findReply';
import { type ConversationsState, createConversationsReducer } from './reducer';
import { ConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    conversations: ConversationsState;
  }
}

export const conversationsAdapter = createEntityAdapter<StoredConversation>();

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

/** Lists of them that were asked for before are of another organization. */
export const whenConversationsEnd = whenReset(conversationsSelectors.state);

const ownState = watch(conversationsSelectors.state);
const api = service(ConversationApiService);

export const conversationsEpicBindings = {
  fetchItem: bindEpic(conversationsEpics.fetchItem, ownState, api),
  simplePatch: bindEpic(conversationsEpics.simplePatch, ownState, api),
  sendReply: bindEpic(conversationsEpics.sendReply, api, replyFinder),
  syncInit: bindEpic(
    conversationsEpics.syncInit,
    realtime,
    currentSpaceId$,
    ownState,
    watch(({ associatedMessages }) => associatedMessages.entities),
    watch(
      ({ conversationMessages, inboxConversations }) =>
        !!(conversationMessages.loading || inboxConversations.loading),
    ),
  ),
} satisfies EpicBindings;
