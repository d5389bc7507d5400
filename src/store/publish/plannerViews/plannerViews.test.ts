import { ApiError } from '@/api/http/ApiError';
import type { PlannerSortOption } from '@/shared/constants/PlannerConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { epicBindings } from '@/store/root/rootEpic';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { organizationsActions } from '@/store/workspace/organizations/actions';
import { spacesActions } from '@/store/workspace/spaces/actions';
import { mediasActions } from '../medias/actions';
import { plannerPostsActions } from '../plannerPosts/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerViewsActions } from './actions';

const {
  fetchActiveSpaceItems,
  fetchAllPosts,
  fetchPostsByView,
  fetchPostsSuccess,
  setCurrentItemId,
  updateSortOption,
  updateViewFilter,
} = plannerViewsActions;

const PAGE = 'PlannerViewApiService.getPostsByView';
const ALL = 'PlannerViewApiService.getAllPosts';

const post = (id: string, more?: Partial<PublishPost>): PublishPost => ({
  id,
  type: 'post',
  spaceId: 's',
  ...more,
});
const posts = (count: number, from = 0) => Array.from({ length: count }, (_, i) => post(`p${from + i}`));
const sortBy = (orderBy: PlannerSortOption['orderBy']) =>
  updateSortOption({ viewId: 'draft', sortOption: { orderBy, orderDir: 'ASC' } });

const open = (viewId: string, ...actions: StoreAction[]) => {
  const workspace = createTestWorkspace(epicBindings);
  const { dispatch, state, waiting } = workspace;
  dispatch(organizationsActions.setCurrentItemId('o'), spacesActions.setCurrentItemId('s'));
  dispatch(fetchActiveSpaceItems(), setCurrentItemId(viewId), ...actions);
  return {
    ...workspace,
    view: (id = viewId) => state().plannerViews.entities[id],
    /** Queries of the pages that are under way. */
    asked: () => waiting(PAGE).map(([, , query]) => query),
  };
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

describe('a list of posts', () => {
  it('comes page by page, until one is empty', () => {
    const { answer, asked, dispatch, view, state } = open(
      'failed',
      fetchPostsByView({}),
      fetchPostsByView({}),
    );
    expect(asked()).toEqual([{ skip: 0, limit: 50, sortBy: 'scheduledAt', sortDir: 'ASC' }]);
    answer(PAGE, posts(50));
    expect(view()).toMatchObject({ loading: false, loaded: false });
    expect(state().plannerPosts.ids).toHaveLength(50);
    dispatch(fetchPostsByView({}));
    expect(asked()).toMatchObject([{ skip: 50 }]);
    answer(PAGE, []);
    expect(view()).toMatchObject({ loading: false, loaded: true });
    dispatch(fetchPostsByView({}));
    expect(asked()).toEqual([]);
  });

  it.each([
    ['draft', { includeAllDrafts: true }],
    ['approval', { includeAllApprovals: false }],
    ['recall', {}],
  ])('%s is asked for with its own switch only', (viewId, own) => {
    const viewFilter = { includeAllDrafts: true, includeAllApprovals: false };
    const { asked } = open(viewId, updateViewFilter({ viewId, viewFilter }));
    jest.advanceTimersByTime(50);
    const [{ skip, limit, sortBy: _by, sortDir, ...switches }] = asked() as Record<string, unknown>[];
    expect(switches).toEqual(own);
  });

  it('asks once for the order that stays, and drops a page in another one', () => {
    const { answer, asked, dispatch, view } = open('draft', fetchPostsByView({}));
    answer(PAGE, posts(50));
    dispatch(fetchPostsByView({}), sortBy('updatedAt'), sortBy('scheduledAt'));
    expect(asked()).toEqual([]);
    expect(view()).toMatchObject({ postIds: [], loading: true });
    jest.advanceTimersByTime(50);
    expect(asked()).toMatchObject([{ skip: 0, sortBy: 'scheduledAt' }]);
  });

  it('begins again when it was emptied while a later page was under way', () => {
    const { answer, asked, dispatch, view } = open('draft', fetchPostsByView({}));
    answer(PAGE, posts(50));
    dispatch(fetchPostsByView({}), fetchPostsSuccess({ viewId: 'draft', postIds: [], append: false }));
    dispatch(fetchPostsByView({}));
    answer(PAGE, posts(50, 50));
    expect(asked()).toMatchObject([{ skip: 0 }]);
    answer(PAGE, posts(50));
    expect(view().postIds).toEqual(posts(50).map(({ id }) => id));
  });

  it('that failed waits for another order', () => {
    const start = fetchPostsByView({});
    const { refuse, dispatch, view, actions, asked } = open('draft', start);
    refuse(PAGE, new ApiError(new Error('no')));
    expect(view()).toMatchObject({ error: true, loading: false });
    expect(actions.some(({ type, meta }) => type === fetchPostsByView.fail.type && meta === start)).toBe(
      true,
    );
    dispatch(fetchPostsByView({}));
    expect(asked()).toEqual([]);
    dispatch(sortBy('updatedAt'));
    jest.advanceTimersByTime(50);
    expect(asked()).toHaveLength(1);
  });

  it.each([
    ['an approval here', plannerPostsActions.approveItem.success, 's', 0],
    ['an approval in another space', plannerPostsActions.approveItem.success, 's2', 1],
  ])('of approvals: %s', (_why, success, spaceId, pages) => {
    const { asked, dispatch, view } = open('approval', fetchPostsByView({}));
    dispatch(success({ id: 'p', type: 'post', spaceId }, plannerPostsActions.approveItem('p')));
    expect(asked()).toHaveLength(pages);
    expect(view().loading).toBe(pages > 0);
  });

  it('of approvals comes at the next attempt, whatever is decided meanwhile', () => {
    const approve = (id: string) =>
      plannerPostsActions.approveItem.success(
        { id, type: 'post', spaceId: 's', state: 'SCHEDULED' },
        plannerPostsActions.approveItem(id),
      );
    const { answer, asked, dispatch, view } = open('approval', fetchPostsByView({}), approve('x'));
    expect(asked()).toEqual([]);
    jest.advanceTimersByTime(100);
    dispatch(approve('p1'));
    answer(PAGE, posts(3));
    expect(view()).toMatchObject({ postIds: ['p0', 'p2'], loading: false });
  });

  it('begins where the list ends, also when posts have left it', () => {
    const { answer, asked, dispatch, view } = open('failed', fetchPostsByView({}));
    answer(PAGE, posts(50));
    const send = (id: string) =>
      dispatch(
        plannerPostsActions.sendNowItem.success(
          { id, type: 'post', state: 'QUEUED' },
          plannerPostsActions.sendNowItem(id),
        ),
      );
    ['p0', 'p1', 'p2', 'p3', 'p4'].forEach(send);
    dispatch(fetchPostsByView({}));
    expect(asked()).toMatchObject([{ skip: 45 }]);
    send('p5');
    answer(PAGE, posts(50, 51));
    expect(asked()).toMatchObject([{ skip: 44 }]);
    answer(PAGE, posts(50, 50));
    expect(view().postIds).toEqual(posts(94, 6).map(({ id }) => id));
  });

  it('stops loading when the media of the organization are dropped', () => {
    const params = { startDate: '2026-03-01', endDate: '2026-03-31', timezone: 'UTC' };
    const { dispatch, state, view, asked } = open(
      'draft',
      fetchPostsByView({}),
      fetchAllPosts({ spaceId: 's', params }),
    );
    expect([view().loading, state().plannerViews.loading]).toEqual([true, true]);
    dispatch(mediasActions.removeAll());
    expect([view().loading, state().plannerViews.loading, asked()]).toEqual([false, false, []]);
  });
});

it('the calendar takes its posts at once, with the place where more begins', () => {
  const params = { startDate: '2026-03-01', endDate: '2026-03-31', timezone: 'UTC' };
  const { answer, state, view, waiting } = open('all', fetchAllPosts({ spaceId: 's', params }));
  expect(waiting(ALL)).toEqual([['s', params]]);
  answer(ALL, { posts: posts(2), nextCursor: 'c' });
  expect(view()).toMatchObject({ postIds: ['p0', 'p1'], loaded: true });
  expect(state().plannerViews).toMatchObject({ loading: false, allPostsPaging: { nextCursor: 'c' } });
});

describe('posts leave the lists', () => {
  const held = (viewId: string, ...postIds: string[]) =>
    fetchPostsSuccess({ viewId, postIds, append: false });
  const deleting = plannerPostsActions.bulkDelete(['a']);

  it.each([
    ['deleted here', plannerPostsActions.deleteItem.success('a', plannerPostsActions.deleteItem('a'))],
    ['deleted together', plannerPostsActions.bulkDelete.success(['a'], deleting)],
    ['deleted elsewhere', plannerViewsActions.removePostFromViews({ postId: 'a' })],
  ])('when %s', (_how, end) => {
    const { view, state, dispatch } = open('all', held('all', 'a', 'b'), held('draft', 'a', 'b', 'a'), end);
    expect([view('all').postIds, view('draft').postIds]).toEqual([['b'], ['b']]);
    const before = state().plannerViews;
    dispatch(end);
    expect(state().plannerViews).toBe(before);
  });

  it.each([
    ['that is sent leaves', { state: 'SCHEDULED', isDraft: false }, ['b']],
    ['that waits for something stays one', { state: 'APPROVAL', isDraft: true }, ['a', 'b']],
  ] as const)('a draft %s', (_how, change, left) => {
    const read = plannerPostsActions.fetchItem.success(
      post('a', change) as never,
      plannerPostsActions.fetchItem('a'),
    );
    expect(open('all', held('draft', 'a', 'b'), read).view('draft').postIds).toEqual(left);
  });

  const approved = (more: object) =>
    plannerPostsActions.fetchItem.success(
      { id: 'a', type: 'post', ...more },
      plannerPostsActions.fetchItem('a'),
    );
  const ofGroup = (canApprove: boolean) =>
    postGroupsActions.reconcile({
      postGroup: { id: 'g', canApprove, channelCustomizations: [] },
      posts: [post('a', { state: 'APPROVAL', permission: { canApprove: true } })],
    });

  it.each([
    [
      'a decided post leaves',
      approved({ state: 'SCHEDULED', permission: { canApprove: true } }),
      false,
      false,
    ],
    [
      'one that was taken back leaves',
      plannerPostsActions.recallItem.success(
        { id: 'a', type: 'post', state: 'RECALLED_FROM_APPROVAL' },
        plannerPostsActions.recallItem('a'),
      ),
      true,
      false,
    ],
    ['one that others approve leaves', approved({ state: 'APPROVAL' }), false, false],
    ['unless all are asked for', approved({ state: 'APPROVAL' }), true, true],
    [
      'a post of a group is decided by the group',
      approved({ state: 'APPROVAL', postGroupId: 'g' }),
      false,
      true,
    ],
    ['a group that others approve leaves', ofGroup(false), false, false],
    ['a group that waits for the member stays', ofGroup(true), false, true],
  ])('of approvals: %s', (_why, change, includeAllApprovals, stays) => {
    const viewFilter = { includeAllDrafts: false, includeAllApprovals };
    const { view } = open(
      'all',
      updateViewFilter({ viewId: 'all', viewFilter }),
      held('approval', 'a', 'b'),
      change,
    );
    expect(view('approval').postIds).toEqual(stays ? ['a', 'b'] : ['b']);
  });
});
