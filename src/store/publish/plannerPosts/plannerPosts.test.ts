/** @jest-environment <rootDir>/scripts/machineZoneEnvironment.js */
import { refusal } from '@/api/testing/refusal';
import type { MediaEntity } from '@/shared/records/media';
import type { PublishPost, StoredPublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { mediasActions } from '../medias/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerPostsActions } from './actions';
import { plannerPostsSelectors } from './slice';

declare const setMachineZone: (zone: string) => void;

const { fetchItem, upsertMany } = plannerPostsActions;
const FETCH = 'PublishPostApiService.fetchItem';

const post = (id: string, more?: Partial<PublishPost>): PublishPost => ({ id, type: 'post', ...more });
const stored = (id: string, more?: Partial<StoredPublishPost>): StoredPublishPost => ({
  id,
  type: 'post',
  ...more,
});
const photo = (id: string): MediaEntity => ({ id, mediaType: 'photo' });

const createPosts = () => {
  const workspace = createTestWorkspace(epicBindings);
  const posts = () => workspace.state().plannerPosts;
  const answers = (start: StoreAction) =>
    workspace.actions.filter(({ meta }) => meta === start).map(({ type }) => type.split('/').at(-1));
  return { ...workspace, posts, answers };
};

const open = (...actions: StoreAction[]) => {
  const workspace = createPosts();
  workspace.dispatch(
    organizationsActions.setCurrentItemId('o'),
    spacesActions.setCurrentItemId('s'),
    ...actions,
  );
  return workspace;
};

describe('reading a post', () => {
  it('sends one request for two wishes, and answers both', () => {
    const [first, second] = [fetchItem('p'), fetchItem('p')];
    const { sentCount, answer, answers, posts, actions } = open(first, second);
    expect(sentCount(FETCH)).toBe(1);
    answer(FETCH, post('p', { content: { medias: [photo('m')] } }));
    expect([answers(first), answers(second)]).toEqual([['success'], ['success']]);
    expect(posts()).toMatchObject({ ids: ['p'], reads: { p: { loading: false } } });
    const types = actions.map(({ type }) => type);
    expect(types.indexOf('@medias/addMany')).toBeLessThan(types.indexOf('@plannerPosts/fetchItem/success'));
  });

  it('keeps the newest answer, whatever comes later', () => {
    const first = fetchItem('p');
    const { answer, answers, posts, waiting } = open(first, fetchItem('p', { restart: true }));
    answer(FETCH, post('p', { name: 'new' }));
    expect(waiting(FETCH)).toHaveLength(1);
    answer(FETCH, post('p', { name: 'old' }));
    expect(posts().entities.p.name).toBe('new');
    expect(answers(first)).toEqual(['success']);
  });

  it.each([
    [404, [], undefined],
    [500, ['p'], 'p'],
  ])('a refusal with %s leaves %j', (status, ids, currentItemId) => {
    const { refuse, posts } = open(
      upsertMany([stored('p')]),
      plannerPostsActions.setCurrentItemId('p'),
      fetchItem('p'),
    );
    refuse(FETCH, refusal(status));
    expect(posts()).toMatchObject({
      ids,
      currentItemId,
      reads: { p: { error: { httpStatusCode: status } } },
    });
  });

  it('answers a wish from before the organization was known', () => {
    const start = fetchItem('p');
    const { answer, answers, dispatch } = createPosts();
    dispatch(start, organizationsActions.setCurrentItemId('o'));
    answer(FETCH, post('p'));
    expect(answers(start)).toEqual(['success']);
  });

  it('takes no other post for it', () => {
    const { answer, posts } = open(fetchItem('p'));
    answer(FETCH, post('q'));
    expect(posts()).toMatchObject({
      ids: [],
      reads: { p: { loading: false, error: { errorType: 'OTHERS' } } },
    });
  });

  it('tells which posts were last seen in another space', () => {
    const { answer, dispatch, read } = open(upsertMany([stored('p'), stored('q')]));
    dispatch(spacesActions.setCurrentItemId('s2'), fetchItem('p'));
    answer(FETCH, post('p'));
    expect(['p', 'q'].map((id) => read(plannerPostsSelectors.isStale(id)))).toEqual([false, true]);
  });
});

it.each(['approveItem', 'rejectItem', 'recallItem', 'sendNowItem'] as const)(
  '%s shows the post as the service left it, and adds none',
  (operation) => {
    const start = (id: string) =>
      operation === 'rejectItem'
        ? plannerPostsActions.rejectItem({ id, text: 'no' })
        : plannerPostsActions[operation](id);
    const { answer, answers, posts, dispatch, refuse } = open(
      upsertMany([stored('p', { name: 'a', state: 'APPROVAL' })]),
      start('p'),
    );
    answer(`PublishPostApiService.${operation}`, post('p', { state: 'SENT' }));
    dispatch(start('gone'));
    answer(`PublishPostApiService.${operation}`, post('gone'));
    expect(posts()).toMatchObject({ ids: ['p'], entities: { p: { name: 'a', state: 'SENT' } } });

    // The service has done it, whatever it answers. What has become of the post is read anew, if it can be.
    for (const [i, said] of ['', {}, post('q')].entries()) {
      const silent = start('p');
      dispatch(silent);
      answer(`PublishPostApiService.${operation}`, said);
      if (i > 0) answer(FETCH, post('p', { name: String(i) }));
      else refuse(FETCH, refusal(500));
      expect(answers(silent)).toEqual(['success']);
      expect(posts()).toMatchObject({ ids: ['p'], entities: { p: { name: i > 0 ? String(i) : 'a' } } });
    }
    const unclear = start('p');
    dispatch(unclear);
    answer(`PublishPostApiService.${operation}`, 'busy');
    expect(answers(unclear)).toEqual(['fail']);
  },
);

it('keeps the newer version of a post, whichever answer comes last', () => {
  const version = (updatedAt: string) => ({ updatedAt, name: updatedAt });
  const [old, approved] = ['2026-03-01T09:00:00.000Z', '2026-03-01T10:00:00.000Z'].map(version);
  const approval = plannerPostsActions.approveItem('p');
  const { answer, posts, dispatch } = open(upsertMany([stored('p', approved)]), fetchItem('p'), approval);
  dispatch(upsertMany([stored('p', old)]));
  answer(FETCH, post('p', old));
  answer('PublishPostApiService.approveItem', post('p', old));
  expect(posts()).toMatchObject({ entities: { p: approved }, reads: { p: { loading: false } } });
});

it('keeps away what the member deleted, whatever was on its way', () => {
  const { answer, dispatch, posts } = open(upsertMany([stored('p')]), fetchItem('p'));
  dispatch(plannerPostsActions.deleteItem('p'));
  answer('PublishPostApiService.deleteItem', {});
  answer(FETCH, post('p'));
  dispatch(upsertMany([stored('p'), stored('q')]));
  expect(posts().ids).toEqual(['q']);
});

it('asks for the groups of posts that were approved together', () => {
  const { answer, actions } = open(plannerPostsActions.bulkApprove(['p']));
  answer('PublishPostApiService.bulkApprove', {
    publishPosts: [post('p')],
    postGroups: [{ id: 'g' }, { id: 'h' }],
  });
  const asked = actions.filter(({ type }) => type === postGroupsActions.fetchItem.type);
  expect(asked.map(({ payload }) => payload)).toEqual(['g', 'h']);
});

describe('posts of a group', () => {
  const inGroup = { postGroupId: 'g' } as const;
  const held = upsertMany([
    stored('a', inGroup),
    stored('c', inGroup),
    stored('sent', { ...inGroup, state: 'SENT' }),
    stored('story', { ...inGroup, type: 'stories' }),
    stored('other', { postGroupId: 'h' }),
  ]);
  const postGroup = { id: 'g', channelCustomizations: [] };

  it('are those that the service lists', () => {
    const { posts } = open(
      held,
      postGroupsActions.reconcile({ postGroup, posts: [post('a', inGroup), post('b', inGroup)] }),
    );
    expect(posts().ids).toEqual(['a', 'story', 'other', 'b']);
  });

  it.each([
    ['is deleted', postGroupsActions.delete.success('g', postGroupsActions.delete('g'))],
    ['is gone', postGroupsActions.fetchItem.fail(refusal(404), postGroupsActions.fetchItem('g'))],
  ])('leave with it when it %s, except what went out', (_how, end) => {
    const { posts } = open(held, end);
    expect(posts().ids).toEqual(['sent', 'story', 'other']);
    expect(posts().entities.sent.postGroupId).toBeNull();
  });
});

describe('live changes', () => {
  const held = upsertMany([stored('p')]);
  const channel = 'publish s';

  it.each([
    ['a held post', 'postUpdated', { id: 'p' }, 1],
    ['a post that nobody has read', 'postUpdated', { id: 'q' }, 0],
    ['an id that is no text', 'postUpdated', { id: { p: 1 } }, 0],
    ['a deleted post', 'postDeleted', { id: 'p' }, 1],
  ])('%s', (_why, event, data, requests) => {
    const { emit, waiting, actions } = open(held, plannerPostsActions.syncInit());
    emit(channel, event, data);
    expect(waiting(FETCH)).toHaveLength(requests);
    const leaves = actions.some(({ type }) => type === '@plannerViews/removePostFromViews');
    expect(leaves).toBe(event === 'postDeleted');
  });

  it.each([
    ['a page', upsertMany([stored('q')])],
    [
      'its group',
      postGroupsActions.reconcile({ postGroup: { id: 'g', channelCustomizations: [] }, posts: [post('q')] }),
    ],
    ['a read of it', plannerPostsActions.fetchItem.success(stored('q'), fetchItem('q'))],
  ])('that came before the post itself: it is read again when %s brings it, once', (_what, arrival) => {
    const { emit, dispatch, waiting } = open(plannerPostsActions.syncInit());
    emit(channel, 'postUpdated', { id: 'q' });
    dispatch(arrival, arrival);
    expect(waiting(FETCH)).toEqual([['q']]);
  });

  it('hold against late answers that bring back a deleted post', () => {
    const { emit, dispatch, refuse, posts } = open(held, plannerPostsActions.syncInit());
    emit(channel, 'postDeleted', { id: 'p' });
    refuse(FETCH, refusal(404));
    for (const late of [held, held]) {
      dispatch(late);
      refuse(FETCH, refusal(404));
    }
    expect(posts().ids).toEqual([]);
  });

  it('are heard once, and wait while nobody looks', () => {
    const { emit, dispatch, answer, sentCount } = open(
      held,
      plannerPostsActions.syncInit(),
      plannerPostsActions.syncInit(),
    );
    emit(channel, 'postUpdated', { id: 'p' });
    answer(FETCH, post('p'));
    dispatch(plannerPostsActions.syncCancel());
    emit(channel, 'postUpdated', { id: 'p' });
    expect(sentCount(FETCH)).toBe(1);
    dispatch(plannerPostsActions.syncInit());
    expect(sentCount(FETCH)).toBe(2);
  });
});

describe('the planner reads posts', () => {
  const at = (id: string, publishedAt: string, medias?: string[]) =>
    stored(id, { publishedAt, content: { text: id, ...(medias && { medias }) } });

  it('by day, with their media, and draws only the day that changed', () => {
    const { read, dispatch } = open(
      mediasActions.addMany([photo('m')]),
      upsertMany([
        at('a', '2026-03-01T12:00:00Z', ['m', 'gone']),
        at('b', '2026-03-02T12:00:00Z'),
        at('c', '2026-03-01T13:00:00Z'),
      ]),
    );
    const before = read(plannerPostsSelectors.groupByDate);
    expect(Object.values(before).map((posts) => posts.map(({ id }) => id))).toEqual([['a', 'c'], ['b']]);
    expect(before['2026-03-01'][0].content).toEqual({ text: 'a', medias: [photo('m')] });
    expect(before['2026-03-02'][0].content).toEqual({ text: 'b' });

    dispatch(
      plannerPostsActions.updateOne({ id: 'b', changes: { name: 'new' } }),
      mediasActions.addMany([photo('n')]),
    );
    const after = read(plannerPostsSelectors.groupByDate);
    expect(after['2026-03-01']).toBe(before['2026-03-01']);
    expect(after['2026-03-02'][0].name).toBe('new');
  });

  it('by the days of where the member is, also after a flight', () => {
    setMachineZone('Asia/Tokyo');
    const { read, dispatch } = open(upsertMany([at('a', '2026-03-01T20:00:00Z')]));
    const days = () => Object.keys(read(plannerPostsSelectors.groupByDate));
    expect(days()).toEqual(['2026-03-02']);
    setMachineZone('America/New_York');
    dispatch(plannerPostsActions.clearSelectedItem());
    expect(days()).toEqual(['2026-03-01']);
    setMachineZone('UTC');
  });

  it('also one that brings a story or a thread with nothing in it', () => {
    const nothing = [{ stories: {} }, { twitterThreads: {} }, { twitterThreads: { posts: [{}] } }];
    const posts = nothing.map((fields, i) => stored(`${i}`, fields as Partial<StoredPublishPost>));
    expect(open(upsertMany(posts)).read(plannerPostsSelectors.all)).toHaveLength(3);
  });
});
