import { of } from 'rxjs';
import type { Injector } from '../../src/api/http/AbstractModelApiService';
import { createLogger, LoggerLevel } from '../../src/core/logger/logger';
import type { Conversation } from '../../src/shared/records/conversation';
import type { AssociatedMessage } from '../../src/shared/records/message';
import type { RootState } from '../../src/store/core/rootState';
import { conversationMessagesActions } from '../../src/store/engage/conversationMessages/actions';
import { conversationMessagesSelectors } from '../../src/store/engage/conversationMessages/slice';
import { conversationsSelectors } from '../../src/store/engage/conversations/slice';
import { engageFoldersActions } from '../../src/store/engage/engageFolders/actions';
import { engageFoldersSelectors } from '../../src/store/engage/engageFolders/slice';
import { inboxConversationsActions } from '../../src/store/engage/inboxConversations/actions';
import { inboxConversationsSelectors } from '../../src/store/engage/inboxConversations/slice';
import { navFoldersActions } from '../../src/store/engage/navFolders/actions';
import { navFoldersSelectors } from '../../src/store/engage/navFolders/slice';
import { createMobileStore } from '../../src/store/root/createMobileStore';
import { spacesActions } from '../../src/store/workspace/spaces/actions';
import type { Row } from './row';

const HELD = 5_000;
const PAGE = 50;
const RUNS = 50;

const message = (id: string, conversationId: string): AssociatedMessage => ({
  id,
  associatedConversations: [conversationId],
  content: { text: `Message ${id}` },
  taggings: [],
});
const conversation = (i: number): Conversation => ({
  id: `c${i}`,
  state: 'OPEN',
  participants: [{ id: `p${i}`, name: `Customer ${i}` }],
  updatedAt: new Date(1e12 - i * 1_000).toISOString(),
  lastMessage: message(`c${i}_last`, `c${i}`),
});

let pages = 0;
const ANSWERS: Record<string, (...args: never[]) => unknown> = {
  conversations: (
    _spaceId: string,
    _folderId: string,
    { after, before }: { after?: string; before?: string },
  ) => {
    const from = Number(after ?? 0);
    const data = before ? [] : Array.from({ length: PAGE }, (_, i) => conversation(from + i));
    const end = from + PAGE < HELD ? `${from + PAGE}` : undefined;
    return { data, meta: { count: HELD, before: 'newest', ...(!before && { after: end }) } };
  },
  fetchConversationMessages: (id: string) => {
    pages += 1;
    const data = Array.from({ length: 20 }, (_, i) => message(`page${pages}_${i}`, id));
    return { data, meta: { after: `${pages}` } };
  },
  foldersOpenCount: () => ({ f: HELD }),
};
const service = new Proxy(
  {},
  {
    get:
      (_service, method: string) =>
      (...args: never[]) =>
        of(ANSWERS[method]?.(...args) ?? []),
  },
);

const SELECTORS = [
  inboxConversationsSelectors,
  conversationsSelectors,
  engageFoldersSelectors,
  navFoldersSelectors,
].flatMap((selectors) =>
  Object.entries(selectors).filter(
    ([name, value]) => typeof value === 'function' && !/^(cs|emptyCheck|parentState)$/.test(name),
  ),
) as [string, (state: RootState) => unknown][];

/** An inbox with 5,000 conversations: what a page of a thread costs, and what a poll without news redraws. */
export const measureInbox = (row: Row) => {
  const { store, stopEpics } = createMobileStore({
    ApiContainer: { get: () => service } as unknown as Injector,
    logger: createLogger(LoggerLevel.WARN),
    build: true,
  });
  const listed = () => inboxConversationsSelectors.visible(store.getState());

  store.dispatch(spacesActions.setCurrentItemId('s'));
  store.dispatch(
    navFoldersActions.setItems({
      navArea: 'engage',
      items: [{ id: 'r', kind: 'ROOT', items: [{ id: 'f' }] }],
    }),
  );
  store.dispatch(navFoldersActions.setCurrentItemId({ navArea: 'engage', itemId: 'f' }));
  for (let i = 0; i < HELD / PAGE; i++) store.dispatch(inboxConversationsActions.fetchItems('s'));
  store.dispatch(engageFoldersActions.fetchOpenCounts({ spaceId: 's' }));
  if (listed().length !== HELD) throw new Error(`The inbox holds ${listed().length} conversations.`);

  const times = Array.from({ length: RUNS }, (_, i) => {
    const thread = conversationMessagesSelectors.conversationAssociatedMessages(`c${i}`);
    const start = performance.now();
    store.dispatch(conversationMessagesActions.fetchItems({ id: `c${i}` }));
    if (thread(store.getState()).length !== 20) throw new Error('The thread is not whole.');
    listed();
    return performance.now() - start;
  }).sort((a, b) => a - b);
  row('inbox of 5,000: a thread page of 20 messages', `${times[RUNS / 2]!.toFixed(2)} ms`, 'goal: under 5');

  const before = SELECTORS.map(([, selector]) => selector(store.getState()));
  store.dispatch(inboxConversationsActions.sync('s'));
  store.dispatch(engageFoldersActions.fetchOpenCounts({ spaceId: 's' }));
  const renewed = SELECTORS.filter(([, selector], i) => selector(store.getState()) !== before[i]);
  row(
    'inbox of 5,000: a poll without news',
    `${renewed.length} of ${SELECTORS.length} results are new`,
    renewed.map(([name]) => name).join(', ') || 'goal: none',
  );
  stopEpics();
};
