import { map, type Observable } from 'rxjs';
import { EngageFolderApiService } from '@/api/engageServices';
import type { StoredConversation } from '@/shared/records/conversation';
import { INBOX_CONVERSATIONS_DEFAULT_QUERY } from '@/shared/utils/inboxQueries';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import { createMemoSelector } from '@/store/core/memoSelector';
import type { Action$ } from '@/store/core/operators';
import { whenSliceResets } from '@/store/core/requests';
import type { RootState } from '@/store/core/rootState';
import { spacesSelectors } from '../../workspace/spaces/slice';
import { conversationsSelectors } from '../conversations/slice';
import { engageFoldersSelectors } from '../engageFolders/slice';
import { type InboxContext, inboxConversationsEpics } from './epics';
import { createInboxConversationsReducer, type InboxConversationsState } from './reducer';
import { InboxConversationsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    inboxConversations: InboxConversationsState;
  }
}

export const inboxConversationsAdapter = createEntityAdapter<StoredConversation>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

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

type ListEpic = (
  action$: Action$,
  context$: Observable<InboxContext>,
  conversationsDropped$: Observable<unknown>,
  folderApi: EngageFolderApiService,
) => Observable<StoreAction>;

const bind =
  (epic: ListEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(
      action$,
      state$.pipe(map(contextOf)),
      whenSliceResets(state$.pipe(map(conversationsSelectors.state))),
      ApiContainer.get(EngageFolderApiService),
    );

export const inboxConversationsEpicBindings = {
  updateCurrentEngageFolder: (action$) => inboxConversationsEpics.updateCurrentEngageFolder(action$),
  updateDateRange: (action$, state$) =>
    inboxConversationsEpics.updateDateRange(action$, state$.pipe(map(contextOf))),
  fetchItems: bind(inboxConversationsEpics.fetchItems),
  refresh: bind(inboxConversationsEpics.refresh),
  sync: bind(inboxConversationsEpics.sync),
  syncInit: (action$, state$) => inboxConversationsEpics.syncInit(action$, state$.pipe(map(contextOf))),
  catchUp: (action$, state$, { ApiContainer, pusher }) =>
    inboxConversationsEpics.catchUp(
      action$,
      state$.pipe(map(contextOf)),
      pusher,
      ApiContainer.get(EngageFolderApiService),
    ),
  bulkAssign: bind(inboxConversationsEpics.bulkAssign),
  bulkStateChange: bind(inboxConversationsEpics.bulkStateChange),
  bulkMove: bind(inboxConversationsEpics.bulkMove),
} satisfies EpicBindings;
