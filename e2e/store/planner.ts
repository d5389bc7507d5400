import { toCalendarRequest } from '@/screens/planner/calendar/calendarRequest';
import { consolidateDateRange } from '@/screens/planner/calendar/plannerRange';
import type { PlannerMyView } from '@/shared/constants/PlannerConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { guessTimezone } from '@/shared/utils/dateTexts';
import { mendShape } from '@/shared/utils/mendShape';
import type { StoreAction } from '@/store/core/actions';
import { projectSectionsSelectors } from '@/store/projects/projectSections/slice';
import { projectsActions } from '@/store/projects/projects/actions';
import { projectsSelectors } from '@/store/projects/projects/slice';
import { plannerPostsActions } from '@/store/publish/plannerPosts/actions';
import { plannerPostsUtils } from '@/store/publish/plannerPosts/plannerPostsUtils';
import { plannerViewsActions } from '@/store/publish/plannerViews/actions';
import { plannerViewsSelectors } from '@/store/publish/plannerViews/slice';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import type { Live, LiveMember } from './live';

const { fetchActiveSpaceItems, fetchPostsByView, fetchPostsSuccess, setCurrentItemId } = plannerViewsActions;

/** The days that the calendar shows today. */
export const calendarDays = () => {
  const { firstDate: startDate, lastDate: endDate } = consolidateDateRange(new Date());
  return { startDate, endDate, timezone: guessTimezone() };
};

/** A member at the planner: dispatches what its screens dispatch. */
export const atPlanner = (live: Live, mail: string, member: LiveMember) => {
  const { read, store } = member;
  const dispatch = (...actions: StoreAction[]) => {
    for (const action of actions) store.dispatch(action);
  };
  const ask = <T>(request: string, body?: object) =>
    live.control.act(mail, request, body).then(mendShape) as Promise<T>;
  const days = calendarDays();
  const viewId = () => read(plannerViewsSelectors.currentItemId)!;
  const view = () => read(plannerViewsSelectors.currentItem)!;
  const section = () => read(projectsSelectors.currentSection);
  const spaceId = () => read(spacesSelectors.currentItemId)!;
  const shownIds = () => {
    if (!read(projectsSelectors.currentItemId)) return read(plannerViewsSelectors.currentViewPostIds);
    return read(projectSectionsSelectors.postIdsBySectionId(section()?.id));
  };
  /** Nothing for a list. */
  const calendarRequest = () =>
    toCalendarRequest(
      {
        spaceId: spaceId(),
        timezone: days.timezone,
        viewId: viewId(),
        projectId: read(projectsSelectors.currentItemId),
        sectionId: section()?.id,
        sectionType: section()?.type,
      },
      days,
    );
  const refresh = () => {
    const request = calendarRequest();
    if (request) return dispatch(request);
    const { loading } = view();
    dispatch(
      plannerPostsActions.clearSelectedItem(),
      fetchPostsSuccess({ viewId: viewId(), postIds: [], append: false, loaded: false }),
      fetchPostsByView(loading ? { force: true } : {}),
    );
  };

  const askUntil = async (isEnough: () => boolean) => {
    await live.settle();
    while (!calendarRequest() && !isEnough() && !view().loaded && !view().error) {
      dispatch(fetchPostsByView({}));
      await (view().loading ? live.pass(1_000) : live.settle());
    }
  };

  const readList = async () => {
    const { orderBy, orderDir } = read(plannerViewsSelectors.currentViewSortOption)!;
    const path = `/v1/spaces/${spaceId()}/planner_folders/planner_my_views/${viewId()}/posts`;
    const posts: PublishPost[] = [];
    for (let isFirst = true; isFirst || posts.length % 100 === 0; isFirst = false) {
      const query = `skip=${posts.length}&limit=100&sortBy=${orderBy}&sortDir=${orderDir}`;
      const { data } = await ask<{ data: PublishPost[] }>(`GET ${path}?${query}`);
      if (data.length === 0) break;
      posts.push(...data);
    }
    return posts;
  };
  const readCalendar = async () => {
    const path = section()
      ? `/v1/sections/${section()?.id}/posts`
      : `/v1/spaces/${spaceId()}/publish_posts_query`;
    return (await ask<{ data: PublishPost[] }>(`POST ${path}`, days)).data;
  };

  return {
    ...member,
    dispatch,
    view,
    shownIds,
    refresh,

    open: async (id: PlannerMyView) => {
      if (!read(plannerViewsSelectors.stateLoaded)) dispatch(fetchActiveSpaceItems());
      dispatch(
        setCurrentItemId(id),
        projectsActions.setCurrentItemId(undefined),
        plannerPostsActions.syncInit(),
      );
      refresh();
      // A decision of a colleague cuts a page of approvals short: the list asks again.
      await askUntil(() => view().postIds.length > 0);
    },

    openSection: async (id: string, sectionId: string) => {
      dispatch(
        projectsActions.setCurrentItemId(id),
        setCurrentItemId(undefined),
        projectsActions.setCurrentSection({ id, sectionId }),
        plannerPostsActions.syncInit(),
      );
      refresh();
      await live.settle();
    },

    /** To the end of the list. */
    scroll: () => askUntil(() => false),

    /** The whole list or calendar as the service has it. */
    listed: async () => (await (calendarRequest() ? readCalendar() : readList())).map(({ id }) => id),

    /**
     * Every post of the space that a list shows, or that was read since it was chosen, is as the service has it. Once
     * changes went untold, that can be said of the shown list only.
     */
    compare: async (isAllTold = true) => {
      const { plannerPosts, plannerViews, spaces } = store.getState();
      const views = isAllTold ? Object.values(plannerViews.entities) : [];
      const listed = new Set([...shownIds(), ...views.flatMap(({ postIds }) => postIds)]);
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
