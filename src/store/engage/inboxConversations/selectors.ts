import type { Conversation } from '@/shared/records/conversation';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { ConversationsSelectors } from '../conversations/selectors';
import type { EngageFoldersSelectors } from '../engageFolders/selectors';
import type { InboxConversationsState } from './reducer';

/** The list of the inbox. Its records are those of the conversations slice. */
export class InboxConversationsSelectors extends BaseEntitySelectors<Conversation, InboxConversationsState> {
  query = this.cs([this.state], ({ query }) => query);
  qState = this.cs([this.query], ({ state }) => state);
  qSortDir = this.cs([this.query], ({ sortDir }) => sortDir);
  qSortField = this.cs([this.query], ({ sortBy }) => sortBy);
  q = this.cs([this.query], ({ q }) => q);
  paging = this.cs([this.state], ({ paging }) => paging);
  loadedOnce = this.cs([this.state], ({ loadedOnce }) => loadedOnce);
  currentQueryCount = this.cs([this.state], ({ currentQueryCount }) => currentQueryCount);
  selectedConvIds = this.cs([this.state], ({ selectedConvIds }) => selectedConvIds);
  pendingIds = this.cs([this.state], ({ pendingIds }) => pendingIds);
  pendingCount = this.cs([this.pendingIds], (pendingIds) => Object.keys(pendingIds).length);
  hasPending = this.cs([this.pendingCount], (count) => count > 0);
  /** What the list shows. */
  visible = this.cs([this.all, this.pendingIds], (conversations, pendingIds) =>
    this.emptyCheck(conversations.filter(({ id }) => !Object.hasOwn(pendingIds, id))),
  );
  actionBar: RootSelector<
    Pick<InboxConversationsState['query'], 'state' | 'sortDir' | 'sortBy'> & {
      dateRange: ReturnType<EngageFoldersSelectors['dateRange']>;
    }
  >;

  constructor(
    state: RootSelector<InboxConversationsState>,
    engageFolders: EngageFoldersSelectors,
    conversations: ConversationsSelectors,
  ) {
    super(state, conversations.entities);
    this.actionBar = this.cs(
      [this.query, engageFolders.dateRange],
      ({ state: conversationState, sortDir, sortBy }, dateRange) => ({
        state: conversationState,
        sortDir,
        sortBy,
        dateRange,
      }),
    );
  }
}
