import { CommonConstants } from '@/shared/constants/CommonConstants';
import type { Conversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { engageFolderApiQuery, inboxConversationsApiQuery } from '@/shared/utils/inboxQueries';
import { mendShape } from '@/shared/utils/mendShape';
import type { StoreAction } from '@/store/core/actions';
import { conversationMessagesActions } from '@/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '@/store/engage/conversationMessages/slice';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { engageFoldersActions } from '@/store/engage/engageFolders/actions';
import { engageFoldersSelectors } from '@/store/engage/engageFolders/slice';
import { inboxConversationsActions } from '@/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '@/store/engage/inboxConversations/slice';
import { navFoldersActions } from '@/store/engage/navFolders/actions';
import { navFoldersSelectors } from '@/store/engage/navFolders/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { Live, LiveMember } from './live';

/** A message without the copies of others inside it: those stand for themselves. */
const alone = ({
  parentMessage,
  postMessage,
  quotedMessage,
  privateReplyMessage,
  ...message
}: AssociatedMessage) => message;
const aloneIn = ({ lastMessage, ...conversation }: Conversation) => ({
  ...conversation,
  ...(lastMessage && { lastMessage: alone(lastMessage) }),
});

/** As the screen shows them: answers to two replies may come in either order. */
const newestFirst = (messages: readonly AssociatedMessage[]) =>
  [...messages].sort((a, b) => b.createdAt!.localeCompare(a.createdAt!) || b.id.localeCompare(a.id));

const { API_LIST_ITEMS_LIMIT } = CommonConstants;
const navArea = 'engage';

/** A member at the inbox: dispatches what its screens dispatch. */
export const atInbox = (live: Live, mail: string, member: LiveMember) => {
  const { read, store } = member;
  const dispatch = (...actions: StoreAction[]) => {
    for (const action of actions) store.dispatch(action);
  };
  const spaceId = () => read(spacesSelectors.currentItemId)!;
  const ask = <T>(request: string, body?: unknown) =>
    live.control.act(mail, request, body).then(mendShape) as Promise<T>;

  const chooseFolder = (itemId: string) => {
    dispatch(
      navFoldersActions.setCurrentItemId({ navArea, itemId }),
      inboxConversationsActions.updateCurrentEngageFolder(itemId),
      inboxConversationsActions.fetchItems(spaceId()),
    );
  };

  const lookBack = () =>
    dispatch(inboxConversationsActions.syncInit(spaceId()), conversationsActions.syncInit());

  return {
    ...member,
    lookBack,
    lookAway: () =>
      dispatch(inboxConversationsActions.syncCancel(spaceId()), conversationsActions.syncCancel()),
    dispatch,
    spaceId,
    chooseFolder,

    /** Folders, the first of them, its first page; then everything that keeps the inbox up to date. */
    open: async () => {
      dispatch(navFoldersActions.fetchItems({ spaceId: spaceId(), navArea }));
      await live.settle();
      if (!read(navFoldersSelectors.currentItemId(navArea))) {
        const itemId = read(navFoldersSelectors.firstFolderItemId(navArea))!;
        dispatch(navFoldersActions.setCurrentItemId({ navArea, itemId }));
      }
      dispatch(inboxConversationsActions.fetchItems(spaceId()));
      await live.settle();
      lookBack();
      await live.settle();
    },

    openConversation: (id: string) =>
      dispatch(
        conversationsActions.fetchItem({ id }),
        conversationsActions.setCurrentItemId(id),
        inboxConversationsActions.setCurrentItemId(id),
        conversationMessagesActions.open({ id }),
        conversationMessagesActions.fetchItems({ id }),
      ),

    closeConversation: (id: string) => dispatch(conversationMessagesActions.close({ id })),

    refresh: () =>
      dispatch(inboxConversationsActions.clear(), inboxConversationsActions.fetchItems(spaceId())),

    countAnew: () => dispatch(engageFoldersActions.fetchOpenCounts({ spaceId: spaceId() })),

    /** What is held here and what the service holds: the list, its total, the folders' counts, one thread. */
    compare: async (openId?: string) => {
      const folderId = read(engageFoldersSelectors.currentItemId);
      const query = read(inboxConversationsSelectors.query);
      const dateRange = read(engageFoldersSelectors.dateRange);
      const rows = read(inboxConversationsSelectors.all);

      const truth: Conversation[] = [];
      let count = 0;
      for (let after: string | undefined, isFirst = true; isFirst || after; isFirst = false) {
        const listing = inboxConversationsApiQuery(query, dateRange, after ? { after } : undefined);
        const page = await ask<{ data: Conversation[]; meta: { count: number; after?: string } }>(
          `POST /v1/spaces/${spaceId()}/engage/nav_folder_items/${folderId}/conversations`,
          { ...listing, format: 'detailed' },
        );
        truth.push(...page.data);
        count = page.meta.count;
        after = truth.length < rows.length ? page.meta.after : undefined;
      }
      expect({
        count: read(inboxConversationsSelectors.currentQueryCount),
        ids: rows.map(({ id }) => id),
      }).toEqual({ count, ids: truth.slice(0, rows.length).map(({ id }) => id) });
      if (read(inboxConversationsSelectors.stateLoaded)) expect(rows).toHaveLength(count);
      else expect(rows.length).toBeGreaterThan(API_LIST_ITEMS_LIMIT / 2);
      // Nobody, as a list tells it or a single record.
      const asShown = (row: Conversation) => ({ ...row, assignedTo: row.assignedTo ?? null });
      for (const [i, row] of rows.entries()) expect(asShown(row)).toMatchObject(asShown(aloneIn(truth[i]!)));

      const counts = async (extra: string) => {
        const asked = new URLSearchParams(engageFolderApiQuery(dateRange) as Record<string, string>);
        const path = `/v1/spaces/${spaceId()}/engage/nav_folder_items/conversation_open_count`;
        return (await ask<{ data: Record<string, number> }>(`GET ${path}?${asked}${extra}`)).data;
      };
      expect(read(engageFoldersSelectors.openCountsMap)).toEqual(await counts(''));
      expect(read(engageFoldersSelectors.unreadCountsMap)).toEqual(await counts('&isUnread=true'));

      if (!openId) return;
      const thread = newestFirst(read(conversationMessagesSelectors.conversationAssociatedMessages(openId)));
      const page = await ask<{ data: AssociatedMessage[] }>(
        `POST /v1/conversations/${openId}/associated_messages`,
        { limit: 100 },
      );
      const data = newestFirst(page.data);
      expect(thread.map(({ id }) => id)).toEqual(data.slice(0, thread.length).map(({ id }) => id));
      expect(thread.length).toBeGreaterThanOrEqual(Math.min(data.length, 20));
      for (const [i, message] of thread.entries()) expect(message).toMatchObject(alone(data[i]!));
    },

    /** Nothing is left undone: no flag, no failed epic, no request that the service refuses to know. */
    expectCalm: () => {
      const state = store.getState();
      const busy = Object.entries(state).filter(
        ([, slice]) => (slice as { loading?: boolean } | undefined)?.loading,
      );
      expect(busy.map(([name]) => name)).toEqual([]);
      expect(member.logger.error).not.toHaveBeenCalled();
      expect(live.control.mistakes).toEqual([]);
    },
  };
};

export type AtInbox = ReturnType<typeof atInbox>;
