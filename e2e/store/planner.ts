import type { PlannerMyView } from '@/shared/constants/PlannerConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { withoutNulls } from '@/shared/utils/withoutNulls';
import type { StoreAction } from '@/store/core/actions';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { Live, LiveMember } from './live';

const { fetchActiveSpaceItems, fetchPostsByView, fetchPostsSuccess, setCurrentItemId } = plannerViewsActions;

/** A member at the planner: dispatches what its screens dispatch. */
export const atPlanner = (live: Live, mail: string, member: LiveMember) => {
  const { read, store } = member;
  const dispatch = (...actions: StoreAction[]) => {
    for (const action of actions) store.dispatch(action);
  };
  const ask = <T>(request: string) => live.control.act(mail, request).then(withoutNulls) as Promise<T>;
  const viewId = () => read(plannerViewsSelectors.currentItemId)!;
  const view = () => read(plannerViewsSelectors.currentItem)!;
  const refresh = () => {
    const { loading } = view();
    dispatch(
      plannerPostsActions.clearSelectedItem(),
      fetchPostsSuccess({ viewId: viewId(), postIds: [], append: false, loaded: false }),
      fetchPostsByView(loading ? { force: true } : {}),
    );
  };

  const askUntil = async (isEnough: () => boolean) => {
    await live.settle();
    while (!isEnough() && !view().loaded && !view().error) {
      dispatch(fetchPostsByView({}));
      await (view().loading ? live.pass(1_000) : live.settle());
    }
  };

  return {
    ...member,
    dispatch,
    view,
    refresh,

    open: async (id: PlannerMyView) => {
      if (!read(plannerViewsSelectors.stateLoaded)) dispatch(fetchActiveSpaceItems());
      dispatch(setCurrentItemId(id), plannerPostsActions.syncInit());
      refresh();
      // A decision of a colleague cuts a page of approvals short: the list asks again.
      await askUntil(() => view().postIds.length > 0);
    },

    /** To the end of the list. */
    scroll: () => askUntil(() => false),

    /** The whole list as the service has it. */
    listed: async () => {
      const { orderBy, orderDir } = read(plannerViewsSelectors.currentViewSortOption)!;
      const path = `/v1/spaces/${read(spacesSelectors.currentItemId)}/planner_folders/planner_my_views/${viewId()}/posts`;
      const ids: string[] = [];
      for (let isFirst = true; isFirst || ids.length % 100 === 0; isFirst = false) {
        const query = `skip=${ids.length}&limit=100&sortBy=${orderBy}&sortDir=${orderDir}`;
        const { data } = await ask<{ data: PublishPost[] }>(`GET ${path}?${query}`);
        if (data.length === 0) break;
        ids.push(...data.map(({ id }) => id));
      }
      return ids;
    },

    /**
     * Every post of the space that a list shows, or that was read since it was chosen, is as the service has it. Once
     * changes went untold, that can be said of the shown list only.
     */
    compare: async (isAllTold = true) => {
      const { plannerPosts, plannerViews, spaces } = store.getState();
      const views = isAllTold ? Object.values(plannerViews.entities) : [view()];
      const listed = new Set(views.flatMap(({ postIds }) => postIds));
      const entities = Object.fromEntries(
        Object.entries(plannerPosts.entities).filter(
          ([id, { spaceId }]) =>
            spaceId === spaces.currentItemId &&
            (listed.has(id) || (isAllTold && !plannerPosts.staleIds?.[id])),
        ),
      );
      const truth = await Promise.all(
        Object.keys(entities).map((id) =>
          ask<PublishPost>(`GET /v1/publish_posts/${id}`).catch(() => undefined),
        ),
      );
      const expected = truth.flatMap((post) => {
        if (!post) return [];
        const { entity } = plannerPostsUtils.extractMediasActionForPost(post);
        return [[entity.id, entity]];
      });
      expect(entities).toEqual(Object.fromEntries(expected));
    },
  };
};

export type AtPlanner = ReturnType<typeof atPlanner>;
