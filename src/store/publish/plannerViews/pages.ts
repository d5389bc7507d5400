import type { AllPostsPage, PlannerViewQuery } from '@/api/publishServices';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import type { PublishPost } from '@/shared/records/publishPost';
import { entityOf } from '@/store/core/entityAdapter';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerPostsUtils } from '../plannerPosts/plannerPostsUtils';
import { plannerViewsActions } from './actions';
import type { PlannerViewsState } from './reducer';

const { fetchPostsSuccess, setAllPostsPaging } = plannerViewsActions;

// How a list of posts is asked for, and what follows from a page of it.

export const HANDLED_STATUSES = { handledErrorStatuses: [400, 403, 404, 500, 502, 503, 504] };

export const toQuery = (
  { viewId, state }: { viewId: string; state: PlannerViewsState },
  skip: number,
): PlannerViewQuery => {
  const { orderBy, orderDir } =
    entityOf(state.sortOptions, viewId) ?? PlannerConstants.PLANNER_VIEWS_SORT_OPTION_DEFAULT;
  const { viewFilter } = state;
  return {
    skip,
    limit: CommonConstants.API_LIST_ITEMS_LIMIT,
    sortBy: orderBy,
    sortDir: orderDir,
    ...(viewId === 'draft' && { includeAllDrafts: viewFilter?.includeAllDrafts ?? false }),
    ...(viewId === 'approval' && { includeAllApprovals: viewFilter?.includeAllApprovals ?? false }),
  };
};

/** Media and posts come before the ids that lead to them. */
export const toPage = (
  viewId: string,
  posts: PublishPost[],
  { append, loaded }: { append: boolean; loaded: boolean },
) => {
  const { mediasAction, entities } = plannerPostsUtils.extractMediasActionForPosts(posts);
  return [
    mediasAction ?? undefined,
    plannerPostsActions.upsertMany(entities),
    fetchPostsSuccess({ viewId, postIds: posts.map(({ id }) => id), append, loaded }),
  ];
};

/**
 * For posts that a list named before and a new answer leaves out: they were deleted, or have another state or day.
 * Whoever shows one of them reads it again.
 */
export const markMissing = (before: readonly string[], posts: readonly PublishPost[]) => {
  const listed = new Set(posts.map(({ id }) => id));
  const missing = before.filter((id) => !listed.has(id));
  return missing.length > 0 ? plannerPostsActions.markStale(missing) : undefined;
};

export const toAllPostsPage = ({ posts, nextCursor }: AllPostsPage, append: boolean) => [
  ...toPage('all', posts, { append, loaded: true }),
  setAllPostsPaging({ nextCursor }),
];
