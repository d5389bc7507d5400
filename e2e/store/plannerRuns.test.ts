import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import { isPostSectionType } from '@/shared/utils/projectSectionTypes';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsSelectors } from '@/store/publish/plannerPosts/slice';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { postGroupsActions } from '@/store/publish/postGroups/actions';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { Chance } from '../../service/world/chance';
import type { Live } from './live';
import { type AtPlanner, atPlanner } from './planner';
import { randomRuns } from './randomRuns';

const STEPS = 30;
const AIKO = 'aiko@hoshino.example';
const PRIYA = 'priya@hoshino.example';
const REJECTION = { rejectionReason: 'Wrong price', text: '' };

const run = async (seed: number, live: Live) => {
  const chance = new Chance(seed);
  const member = live.signIn(AIKO);
  const planner: AtPlanner = atPlanner(live, AIKO, member);
  await planner.enter('space_world');
  await planner.open('approval');
  const taken: string[] = [];
  let isAllTold = true;

  const post = () => chance.pick([...planner.shownIds()]);
  const isList = () => planner.view() && planner.view().id !== 'all';
  const grouped = () => {
    const spaceId = planner.read(spacesSelectors.currentItemId);
    const posts = planner.read(plannerPostsSelectors.all);
    return chance.pick(posts.filter((one) => one.spaceId === spaceId && one.postGroupId));
  };
  const onPost = (toAction: (id: string) => Parameters<typeof planner.dispatch>[0]) => () => {
    const id = post();
    if (id) planner.dispatch(toAction(id));
  };
  const colleague = (verb: 'POST' | 'DELETE', what: string, body?: object) => () => {
    const spaceId = planner.read(spacesSelectors.currentItemId);
    const anyPost = chance.pick(live.world.posts.where((one) => one.spaceId === spaceId));
    const id = chance.is(0.5) ? post() : anyPost?.id;
    if (id) return live.control.act(PRIYA, `${verb} /v1/publish_posts/${id}${what}`, body).catch(() => {});
  };

  const steps: Record<string, () => unknown> = {
    approve: onPost((id) => plannerPostsActions.approveItem(id)),
    reject: onPost((id) => plannerPostsActions.rejectItem({ id, ...REJECTION })),
    recall: onPost((id) => plannerPostsActions.recallItem(id)),
    sendNow: onPost((id) => plannerPostsActions.sendNowItem(id)),
    remove: onPost((id) => plannerPostsActions.deleteItem(id)),
    read: onPost((id) => plannerPostsActions.fetchItem(id)),
    approveSome: () => {
      const ids = [post(), post()].filter(Boolean);
      if (ids.length > 0) planner.dispatch(plannerPostsActions.bulkApprove(ids));
    },
    approveGroup: () => {
      const id = grouped()?.postGroupId;
      if (id) planner.dispatch(postGroupsActions.approve(id));
    },
    recallGroup: () => {
      const id = grouped()?.postGroupId;
      if (id) planner.dispatch(postGroupsActions.recall(id));
    },
    view: () => planner.open(chance.pick([...PlannerConstants.PLANNER_MY_VIEWS])),
    calendar: () => planner.open('all'),
    project: async () => {
      planner.dispatch(projectsActions.fetchActiveSpaceItems());
      await live.settle();
      const project = chance.pick(planner.read(projectsSelectors.all));
      const sections = project?.sections?.filter(({ type }) => isPostSectionType(type)) ?? [];
      if (project && sections.length > 0) await planner.openSection(project.id, chance.pick(sections).id);
    },
    sort: () =>
      isList() &&
      planner.dispatch(
        plannerViewsActions.updateSortOption({
          viewId: planner.view().id,
          sortOption: chance.pick([...PlannerConstants.SORT_OPTIONS]),
        }),
      ),
    more: () => isList() && planner.dispatch(plannerViewsActions.fetchPostsByView({})),
    refresh: () => planner.refresh(),
    space: async () => {
      await planner.enter(chance.pick(['space_world', 'space_tokyo']));
      await planner.open('all');
    },
    removeSome: () => {
      const ids = [post(), post()].filter(Boolean);
      if (ids.length > 0) planner.dispatch(plannerPostsActions.bulkDelete(ids));
    },
    leaveGroup: () => {
      const one = grouped();
      if (!one?.postGroupId) return;
      const posts = { postGroupId: one.postGroupId, postIds: [one.id] };
      planner.dispatch(postGroupsActions[chance.is(0.5) ? 'evictPosts' : 'deletePosts'](posts));
    },
    removeGroup: () => {
      const id = grouped()?.postGroupId;
      if (id) planner.dispatch(postGroupsActions.delete(id));
    },
    away: () => planner.dispatch(plannerPostsActions.syncCancel()),
    back: () => planner.dispatch(plannerViewsActions.readAgain(), plannerPostsActions.syncInit()),
    compose: () => {
      const like = live.world.posts.get(post() ?? '');
      if (!like) return;
      live.world.posts.add({ ...structuredClone(like), id: `composed_${taken.length}`, postGroupId: null });
      if (isList()) planner.dispatch(plannerViewsActions.fetchPostsByView({ force: true }));
      else planner.refresh();
    },
    disorder: () =>
      live.control.eventFault({
        event: '*',
        fate: chance.pick(['doubled', 'overtaken', 'held']),
        times: 1 + chance.below(4),
      }),
    connection: async () => {
      isAllTold = false;
      planner.client.disconnect();
      await live.pass(chance.below(5_000));
      planner.client.connect();
    },
    colleagueApproves: colleague('POST', '/approve'),
    colleagueRejects: colleague('POST', '/reject', REJECTION),
    colleagueSends: colleague('POST', '/send_now'),
    colleagueDeletes: colleague('DELETE', ''),
  };

  live.control.weather = () => {
    if (chance.is(0.05)) return { request: '*', status: 500 };
    if (chance.is(0.07)) return { request: '*', drop: true, isCarriedOut: chance.is(0.7) };
    if (chance.is(0.4)) return { request: '*', wait: chance.below(6_000), isCarriedOut: chance.is(0.7) };
    return undefined;
  };
  const names = Object.keys(steps);
  for (let i = 0; i < STEPS; i++) {
    const name = chance.pick(names);
    taken.push(name);
    await steps[name]();
    if (chance.is(0.6)) await live.pass(chance.below(3_000));
  }
  live.control.weather = undefined;
  live.control.release();
  live.control.releaseEvents();
  steps.back();
  await live.pass(20_000);

  try {
    await planner.compare(isAllTold);
    // Whoever comes back finds what was there, as it is now. A post that moves in a calendar keeps its turn until then.
    const shown = [...planner.shownIds()];
    const listed = await planner.listed();
    if (isList()) expect(shown).toEqual(listed.slice(0, shown.length));
    else expect(shown.sort()).toEqual(listed.sort());
    planner.refresh();
    await live.settle();
    await planner.scroll();
    expect(planner.shownIds()).toEqual(await planner.listed());
    expect(planner.logger.error).not.toHaveBeenCalled();
    expect(live.control.mistakes).toEqual([]);
  } catch (error) {
    (error as Error).message = `Seed ${seed}: ${taken.join(' ')}\n${(error as Error).message}`;
    throw error;
  } finally {
    planner.leave();
  }
};

randomRuns('ends with the truth, whatever happens', 2, run);
