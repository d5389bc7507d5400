import { refusal } from '@/api/testing/refusal';
import type { MediaEntity } from '@/shared/records/media';
import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { mediasActions } from '../medias/actions';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerViewsActions } from '../plannerViews/actions';
import { postGroupsActions } from './actions';
import { isRetryablePostGroupLoadState } from './loadState';
import { reconcileSavedPost } from './reconciliation';
import { postGroupsSelectors } from './slice';

const { approve, deletePosts, evictPosts, fetchItem, patch, reconcile } = postGroupsActions;

const GROUP = 'PostGroupApiService.fetchPostGroup';
const POSTS = 'PostGroupApiService.fetchItemsByGroupId';

const photo = (id: string, more?: Partial<MediaEntity>): MediaEntity => ({ id, mediaType: 'photo', ...more });
const post = (id: string, more?: Partial<PublishPost>): PublishPost => ({
  id,
  type: 'post',
  postGroupId: 'g',
  ...more,
});
const group = (more?: Partial<PostGroup>): PostGroup => ({ id: 'g', organizationId: 'o', ...more });

const open = (...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  const { answer, actions: seen, state, dispatch } = workspace;
  dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'), ...actions);
  return {
    ...workspace,
    groups: () => state().postGroups,
    postIds: () => state().plannerPosts.ids,
    answerGroup: (postGroup: PostGroup, ...posts: PublishPost[]) => {
      answer(GROUP, postGroup);
      answer(POSTS, posts);
    },
    answersTo: (start: StoreAction) => seen.filter(({ meta }) => meta === start),
  };
};

const held = plannerPostsActions.upsertMany([
  { id: 'a', type: 'post', postGroupId: 'g' },
  { id: 'sent', type: 'post', postGroupId: 'g', state: 'SENT' },
]);

it('reads a group with its posts and media, the latest read first of all', () => {
  const [first, second] = [fetchItem('g'), fetchItem('g')];
  const { answerGroup, answersTo, groups, postIds, read, sentCount } = open(held, first, second);
  expect(sentCount(GROUP)).toBe(2);
  const medias = [photo('film', { mediaType: 'video', thumbnailMedia: photo('cover') })];
  const channelCustomizations = [{ channelId: 'c', content: { medias } }, { channelId: 'd' }];
  answerGroup(group({ canApprove: true, content: { medias: [] }, channelCustomizations }), post('b'));

  expect([answersTo(first).length, answersTo(second).length]).toEqual([0, 1]);
  expect(groups().entities.g).toMatchObject({
    content: {},
    channelCustomizations: [{ content: { medias: ['film'] } }, { content: null }],
  });
  expect(postIds()).toEqual(['b']);
  expect(read(postGroupsSelectors.itemById('g'))?.channelCustomizations?.[0].content?.medias).toEqual(medias);
  expect(read(postGroupsSelectors.mediaDictionaryById('g'))).toEqual({ film: medias[0] });
  expect(read(postGroupsSelectors.capabilitiesById('g'))).toMatchObject({ canApprove: true, canEdit: false });
});

it.each([
  [404, 'not-found', false, [], ['sent'], ['a']],
  [403, 'forbidden', false, ['g'], ['a', 'sent'], []],
  [undefined, 'error', true, ['g'], ['a', 'sent'], []],
])('a read refused with %s leaves the group "%s"', (status, loadState, isRetryable, ids, postIds, left) => {
  const workspace = open(
    reconcile({ postGroup: { id: 'g', channelCustomizations: [] }, posts: [] }),
    held,
    fetchItem('g'),
  );
  workspace.refuse(GROUP, refusal(status));
  const result = workspace.read(postGroupsSelectors.loadStateById('g'));
  expect([result.status, isRetryablePostGroupLoadState(result)]).toEqual([loadState, isRetryable]);
  expect([workspace.groups().ids, workspace.postIds()]).toEqual([ids, postIds]);
  const removals = workspace.actions.filter(({ type }) => type === '@plannerViews/removePostFromViews');
  expect(removals.map(({ payload }) => payload.postId)).toEqual(left);
});

describe('a change', () => {
  const start = approve('g');
  const answerApproval = (workspace: ReturnType<typeof open>) =>
    workspace.answer('PostGroupApiService.approvePostGroup', {
      postGroup: group({ name: 'answered' }),
      publishPosts: [post('a', { state: 'SCHEDULED' })],
    });

  it('is followed by the whole group as the service has it', () => {
    const workspace = open(held, start);
    answerApproval(workspace);
    workspace.answerGroup(group({ name: 'fresh' }), post('b'));
    expect(workspace.groups().entities.g.name).toBe('fresh');
    expect(workspace.postIds()).toEqual(['b']);
    expect(workspace.answersTo(start)).toMatchObject([
      { type: approve.success.type, payload: { name: 'fresh' } },
    ]);
  });

  it('counts by its own answer when the group cannot be read', () => {
    const workspace = open(held, start);
    answerApproval(workspace);
    workspace.refuse(GROUP, refusal(500));
    expect(workspace.groups().entities.g.name).toBe('answered');
    expect(workspace.state().plannerPosts).toMatchObject({
      ids: ['a', 'sent'],
      entities: { a: { state: 'SCHEDULED' } },
    });
    expect(workspace.answersTo(start)).toMatchObject([{ type: approve.success.type }]);
  });

  it('is forgotten once the organization is left', () => {
    const workspace = open(held, start);
    workspace.dispatch(organizationsActions.setCurrentItemId('o2'));
    expect(workspace.waiting('PostGroupApiService.approvePostGroup')).toEqual([]);
    expect(workspace.answersTo(start)).toEqual([]);
  });

  it('of the same fields waits its turn', () => {
    const change = (customFields: object) => patch({ id: 'g', patch: { customFields: { ...customFields } } });
    const { waiting } = open(change({ a: 1 }), change({ a: 2 }), change({ b: 1 }));
    const sent = waiting('PostGroupApiService.patchPostGroup').map(([, body]) => body);
    expect(sent).toEqual([{ customFields: { a: 1 } }, { customFields: { b: 1 } }]);
  });
});

it('a submission that makes single posts makes no group', () => {
  const start = postGroupsActions.create({ spaceId: 's', postGroup: {} });
  const { answer, answersTo, postIds } = open(start);
  answer('PostGroupApiService.createPostGroup', { publishPosts: [post('a', { postGroupId: null })] });
  expect([postIds(), answersTo(start)]).toEqual([['a'], []]);
});

describe('posts are taken out of a group', () => {
  const channel = (channelId: string, ...postIds: string[]) => ({
    channelId,
    posts: postIds.map((postId) => ({ postId, scheduled: null })),
  });
  const whole = reconcile({
    postGroup: {
      id: 'g',
      totalPosts: 3,
      channelCustomizations: [channel('c', 'a'), channel('d', 'b', 'sent')],
    },
    posts: [post('a'), post('b'), post('sent', { state: 'SENT' })],
  });
  const left = { totalPosts: 2, channelIds: ['d'], channelCustomizations: [channel('d', 'b', 'sent')] };

  it('and deleted', () => {
    const { answer, refuse, groups, postIds } = open(
      whole,
      deletePosts({ postGroupId: 'g', postIds: ['a'] }),
    );
    answer('PostGroupApiService.deletePosts', { deletedPosts: ['a'] });
    refuse(POSTS, refusal(500));
    expect(postIds()).toEqual(['b', 'sent']);
    expect(groups().entities.g).toMatchObject(left);
  });

  it('and kept as posts of their own', () => {
    const { answer, answerGroup, state } = open(whole, evictPosts({ postGroupId: 'g', postIds: ['a'] }));
    answer('PostGroupApiService.groupEvict', { evictedPosts: ['a'] });
    answer('PublishPostApiService.fetchItem', post('a', { postGroupId: null }));
    answerGroup(group(), post('b'), post('sent'));
    expect(state().plannerPosts.entities).toMatchObject({ a: { postGroupId: null }, b: {}, sent: {} });
  });

  it('and cut loose here when they cannot be read', () => {
    const { answer, refuse, state } = open(whole, evictPosts({ postGroupId: 'g', postIds: ['a'] }));
    answer('PostGroupApiService.groupEvict', { evictedPosts: ['a'] });
    refuse('PublishPostApiService.fetchItem', refusal(404));
    expect(state().plannerPosts.entities.a.postGroupId).toBeNull();
    expect(state().postGroups.entities.g).toMatchObject(left);
  });
});

it('a deleted group takes along what has not gone out', () => {
  const { answer, groups, postIds } = open(held, postGroupsActions.delete('g'));
  answer('PostGroupApiService.deletePostGroup', undefined);
  expect([groups().ids, postIds()]).toEqual([[], ['sent']]);
});

it('a post that leaves its group while that is deleted stays in the planner', () => {
  const { answer, actions, postIds } = open(
    held,
    postGroupsActions.delete('g'),
    plannerPostsActions.updateMany([{ id: 'a', changes: { postGroupId: null } }]),
  );
  answer('PostGroupApiService.deletePostGroup', undefined);
  expect(postIds()).toEqual(['a', 'sent']);
  expect(actions.map(({ type }) => type)).not.toContain(plannerViewsActions.removePostFromViews.type);
});

it('a group of another organization is not taken', () => {
  const foreign = reconcile({
    postGroup: { id: 'g', organizationId: 'o2', channelCustomizations: [] },
    posts: [],
  });
  expect(open(foreign).groups().ids).toEqual([]);
});

it.each([
  [
    'it left its group',
    post('a', { postGroupId: null }),
    ['@plannerPosts/updateOne', '@plannerPosts/updateOne'],
    'g',
  ],
  ['it stands in another one', post('a', { postGroupId: 'h' }), ['@plannerPosts/updateOne'], 'h'],
])('a post that was saved: %s', (_why, saved, updates, groupId) => {
  const actions = reconcileSavedPost({ ...saved, content: { medias: [photo('m')] } }, 'g');
  expect(actions.map(({ type }) => type)).toEqual([mediasActions.addMany.type, ...updates, fetchItem.type]);
  expect(actions.at(-1)?.payload).toBe(groupId);
});
