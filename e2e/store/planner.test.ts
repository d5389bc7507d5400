import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { postGroupsActions } from '@/store/publish/postGroups/actions';
import { postGroupsSelectors } from '@/store/publish/postGroups/slice';
import { type Live, startLive } from './live';
import { atPlanner, calendarDays } from './planner';

const AIKO = 'aiko@hoshino.example';
const PRIYA = 'priya@hoshino.example';

jest.setTimeout(60_000);

let live: Live;
beforeEach(async () => {
  live = await startLive();
});
afterEach(() => live.end());

const enterPlanner = async (mail = AIKO) => {
  const member = live.signIn(mail);
  await member.enter('space_world');
  return atPlanner(live, mail, member);
};

it('holds what the service holds while colleagues decide on the same posts', async () => {
  const planner = await enterPlanner(PRIYA);
  const { approveItem, deleteItem, recallItem, rejectItem } = plannerPostsActions;
  await planner.open('draft');
  await planner.scroll();
  const may = (right: 'canDelete' | 'canRecall') =>
    planner.read(plannerPostsSelectors.all).find(({ permission }) => permission?.[right])!.id;
  const deleted = may('canDelete');
  await planner.open('approval');
  await planner.scroll();
  const waiting = planner.view().postIds;
  expect(waiting).toEqual(await planner.listed());

  const [approved, rejected, contested, decided, gone] = waiting.filter((id) => id.startsWith('post'));
  const rejection = { rejectionReason: 'Wrong price', text: '' };
  planner.dispatch(
    approveItem(approved),
    rejectItem({ id: rejected, ...rejection }),
    approveItem(contested),
    recallItem(may('canRecall')),
    deleteItem(deleted),
  );
  await Promise.allSettled([
    live.control.act(AIKO, `POST /v1/publish_posts/${contested}/reject`, rejection),
    live.control.act(AIKO, `POST /v1/publish_posts/${decided}/approve`),
    live.control.act(AIKO, `DELETE /v1/publish_posts/${gone}`),
  ]);
  await live.settle();

  await planner.compare();
  expect(planner.view().postIds).toEqual(await planner.listed());
  expect(planner.view().postIds.length).toBeLessThan(waiting.length);
  expect(live.control.mistakes).toEqual([]);
});

it('follows a post that is sent at once, until it is out', async () => {
  const planner = await enterPlanner();
  await planner.open('failed');
  const ids = planner.view().postIds;
  planner.dispatch(...ids.map((id) => plannerPostsActions.sendNowItem(id)));
  await live.settle();
  const states = () => new Set(ids.map((id) => planner.read(plannerPostsSelectors.itemById(id))?.state));
  expect(states()).toEqual(new Set(['QUEUED']));
  await live.pass(6_000);
  expect(states()).not.toContain('QUEUED');
  await planner.compare();
});

it('shows each of hundreds of failed posts once, while some of them are sent again', async () => {
  const [like] = live.world.posts.where(
    ({ spaceId, state }) => spaceId === 'space_world' && state === 'FAILED',
  );
  for (let i = 0; i < 330; i++) {
    live.world.posts.add({
      ...like,
      id: `failed_${i}`,
      deliveryAt: new Date(Date.now() - i * 60_000).toISOString(),
    });
  }
  const planner = await enterPlanner();
  await planner.open('failed');
  live.control.fault({ request: 'GET /v1/spaces/*/planner_folders/*', wait: 400, isCarriedOut: true });
  // What a colleague does is told only once the pages have come.
  live.control.eventFault({ event: '*', fate: 'held' });
  for (let page = 0; page < 12; page++) {
    planner.dispatch(plannerViewsActions.fetchPostsByView({}));
    const { postIds } = planner.view();
    planner.dispatch(plannerPostsActions.sendNowItem(postIds[page]));
    await live.pass(200 * (page % 3));
    await live.control.act(PRIYA, `POST /v1/publish_posts/${postIds[20 + page]}/send_now`).catch(() => {});
    await live.pass(1_000);
  }
  live.control.releaseEvents();
  await live.pass(20_000);
  const { postIds } = planner.view();
  expect(new Set(postIds).size).toBe(postIds.length);
  expect(postIds).toEqual(await planner.listed());
});

it('has the list of approvals also where one is decided every moment, and every page slow', async () => {
  const [like] = live.world.posts.where(
    ({ id, spaceId, state }) => id.startsWith('post') && spaceId === 'space_world' && state === 'APPROVAL',
  );
  for (let i = 0; i < 100; i++) {
    live.world.posts.add({ ...structuredClone(like), id: `waiting_${i}`, postGroupId: null });
  }
  const planner = await enterPlanner(PRIYA);
  live.control.fault({ request: 'GET /v1/spaces/*/planner_folders/*', wait: 2_000, isCarriedOut: true });
  planner.dispatch(plannerViewsActions.fetchActiveSpaceItems(), plannerPostsActions.syncInit());
  planner.dispatch(plannerViewsActions.setCurrentItemId('approval'));
  for (let i = 0; i < 20; i++) {
    // The screen asks whenever its end is reached.
    planner.dispatch(plannerViewsActions.fetchPostsByView({}));
    await live.pass(1_500);
    await live.control.act(PRIYA, `POST /v1/publish_posts/waiting_${i}/approve`);
  }
  await live.pass(15_000);
  expect(planner.view().postIds.length).toBeGreaterThan(80);
  expect(planner.view().postIds).toEqual(await planner.listed());
  expect(live.control.requests('GET /v1/spaces/*/planner_folders/*').length).toBeLessThan(30);
});

it('keeps a group and its posts as the service has them, whoever changes them', async () => {
  const planner = await enterPlanner();
  const id = 'group_en_2';
  planner.dispatch(postGroupsActions.fetchItem(id));
  await planner.open('approval');
  planner.dispatch(postGroupsActions.approve(id));
  await live.settle();
  const group = planner.read(postGroupsSelectors.itemById(id));
  const truth = (await live.control.act(AIKO, `GET /v1/post_groups/${id}`)) as object;
  expect(group).toMatchObject(truth);
  await planner.compare();

  const [child] = planner.read(plannerPostsSelectors.byPostGroupId(id));
  planner.dispatch(postGroupsActions.evictPosts({ postGroupId: id, postIds: [child.id] }));
  await live.settle();
  expect(planner.read(plannerPostsSelectors.itemById(child.id))?.postGroupId).toBeFalsy();
  planner.dispatch(postGroupsActions.delete(id));
  await live.settle();
  await planner.compare();
});

it('shows the posts of a month, and none of them in another space', async () => {
  const planner = await enterPlanner();
  await planner.open('all');
  const month = { ...calendarDays(), paginate: false };
  planner.dispatch(plannerViewsActions.fetchAllPosts({ spaceId: 'space_world', params: month }));
  live.control.fault({ request: 'POST /v1/spaces/*/publish_posts_query', wait: 2_000, isCarriedOut: true });
  planner.dispatch(plannerViewsActions.fetchAllPosts({ spaceId: 'space_world', params: month }));
  await live.settle();
  await planner.enter('space_tokyo');
  await planner.open('all');
  await live.pass(3_000);
  const posts = planner.read(plannerPostsSelectors.entities);
  const shown = planner.read(plannerViewsSelectors.currentViewPostIds).map((id) => posts[id].spaceId);
  expect(new Set(shown)).toEqual(new Set(['space_tokyo']));
});

it('knows of a change that came before the page on which the post first shows', async () => {
  const planner = await enterPlanner();
  await planner.open('failed');
  live.control.fault({ request: 'POST /v1/spaces/*/publish_posts_query', wait: 2_000, isCarriedOut: true });
  const month = { ...calendarDays(), paginate: false };
  planner.dispatch(plannerViewsActions.fetchAllPosts({ spaceId: 'space_world', params: month }));
  await live.settle();
  const held = planner.read(plannerPostsSelectors.entities);
  const [sent, gone] = live.world.posts.where(
    ({ id, spaceId, state }) => spaceId === 'space_world' && state === 'SCHEDULED' && !held[id],
  );
  await live.control.act(PRIYA, `POST /v1/publish_posts/${sent.id}/send_now`);
  await live.control.act(AIKO, `DELETE /v1/publish_posts/${gone.id}`);
  await live.pass(10_000);
  expect(planner.read(plannerPostsSelectors.itemById(sent.id))?.state).toBe('SENT');
  expect(planner.store.getState().plannerViews.entities.all.postIds).not.toContain(gone.id);
  await planner.compare();
});

it('shows posts and lists as they are once the connection is back', async () => {
  const planner = await enterPlanner(PRIYA);
  await planner.open('approval');
  await planner.scroll();
  const [open, listed, gone] = planner.view().postIds;
  planner.dispatch(plannerPostsActions.setCurrentItemId(open));
  planner.client.disconnect();
  await live.pass(100);
  const rejection = { rejectionReason: 'Wrong price' };
  await live.control.act(AIKO, `POST /v1/publish_posts/${open}/reject`, rejection);
  await live.control.act(AIKO, `PATCH /v1/publish_posts/${listed}`, { content: { text: 'Better' } });
  await live.control.act(AIKO, `DELETE /v1/publish_posts/${gone}`);
  // The open post, which is read beside the list, leaves it first.
  live.control.fault({ request: 'GET /v1/spaces/*/planner_folders/*', wait: 500, isCarriedOut: true });
  // It returns while the member looks at something else.
  planner.dispatch(plannerPostsActions.syncCancel());
  planner.client.connect();
  await live.pass(1_000);
  planner.dispatch(plannerPostsActions.syncInit());
  await live.pass(2_000);
  expect(planner.read(plannerPostsSelectors.currentItem)?.state).toBe('REJECTED');
  expect(planner.view().postIds).toEqual(await planner.listed());
  await planner.compare();
});

it('reads a list anew that was asked for before the connection returned', async () => {
  const planner = await enterPlanner(PRIYA);
  await planner.open('approval');
  const [decided] = planner.view().postIds;
  planner.client.disconnect();
  live.control.fault({ request: 'GET /v1/spaces/*/planner_folders/*', wait: 1_000, isCarriedOut: true });
  planner.refresh();
  await live.settle();
  await live.control.act(AIKO, `POST /v1/publish_posts/${decided}/reject`, {
    rejectionReason: 'Wrong price',
  });
  planner.client.connect();
  await live.pass(2_000);
  await planner.scroll();
  expect(planner.view().postIds).toEqual(await planner.listed());
});
