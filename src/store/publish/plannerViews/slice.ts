import { map } from 'rxjs';
import { PlannerViewApiService } from '@/api/publishServices';
import { PlannerConstants } from '@/shared/constants/PlannerConstants';
import type { PlannerView } from '@/shared/records/plannerView';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { whenMediasEnd } from '../medias/slice';
import { catchUp } from './catchUp';
import { plannerViewsEpics } from './epics';
import { createPlannerViewsReducer, type PlannerViewsState } from './reducer';
import { PlannerViewsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    plannerViews: PlannerViewsState;
  }
}

export const plannerViewsAdapter = createEntityAdapter<PlannerView>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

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

export const plannerViewsEpicBindings = {
  fetchActiveSpaceItems: (action$, state$) =>
    plannerViewsEpics.fetchActiveSpaceItems(action$, currentSpaceId$(state$)),
  fetchItems: (action$) => plannerViewsEpics.fetchItems(action$),
  fetchAllPosts: (action$, state$, { ApiContainer }) =>
    plannerViewsEpics.fetchAllPosts(action$, ApiContainer.get(PlannerViewApiService), whenMediasEnd(state$)),
  fetchPostsByView: (action$, state$, { ApiContainer }) =>
    plannerViewsEpics.fetchPostsByView(
      action$,
      currentSpaceId$(state$),
      state$.pipe(map(plannerViewsSelectors.state)),
      ApiContainer.get(PlannerViewApiService),
      whenMediasEnd(state$),
    ),
  catchUp: (action$, state$, { ApiContainer, pusher }) =>
    catchUp(
      action$,
      currentSpaceId$(state$),
      state$.pipe(map(plannerViewsSelectors.state)),
      ApiContainer.get(PlannerViewApiService),
      pusher,
    ),
} satisfies EpicBindings;
