import { refusal } from '@/api/testing/refusal';
import type { Conversation, StoredConversation } from '@/shared/records/conversation';
import type { AssociatedMessage } from '@/shared/records/message';
import { engageInboxSectionRecentQuery } from '@/shared/utils/inboxQueries';
import type { StoreAction } from '@/store/core/actions';
import { associatedMessagesActions } from '@/store/engage/associatedMessages/actions';
import { conversationsActions } from '@/store/engage/conversations/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { projectsActions } from '../projects/actions';
import { projectSectionsActions } from './actions';
import type { EngageInboxSectionEntity, SectionInboxQuery } from './sectionEntities';

const {
  fetchSectionConversationMessages: fetchMessages,
  fetchSectionConversations,
  fetchSectionPosts,
  readSectionConversation,
  syncSectionThreadCancel,
  syncSectionThreadInit,
} = projectSectionsActions;

const POSTS = 'ProjectApiService.getSectionPosts';
const LIST = 'ProjectApiService.getSectionConversations';
const READ = 'ProjectApiService.readSectionConversation';
const MESSAGES = 'ProjectApiService.getSectionConversationMessages';

const query: SectionInboxQuery = { state: 'OPEN', sortDir: 'DESC', sortBy: 'updatedAt' };
const ofSection = (sectionId = 'inbox') => ({ projectId: 'p', sectionId });
const thread = { ...ofSection(), conversationId: 'c1' };
const conversation = (id: string, state = 'OPEN') => ({ id, state }) as Conversation;
const message = (id: string) => ({ id }) as AssociatedMessage;
const list = (more?: { after?: string; query?: SectionInboxQuery }) =>
  fetchSectionConversations({ ...ofSection(), query, limit: 2, ...more });

const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  const { dispatch, state } = workspace;
  dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'), ...actions);
  const inbox = () => state().projectSections.entities.inbox as EngageInboxSectionEntity;
  const messageIds = () => state().conversationMessages.entities.c1?.messageIds;
  return { ...workspace, inbox, messageIds };
};

const openListed = (...actions: StoreAction[]) => {
  const workspace = open(list());
  workspace.answer(LIST, {
    data: [conversation('c1'), conversation('c2')],
    meta: { count: 9, after: 'A', before: 'B' },
  });
  workspace.dispatch(...actions);
  return workspace;
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const posts = (sectionId: string) =>
  fetchSectionPosts({
    ...ofSection(sectionId),
    spaceId: 's',
    type: 'week',
    timezone: 'Asia/Tokyo',
    startDate: '2024-03-01',
    endDate: '2024-03-07',
  });

it('shows the posts of the section that was opened last', () => {
  const { answer, dispatch, state, waiting } = open(posts('a'), posts('b'));
  expect(waiting(POSTS)).toEqual([
    ['b', { startDate: '2024-03-01', endDate: '2024-03-07', timezone: 'Asia/Tokyo' }],
  ]);
  answer(POSTS, [
    { id: '1', type: 'post' },
    { id: '2', type: 'post' },
  ]);
  expect(state().projectSections).toMatchObject({ ids: ['b'], loading: false, loaded: true });
  dispatch(plannerPostsActions.deleteItem.success('1', plannerPostsActions.deleteItem('1')));
  expect(state().projectSections.entities.b).toMatchObject({ entityIds: ['2'] });
});

it('is read again after a reading that is slow: its answer may tell of before', () => {
  const { answer, state, waiting } = open(
    projectsActions.setCurrentItemId('p'),
    projectsActions.setCurrentSection({ id: 'p', sectionId: 'a' }),
    posts('a'),
    plannerViewsActions.readAgain(),
  );
  expect(waiting(POSTS)).toHaveLength(1);
  answer(POSTS, []);
  answer(POSTS, [{ id: 'new', type: 'post' }]);
  expect(state().projectSections.entities.a).toMatchObject({ entityIds: ['new'] });
});

describe('the list of conversations', () => {
  it('goes on where it ended, each conversation once', () => {
    const { answer, inbox, waiting } = openListed(list({ after: 'A' }));
    expect(waiting(LIST)).toEqual([['inbox', { ...query, limit: 2, after: 'A' }]]);
    answer(LIST, { data: [conversation('c2')], meta: { count: 9, before: 'C' } });
    expect(inbox()).toMatchObject({
      conversationIds: ['c1', 'c2'],
      cursor: { after: 'A', before: 'B' },
      exhausted: true,
      loading: false,
    });
  });

  it.each([
    ['the same query keeps the rows', query, ['c1', 'c2']],
    ['another one empties the list', { ...query, sortBy: 'createdAt' }, []],
  ])('while it is read again: %s', (_why, next, conversationIds) =>
    expect(openListed(list({ query: next })).inbox()).toMatchObject({ conversationIds, loading: true }),
  );

  const patch = (params: object) => conversationsActions.simplePatch({ id: 'c1', params });
  const patched = (params: object, state: string) =>
    conversationsActions.simplePatch.success(
      { id: 'c1', state } as StoredConversation,
      patch(params) as never,
    );

  it.each([
    ['closed', patched({ state: 'CLOSED' }, 'CLOSED'), ['c2'], 8],
    ['moved to another inbox', patched({ engageInboxId: 'x' }, 'OPEN'), ['c2'], 8],
    ['changed otherwise', patched({ isRead: true }, 'OPEN'), ['c1', 'c2'], 9],
  ])('a conversation that was %s', (_how, change, conversationIds, count) =>
    expect(openListed(change).inbox()).toMatchObject({ conversationIds, count }),
  );

  it('does not take back what left it while it was read', () => {
    const { answer, inbox } = openListed(list(), patched({ state: 'CLOSED' }, 'CLOSED'));
    answer(LIST, { data: [conversation('c1'), conversation('c2')], meta: { count: 9 } });
    expect(inbox()).toMatchObject({ conversationIds: ['c2'], count: 8 });
  });

  it('is read again when the member returns, unless that would cost them their place', () => {
    const { answer, dispatch, inbox, waiting } = openListed(
      projectsActions.setCurrentItemId('p'),
      projectsActions.setCurrentSection({ id: 'p', sectionId: 'inbox' }),
      fetchSectionConversations({ ...ofSection(), query: engageInboxSectionRecentQuery(), limit: 50 }),
    );
    answer(LIST, { data: [conversation('c1')], meta: { count: 1 } });
    dispatch(plannerViewsActions.readAgain());
    expect(inbox().conversationIds).toEqual(['c1']);
    answer(LIST, {
      data: Array.from({ length: 51 }, (_, i) => conversation(`c${i}`)),
      meta: { count: 51 },
    });
    expect(inbox().conversationIds).toHaveLength(51);
    dispatch(plannerViewsActions.readAgain());
    expect(waiting(LIST)).toEqual([]);
  });

  it('tells which page failed, and keeps the rows', () => {
    const { refuse, inbox } = openListed(list({ after: 'A' }));
    refuse(LIST, refusal(500));
    expect(inbox()).toMatchObject({ conversationIds: ['c1', 'c2'], failed: true, failedAfter: 'A' });
  });
});

describe('a conversation that is open', () => {
  it.each([
    [404, 'gone', ['c2']],
    [500, 'failed', ['c1', 'c2']],
  ])('refused with %s it is "%s"', (status, outcome, conversationIds) => {
    const { refuse, inbox } = openListed(readSectionConversation(thread));
    refuse(READ, refusal(status));
    expect(inbox()).toMatchObject({ conversationIds, thread: { conversationId: 'c1', read: outcome } });
  });

  it('is no other one, whatever the service answers', () => {
    const { answer, inbox, state } = openListed(readSectionConversation(thread));
    answer(READ, conversation('c9'));
    expect(inbox().thread.read).toBe('failed');
    expect(state().conversations.ids).not.toContain('c9');
  });

  it('takes its pages one after another, and keeps what was sent meanwhile', () => {
    const { answer, dispatch, messageIds, state, waiting } = openListed(
      fetchMessages(thread),
      fetchMessages({ ...thread, cursorType: 'after' }),
    );
    expect(waiting(MESSAGES)).toEqual([['inbox', 'c1', { limit: 20 }]]);
    answer(MESSAGES, { data: [message('m3'), message('m2')], meta: { before: 'B', after: 'A' } });
    expect(waiting(MESSAGES)).toEqual([['inbox', 'c1', { limit: 20, after: 'A' }]]);
    const held = state().conversationMessages.entities.c1;
    dispatch({
      type: '@conversationMessages/upsertOne',
      payload: { entity: { ...held, messageIds: ['reply', ...held.messageIds] } },
      meta: undefined,
    });
    answer(MESSAGES, { data: [message('m1')], meta: {} });
    expect(messageIds()).toEqual(['reply', 'm3', 'm2', 'm1']);
  });

  const follow = () => {
    const workspace = openListed(fetchMessages(thread));
    workspace.answer(MESSAGES, { data: [message('m1')], meta: { before: 'B' } });
    workspace.dispatch(syncSectionThreadInit(thread));
    return workspace;
  };

  it('asks for news every ten seconds, and is read again when there are some', () => {
    const { answer, dispatch, waiting } = follow();
    jest.advanceTimersByTime(10_000);
    expect(waiting(MESSAGES)).toEqual([['inbox', 'c1', { limit: 20, before: 'B' }]]);
    answer(MESSAGES, { data: [], meta: {} });
    expect(waiting(READ)).toHaveLength(0);
    jest.advanceTimersByTime(10_000);
    answer(MESSAGES, { data: [message('m2')], meta: {} });
    expect(waiting(READ)).toEqual([['inbox', 'c1']]);
    dispatch(syncSectionThreadCancel(thread));
    jest.advanceTimersByTime(60_000);
    expect(waiting(MESSAGES)).toHaveLength(0);
  });

  it('leaves the section when its news are refused as gone', () => {
    const { inbox, refuse, sentCount } = follow();
    jest.advanceTimersByTime(10_000);
    refuse(MESSAGES, refusal(404));
    refuse(READ, refusal(404));
    expect(inbox()).toMatchObject({ conversationIds: ['c2'], thread: { read: 'gone' } });
    const sent = sentCount(MESSAGES);
    jest.advanceTimersByTime(60_000);
    expect(sentCount(MESSAGES)).toBe(sent);
  });

  it('follows the service: changed and deleted messages, and what members do with them', () => {
    const { dispatch, emit, messageIds, waiting } = follow();
    emit('engage s', 'messageUpdated', { id: 'elsewhere' });
    expect(waiting(MESSAGES)).toHaveLength(0);
    emit('engage s', 'messageUpdated', { id: 'm1' });
    expect(waiting(MESSAGES)).toHaveLength(1);
    emit('engage s', 'messageDeleted', { id: 'm1' });
    expect(messageIds()).toEqual([]);
    const action = associatedMessagesActions.updateItem({ id: 'm1', data: {} as never });
    const changed = { id: 'm1', associatedConversations: ['c1'] } as AssociatedMessage;
    dispatch(associatedMessagesActions.updateItem.success(changed, action));
    expect(waiting(READ)).toEqual([['inbox', 'c1']]);
  });

  it('is read whole when the connection came back while it was opening', () => {
    const { answer, dispatch, emit, waiting } = openListed(
      readSectionConversation(thread),
      fetchMessages(thread),
    );
    answer(MESSAGES, { data: [message('m1')], meta: { before: 'B' } });
    emit('engage s', 'pusher:subscription_succeeded', {});
    dispatch(syncSectionThreadInit(thread));
    expect(waiting(MESSAGES)).toEqual([['inbox', 'c1', { limit: 20 }]]);
  });

  it('ends with the space, also what waits for its turn', () => {
    const { dispatch, sentCount, waiting, state } = follow();
    dispatch(
      fetchMessages(thread),
      fetchMessages({ ...thread, cursorType: 'after' }),
      spacesActions.setCurrentItemId('s2'),
    );
    const sent = sentCount(MESSAGES);
    jest.advanceTimersByTime(60_000);
    expect([waiting(MESSAGES).length, sentCount(MESSAGES), state().projectSections.ids]).toEqual([
      0,
      sent,
      [],
    ]);
  });
});
