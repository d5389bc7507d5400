import type { AssociatedMessage } from '@/shared/records/message';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { conversationsActions } from '../conversations/actions';
import { conversationMessagesActions } from './actions';
import { conversationMessagesSelectors } from './slice';

const PAGE = 'ConversationMessagesApiService.fetchConversationMessages';
const { fetchItems } = conversationMessagesActions;
const messages = (...ids: (string | number)[]): AssociatedMessage[] =>
  ids.map((id) => ({ id: String(id), associatedConversations: ['c'] }));
const numbers = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  const { answer, dispatch, read } = workspace;
  return {
    ...workspace,
    load: (cursorType: 'before' | 'after' | undefined, data: AssociatedMessage[], meta = {}) => {
      dispatch(fetchItems({ id: 'c', cursorType }));
      answer(PAGE, { data, meta });
    },
    shown: () =>
      read(conversationMessagesSelectors.conversationAssociatedMessages('c'))
        .map(({ id }) => id)
        .join(' '),
    thread: () => read(conversationMessagesSelectors.itemById('c')),
  };
};

it('grows in both directions, holds each message once, and knows when the oldest is there', () => {
  const { load, sentCount, shown, thread, waiting, dispatch, answer } = start();
  load('after', messages(...numbers(1, 20)), { before: 'b1', after: 'a1' });
  expect(thread()).toMatchObject({ canLoadMore: true, paging: { cursor: { before: 'b1', after: 'a1' } } });

  dispatch(fetchItems({ id: 'c', cursorType: 'after' }), fetchItems({ id: 'c', cursorType: 'before' }));
  expect([sentCount(PAGE), waiting(PAGE)]).toEqual([2, [['c', { limit: 20, after: 'a1' }]]]);
  answer(PAGE, { data: messages(20, 21), meta: { after: null } });
  expect(thread()).toMatchObject({ canLoadMore: false, paging: { cursor: { before: 'b1', after: 'a1' } } });
  expect(waiting(PAGE)).toEqual([['c', { limit: 20, before: 'b1' }]]);
  answer(PAGE, { data: messages('new', 2), meta: { before: 'b2' } });
  expect(shown()).toBe(['new', 2, 1, ...numbers(3, 21)].join(' '));
  expect(thread()?.paging.cursor).toEqual({ before: 'b2', after: 'a1' });

  load(undefined, messages('new', 1), {});
  expect(thread()).toEqual({ id: 'c', messageIds: ['new', '1'], paging: { cursor: {} }, canLoadMore: false });
});

it('shows what does not say where it belongs, and leaves out what has moved', () => {
  const { load, shown } = start();
  load(undefined, [...messages('here'), { id: 'silent' }, { id: 'moved', associatedConversations: ['d'] }]);
  expect(shown()).toBe('here silent');
});

it('reads all pages again that are held, and one more for what is new', () => {
  const { answer, dispatch, load, sentCount, shown, thread } = start();
  load(undefined, messages(...numbers(31, 50)), { after: 'a50' });
  load('after', messages(...numbers(51, 60)));
  const before = sentCount(PAGE);
  dispatch(fetchItems({ id: 'c', cursorType: 'before', isAnew: true }));
  answer(PAGE, { data: messages(...numbers(21, 40)), meta: { before: 'b21', after: 'a40' } });
  expect(shown()).toBe(numbers(31, 60).join(' '));
  answer(PAGE, { data: messages(...numbers(41, 59)), meta: { after: 'a59' } });
  answer(PAGE, { data: [] });
  expect(sentCount(PAGE) - before).toBe(3);
  expect(shown()).toBe(numbers(21, 59).join(' '));
  expect(thread()).toMatchObject({ canLoadMore: false, paging: { cursor: { before: 'b21' } } });
});

it('stops asking when the end gives its last full page again', () => {
  const { load, thread } = start();
  load(undefined, messages(...numbers(1, 20)));
  expect(thread()?.canLoadMore).toBe(true);
  load('after', messages(...numbers(1, 20)));
  expect(thread()?.canLoadMore).toBe(false);
});

it.each([undefined, 'after'] as const)(
  'keeps a reply that was sent while a page (%s) was on its way',
  (cursorType) => {
    const { answer, dispatch, load, shown } = start();
    load(undefined, messages(1, 2), { after: 'a' });
    dispatch(fetchItems({ id: 'c', cursorType }));
    dispatch(conversationsActions.sendReply({ id: 'c', reply: { channelId: 'x', type: 'comment' } }));
    answer('ConversationApiService.sendReply', { conversation: { id: 'c' }, newMessages: messages('reply') });
    answer(PAGE, { data: messages(2, 3) });
    expect(shown()).toBe(cursorType ? 'reply 1 2 3' : 'reply 2 3');
  },
);

it('stores the messages above an answer up to the first one held, with their tags', () => {
  const { dispatch, load, state } = start();
  dispatch(associatedMessagesActions.upsertOne({ id: 'held', title: 'kept' } as AssociatedMessage));
  const above: AssociatedMessage = { id: 'above', taggings: [{ tagId: 't' }], parentMessage: { id: 'held' } };
  load(undefined, [{ id: 'm', associatedConversations: ['c'], parentMessage: above }]);
  expect(state().associatedMessages.entities).toMatchObject({ above, held: { title: 'kept' } });
  expect(state().entityTaggings.entities).toMatchObject({ above: { taggings: [{ tagId: 't' }] } });
});

it('reads a message once more when a page that was asked for before brings it after a change', () => {
  const { answer, dispatch, state, waiting } = start();
  dispatch(
    fetchItems({ id: 'c' }),
    associatedMessagesActions.updateItem({ id: '1', data: { action: 'HIDE' } }),
  );
  answer('ConversationMessagesApiService.updateMessageAction', { id: '1', isHidden: true });
  answer(PAGE, { data: [{ id: '1', isHidden: false }, { id: '2' }] });
  expect(waiting('ConversationMessagesApiService.fetchItem')).toEqual([['1']]);
  answer('ConversationMessagesApiService.fetchItem', { id: '1', isHidden: true });
  expect(state().associatedMessages.entities['1']?.isHidden).toBe(true);
});
