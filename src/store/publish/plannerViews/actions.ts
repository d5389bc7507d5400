import type { AllPostsQuery } from '@/api/publishServices';
import type { PlannerSortOption } from '@/shared/constants/PlannerConstants';
import type { PlannerView, PlannerViewFilter } from '@/shared/records/plannerView';
import {
  createActionFactory,
  entityActionsBuilder,
  requestActions,
  type StoreAction,
} from '@/store/core/actions';

export type AllPostsRequest = { spaceId: string; params: AllPostsQuery };

const { fetchMoreAllPosts, fetchMoreAllPostsFail } = requestActions('@plannerViews/fetchMoreAllPosts')();

/** Posts come through `fetchPostsSuccess`, whoever asked for them. */
export const plannerViewsActions = {
  ...entityActionsBuilder('@plannerViews')<PlannerView>(),

  fetchActiveSpaceItems: createActionFactory('@plannerViews/fetchActiveSpaceItems')(),
  ...requestActions('@plannerViews/fetchItems')<{ spaceId: string; force?: boolean }, PlannerView[]>(),
  updateItem: createActionFactory('@plannerViews/updateItem')<unknown>(),

  updateSortOption: createActionFactory('@plannerViews/updateSortOption')<{
    viewId: string;
    sortOption: PlannerSortOption;
  }>(),
  updateViewFilter: createActionFactory('@plannerViews/updateViewFilter')<{
    viewId: string;
    viewFilter: PlannerViewFilter;
  }>(),
  updateFilters: createActionFactory('@plannerViews/updateFilters')<AllPostsRequest>(),

  ...requestActions('@plannerViews/fetchAllPosts')<AllPostsRequest, void, { trigger: StoreAction }>(),
  fetchMoreAllPosts,
  fetchMoreAllPostsFail,
  /** Asks for more of the current view. */
  ...requestActions('@plannerViews/fetchPostsByView')<{ force?: boolean }, void, { trigger: StoreAction }>(),

  /** One page. With an empty list and `append` false it empties the view. */
  fetchPostsSuccess: createActionFactory('@plannerViews/fetchPostsSuccess')<{
    viewId: string;
    postIds: string[];
    append: boolean;
    loaded?: boolean;
  }>(),
  setViewLoading: createActionFactory('@plannerViews/setViewLoading')<{ viewId: string; loading: boolean }>(),
  setViewError: createActionFactory('@plannerViews/setViewError')<{ viewId: string; error: boolean }>(),
  setAllPostsPaging: createActionFactory('@plannerViews/setAllPostsPaging')<{ nextCursor: string | null }>(),
  /** Brings the posts that are shown up to date, in a list, a calendar or a section of a project. They stay in place. */
  readAgain: createActionFactory('@plannerViews/readAgain')(),
  removePostFromViews: createActionFactory('@plannerViews/removePostFromViews')<{ postId: string }>(),
};

export default plannerViewsActions;
