import { ApiError } from '@/api/http/ApiError';
import { drafts } from '@/core/drafts/drafts';
import type { StoreAction } from '@/store/core/actions';
import { organizationEntityActions, spaceEntityActions } from '@/store/core/contextActions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { userActions } from '@/store/workspace/user/actions';
import { associatedMessagesActions } from '../associatedMessages/actions';
import { conversationMessagesActions } from '../conversationMessages/actions';
import { inboxConversationsActions } from '../inboxConversations/actions';
import { conversationsActions } from './actions';
import { conversationsSelectors } from './slice';

const READ = 'ConversationApiService.getConversation';
const { fetchItem, simplePatch, upsertMany } = conversationsActions;
const at = (minute: number) => new Date(Date.UTC(2027, 0, 1, 8, minute)).toISOString();
const refusal = (status: number) => new ApiError({ status });

const start = () => {
  const workspace = createTestWorkspace(epicBindings);
  const { actions, read } = workspace;
  return {
    ...workspace,
    one: () => read(conversationsSelectors.itemById('a')),
    answersTo: (action: StoreAction) => actions.filter(({ meta }) => meta === action),
  };
};

it('asks once for equal reads, and answers each of them after all that belongs to the answer is stored', () => {
  const { actions, answer, answersTo, dispatch, one, sentCount } = start();
  const reads = [fetchItem({ id: 'a', isRead: true }), fetchItem({ id: 'a', isRead: true })];
  dispatch(...reads);
  answer(READ, { id: 'a', watchers: ['w'], lastMessage: { id: 'm' } });
  expect(sentCount(READ)).toBe(1);
  expect(reads.map((read) => answersTo(read).length)).toEqual([1, 1]);
  expect(actions.slice(2, 5).map(({ type }) => type)).toEqual([
    '@associatedMessages/upsertMany',
    '@entityWatchers/upsertOne',
    '@conversations/fetchItem/success',
  ]);
  expect(one()).toMatchObject({ assignedTo: null, lastMessage: { id: 'm' } });
});

it('reads again what a live event reports, whatever runs, and takes the newest answer', () => {
  const { answer, answersTo, dispatch, emit, one, refuse, sentCount } = start();
  dispatch(
    spaceEntityActions.setCurrentItemId('s'),
    upsertMany([{ id: 'a' }]),
    conversationsActions.syncInit(),
  );
  const opened = fetchItem({ id: 'a', isRead: true });
  dispatch(opened);
  emit('engage s', 'engageConversationUpdated', { id: 'a' });
  emit('engage s', 'engageConversationUpdated', { id: 'not held' });
  expect(sentCount(READ)).toBe(2);
  answer(READ, { id: 'a', title: 'new', isRead: false });
  answer(READ, { id: 'a', title: 'old', isRead: true });
  expect(one()?.title).toBe('new');
  expect(answersTo(opened).map(({ payload }) => payload.title)).toEqual(['new']);
  // Only now the conversation counts as read.
  answer(READ, { id: 'a', title: 'new', isRead: true });
  expect(one()?.isRead).toBe(true);

  dispatch(conversationsActions.syncCancel());
  emit('engage s', 'engageConversationUpdated', { id: 'a' });
  expect(sentCount(READ)).toBe(3);
  dispatch(conversationsActions.syncInit());
  expect(sentCount(READ)).toBe(4);
  answer(READ, { id: 'a', title: 'new' });
  dispatch(fetchItem({ id: 'a' }));
  refuse(READ, refusal(500));
  expect(one()?.title).toBe('new');
});

it('asks again for a change that could not be read, less and less often', () => {
  jest.useFakeTimers();
  const { answer, dispatch, emit, refuse, sentCount } = start();
  const MESSAGE = 'ConversationMessagesApiService.fetchItem';
  dispatch(spaceEntityActions.setCurrentItemId('s'), conversationsActions.syncInit());
  dispatch(associatedMessagesActions.upsertOne({ id: 'm' }));
  emit('engage s', 'messageUpdated', { id: 'm' });
  const expectNextAfter = (pause: number) => {
    refuse(MESSAGE, refusal(500));
    const before = sentCount(MESSAGE);
    jest.advanceTimersByTime(pause - 1);
    expect(sentCount(MESSAGE)).toBe(before);
    jest.advanceTimersByTime(1);
    expect(sentCount(MESSAGE)).toBe(before + 1);
  };
  for (const pause of [10_000, 20_000, 40_000, 80_000, 120_000, 120_000]) expectNextAfter(pause);
  answer(MESSAGE, { id: 'm' });
  emit('engage s', 'messageUpdated', { id: 'm' });
  expectNextAfter(10_000);
  jest.useRealTimers();
});

it('reads a conversation once more that changed while the page that brings it was on its way', () => {
  const { answer, dispatch, emit, waiting } = start();
  dispatch(spaceEntityActions.setCurrentItemId('s'), conversationsActions.syncInit());
  dispatch(inboxConversationsActions.updateQuery({ q: 'word' }), inboxConversationsActions.fetchItems('s'));
  emit('engage s', 'engageConversationUpdated', { id: 'a' });
  emit('engage s', 'engageConversationUpdated', { id: 'elsewhere' });
  answer('EngageFolderApiService.searchConversations', { data: [{ id: 'a' }] });
  emit('engage s', 'engageConversationUpdated', { id: 'elsewhere' });
  dispatch(upsertMany([{ id: 'elsewhere' }]));
  expect(waiting(READ)).toEqual([['a', undefined]]);
});

it('reads a message again that was purged while its thread opened, before anything was followed', () => {
  const { dispatch, emit, sentCount } = start();
  const MESSAGE = 'ConversationMessagesApiService.fetchItem';
  dispatch(spaceEntityActions.setCurrentItemId('s'), conversationMessagesActions.open({ id: 'a' }));
  dispatch(associatedMessagesActions.upsertOne({ id: 'm' }));
  emit('engage s', 'messageDeleted', { id: 'm' });
  expect(sentCount(MESSAGE)).toBe(0);
  dispatch(conversationsActions.syncInit());
  expect(sentCount(MESSAGE)).toBe(1);
});

it('forgets a conversation that the member may no longer see', () => {
  const { dispatch, one, read, refuse } = start();
  dispatch(upsertMany([{ id: 'a' }]), conversationsActions.setCurrentItemId('a'), fetchItem({ id: 'a' }));
  refuse(READ, refusal(404));
  expect([one(), read(conversationsSelectors.currentItemId)]).toEqual([undefined, undefined]);
});

it('keeps the later state when answers overtake each other', () => {
  const { answer, dispatch, one } = start();
  dispatch(upsertMany([{ id: 'a', state: 'OPEN', updatedAt: at(1) }]), fetchItem({ id: 'a' }));
  dispatch(simplePatch({ id: 'a', params: { state: 'CLOSE' } }));
  answer('ConversationApiService.simplePatch', { id: 'a', state: 'CLOSE', updatedAt: at(2) });
  answer(READ, { id: 'a', state: 'OPEN', updatedAt: at(1) });
  dispatch(upsertMany([{ id: 'a', state: 'OPEN', updatedAt: at(1) }]));
  expect(one()?.state).toBe('CLOSE');
});

it('tells with a refused change how the conversation was before', () => {
  const { answersTo, dispatch, refuse } = start();
  const stored = { id: 'a', lastMessage: 'm', isPriority: false };
  const patches = ['a', 'not held'].map((id) => simplePatch({ id, params: { isPriority: true } }));
  dispatch(associatedMessagesActions.upsertOne({ id: 'm' }), upsertMany([stored]), ...patches);
  const error = refusal(500);
  refuse('ConversationApiService.simplePatch', error);
  refuse('ConversationApiService.simplePatch', error);
  expect(patches.map((patch) => answersTo(patch)[0]?.payload)).toEqual([
    { conversation: stored, error },
    { conversation: undefined, error },
  ]);
});

it('tells the outcome of a reply after the organization was left, and stores nothing of it', () => {
  const { answer, answersTo, dispatch, state } = start();
  dispatch(organizationEntityActions.setCurrentItemId('o1'));
  const reply = conversationsActions.sendReply({ id: 'a', reply: { channelId: 'x', type: 'comment' } });
  dispatch(reply, organizationEntityActions.setCurrentItemId('o2'));
  answer('ConversationApiService.sendReply', { conversation: { id: 'a' }, newMessages: [{ id: 'm' }] });
  expect(answersTo(reply)).toMatchObject([{ type: '@conversations/sendReply/success', isLate: true }]);
  expect([state().conversations.ids, state().associatedMessages.ids]).toEqual([[], []]);
});

it('shows nothing more of a last message that was purged', () => {
  const { dispatch, one } = start();
  const card = { id: 'm', deletedBy: { isPurgeRequest: true } };
  dispatch(
    upsertMany([{ id: 'a', summary: 'My card is 4111', lastMessage: 'm' }]),
    associatedMessagesActions.upsertMany([card]),
  );
  expect(one()?.summary).toBe('');
});

it('leaves the conversation with its assignee when the answer to a reply names none', () => {
  const { answer, dispatch, one } = start();
  const reply = { channelId: 'x', type: 'comment' as const, text: 'Soon' };
  dispatch(
    upsertMany([{ id: 'a', assignedTo: { id: 'emma' } }]),
    conversationsActions.sendReply({ id: 'a', reply }),
  );
  answer('ConversationApiService.sendReply', { conversation: { id: 'a', title: 'new' }, newMessages: [] });
  expect(one()).toMatchObject({ assignedTo: { id: 'emma' }, title: 'new' });
});

it('whoever waits for a reply hears that it went out, also when the thread does not show it yet', () => {
  const { action$, answer, dispatch } = start();
  const reply = { channelId: 'x', type: 'comment' as const, text: 'Soon' };
  const sending = conversationsActions.sendReply({ id: 'a', reply });
  const heard: string[] = [];
  action$.subscribe(({ type, meta }) => meta === sending && heard.push(type));
  dispatch(sending);
  answer('ConversationApiService.sendReply', { conversation: { id: 'a' }, newMessages: undefined });
  expect(heard).toEqual(['@conversations/sendReply/success']);
});

describe('a reply without an answer that names its conversation', () => {
  afterEach(() => jest.restoreAllMocks());
  const LOOK = 'ConversationMessagesApiService.fetchConversationMessages';
  const SEND = 'ConversationApiService.sendReply';
  const reply = { channelId: 'x', type: 'comment' as const, text: 'On its way' };
  const send = (id: string) => {
    const workspace = start();
    const draft = drafts.of(id, 'reply');
    draft.write({ text: reply.text });
    draft.compare(Date.parse(at(1)), []);
    jest.spyOn(Date, 'now').mockReturnValue(Date.parse(at(1)));
    const press = () => {
      const sending = conversationsActions.sendReply({ id, reply });
      workspace.dispatch(sending);
      return sending;
    };
    workspace.dispatch(userActions.load.success({ id: 'mio' }, userActions.load()));
    return { ...workspace, draft, press, sending: press() };
  };
  const message = (minute: number, author: string) => ({
    id: `${minute} ${author}`,
    createdAt: at(minute),
    createdBy: { id: author },
    content: { text: '@robin On its way ' },
  });

  it.each([undefined, {}, { conversation: { id: 'another' }, newMessages: [] }])(
    'stays unsent, and does not go out again before somebody has looked (%j)',
    (body) => {
      const { answer, answersTo, draft, press, refuse, sending, sentCount } = send(
        `lost ${JSON.stringify(body)}`,
      );
      answer(SEND, body);
      refuse(LOOK, refusal(500));
      expect(answersTo(sending)).toMatchObject([{ type: '@conversations/sendReply/fail' }]);
      expect(draft).toMatchObject({ isSending: false, value: { text: reply.text } });
      press();
      expect(sentCount(SEND)).toBe(1);
      answer(LOOK, { data: [message(0, 'mio'), message(2, 'ken')] });
      expect(sentCount(SEND)).toBe(2);
    },
  );

  it('counts as sent when it stands in the thread', () => {
    const { answer, answersTo, draft, refuse, sending } = send('found');
    refuse(SEND, new ApiError({}));
    answer(LOOK, { data: [message(2, 'mio')] });
    answer(READ, { id: 'found', state: 'CLOSE' });
    expect(answersTo(sending)).toMatchObject([
      { payload: { conversation: { state: 'CLOSE' }, newMessages: [{ id: '2 mio' }] } },
    ]);
    expect(draft.value?.text).toBe('');
  });
});

it('empties the draft of a reply that arrived, although the member has signed out meanwhile', () => {
  const { answer, dispatch, stop } = start();
  const draft = drafts.of('a', 'reply');
  const reply = { channelId: 'x', type: 'comment' as const, text: 'On its way' };
  draft.write({ ...reply, prependContacts: [], excludeReplyUserIds: [], actions: [], medias: [] });
  dispatch(conversationsActions.sendReply({ id: 'a', reply }));
  expect(draft.isSending).toBe(true);
  stop();
  answer('ConversationApiService.sendReply', { conversation: { id: 'a' }, newMessages: [] });
  expect([draft.isSending, draft.value?.text]).toEqual([false, '']);
});
