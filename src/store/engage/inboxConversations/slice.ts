import { EngageFolderApiService } from '@/api/engageServices';
import type { StoredConversation } from '@/shared/records/conversation';
import { INBOX_CONVERSATIONS_DEFAULT_QUERY } from '@/shared/utils/inboxQueries';
import { bindEpic, comeback, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { createMemoSelector } from '@/store/core/memoSelector';
import type { RootState } from '@/store/core/rootState';
import { spacesSelectors } from '../../workspace/spaces/slice';
import { conversationsSelectors, whenConversationsEnd } from '../conversations/slice';
import { engageFoldersSelectors } from '../engageFolders/slice';
import { catchUp, leaveFolder } from './catchUp';
import { checkFolder, inboxConversationsEpics } from './epics';
import type { InboxContext } from './inboxContext';
import { createInboxConversationsReducer, type InboxConversationsState } from './reducer';
import { InboxConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    inboxConversations: InboxConversationsState;
  }
}

export const inboxConversationsAdapter = createEntityAdapter<StoredConversation>();

const initialState: InboxConversationsState = inboxConversationsAdapter.getInitialState({
  currentItemId: undefined,
  loading: false,
  loaded: false,
  currentQueryCount: 0,
  pendingIds: {},
  loadedOnce: false,
  selectedConvIds: [],
  query: { ...INBOX_CONVERSATIONS_DEFAULT_QUERY },
});

export const inboxConversationsReducer = createInboxConversationsReducer(
  initialState,
  inboxConversationsAdapter,
);

export const inboxConversationsSelectors = new InboxConversationsSelectors(
  (state) => state.inboxConversations,
  engageFoldersSelectors,
  conversationsSelectors,
);

const contextOf = createMemoSelector(
  [
    (state: RootState) => state.inboxConversations,
    engageFoldersSelectors.currentItem,
    engageFoldersSelectors.dateRange,
    (state: RootState) => state.conversations.entities,
    spacesSelectors.currentItemId,
  ],
  (inbox, folder, dateRange, conversations, spaceId): InboxContext => ({
    inbox,
    folder,
    dateRange,
    conversations,
    spaceId,
  }),
);

const context = watch(contextOf);
const api = service(EngageFolderApiService);

export const inboxConversationsEpicBindings = {
  updateCurrentEngageFolder: bindEpic(inboxConversationsEpics.updateCurrentEngageFolder),
  updateDateRange: bindEpic(inboxConversationsEpics.updateDateRange, context),
  fetchItems: bindEpic(inboxConversationsEpics.fetchItems, context, whenConversationsEnd, api),
  sync: bindEpic(inboxConversationsEpics.sync, context, whenConversationsEnd, api),
  syncInit: bindEpic(inboxConversationsEpics.syncInit, context, comeback),
  bulkAssign: bindEpic(inboxConversationsEpics.bulkAssign, context, whenConversationsEnd, api),
  bulkStateChange: bindEpic(inboxConversationsEpics.bulkStateChange, context, whenConversationsEnd, api),
  bulkMove: bindEpic(inboxConversationsEpics.bulkMove, context, whenConversationsEnd, api),
} satisfies EpicBindings;

/** What only this app does: reads again whatever it may have missed. */
export const inboxConversationsUpkeepBindings = {
  catchUp: bindEpic(catchUp, context, realtime, api),
  checkFolder: bindEpic(checkFolder, context),
  leaveFolder: bindEpic(leaveFolder, context, api),
} satisfies EpicBindings;
