import { PlannerViewApiService } from '@/api/publishServices';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import type { PlannerView } from '@/shared/records/plannerView';
import { bindEpic, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { whenMediasEnd } from '../medias/slice';
import { catchUp } from './catchUp';
import { plannerViewsEpics } from './epics';
import { askAgain, leaveLists } from './keepLists';
import { createPlannerViewsReducer, type PlannerViewsState } from './reducer';
import { PlannerViewsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    plannerViews: PlannerViewsState;
  }
}

export const plannerViewsAdapter = createEntityAdapter<PlannerView>();

const initialState: PlannerViewsState = plannerViewsAdapter.getInitialState({
  loading: false,
  loaded: false,
  sortOptions: PlannerConstants.PLANNER_VIEWS_DEFAULT_SORT,
  viewFilter: null,
  filters: null,
  allPostsPaging: PlannerConstants.PLANNER_ALL_POSTS_PAGING_DEFAULT,
});

export const plannerViewsReducer = createPlannerViewsReducer(initialState, plannerViewsAdapter);

export const plannerViewsSelectors = new PlannerViewsSelectors((state) => state.plannerViews);

const ownState = watch(plannerViewsSelectors.state);
const api = service(PlannerViewApiService);

export const plannerViewsEpicBindings = {
  fetchActiveSpaceItems: bindEpic(plannerViewsEpics.fetchActiveSpaceItems, currentSpaceId$),
  fetchItems: bindEpic(plannerViewsEpics.fetchItems),
  fetchAllPosts: bindEpic(
    plannerViewsEpics.fetchAllPosts,
    api,
    whenMediasEnd,
    watch(({ plannerViews }) => plannerViews.entities.all?.postIds ?? []),
  ),
  fetchPostsByView: bindEpic(
    plannerViewsEpics.fetchPostsByView,
    currentSpaceId$,
    ownState,
    api,
    whenMediasEnd,
    () => true,
  ),
} satisfies EpicBindings;

/** What only this app does: keeps the lists as the service has them. */
export const plannerViewsUpkeepBindings = {
  askAgain: bindEpic(askAgain, ownState),
  catchUp: bindEpic(catchUp, currentSpaceId$, ownState, api, realtime),
  leaveLists: bindEpic(leaveLists, ownState),
} satisfies EpicBindings;
