import { map, type Observable } from 'rxjs';
import { PublishPostApiService } from '@/api/publishServices';
import type { StoredPublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import { type Action$, currentSpaceId$ } from '@/store/core/operators';
import { mediasSelectors, restartWithMedias } from '../medias/slice';
import { plannerPostsEpics } from './epics';
import { createPlannerPostsReducer, type PlannerPostsState } from './reducer';
import { PlannerPostsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    plannerPosts: PlannerPostsState;
  }
}

export const plannerPostsAdapter = createEntityAdapter<StoredPublishPost>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: PlannerPostsState = plannerPostsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const plannerPostsReducer = createPlannerPostsReducer(initialState, plannerPostsAdapter);

export const plannerPostsSelectors = new PlannerPostsSelectors(
  (state) => state.plannerPosts,
  mediasSelectors,
);

type OperationEpic = (action$: Action$, postApi: PublishPostApiService) => Observable<StoreAction>;

const bind =
  (epic: OperationEpic): Epic =>
  (action$, _state$, { ApiContainer }) =>
    epic(action$, ApiContainer.get(PublishPostApiService));

export const plannerPostsEpicBindings = {
  syncInit: (action$, state$, { pusher }) =>
    plannerPostsEpics.syncInit(
      action$,
      currentSpaceId$(state$),
      state$.pipe(map(({ plannerPosts }) => plannerPosts.entities)),
      pusher,
      state$.pipe(map(plannerPostsSelectors.currentItemId)),
    ),
  bulkDelete: bind(plannerPostsEpics.bulkDelete),
  deleteItem: bind(plannerPostsEpics.deleteItem),
  fetchItem: restartWithMedias((action$, state$, { ApiContainer }) =>
    plannerPostsEpics.fetchItem(
      action$,
      state$.pipe(map(plannerPostsSelectors.state)),
      ApiContainer.get(PublishPostApiService),
    ),
  ),
  updateItem: restartWithMedias(bind(plannerPostsEpics.updateItem)),
  updateItemVisibility: restartWithMedias(bind(plannerPostsEpics.updateItemVisibility)),
  bulkApprove: restartWithMedias(bind(plannerPostsEpics.bulkApprove)),
  bulkTag: restartWithMedias(bind(plannerPostsEpics.bulkTag)),
  bulkUpdateCustomFields: restartWithMedias(bind(plannerPostsEpics.bulkUpdateCustomFields)),
  approveItem: restartWithMedias(bind(plannerPostsEpics.approveItem)),
  recallItem: restartWithMedias(bind(plannerPostsEpics.recallItem)),
  sendNowItem: restartWithMedias(bind(plannerPostsEpics.sendNowItem)),
  rejectItem: restartWithMedias(bind(plannerPostsEpics.rejectItem)),
  boostItem: restartWithMedias(bind(plannerPostsEpics.boostItem)),
  patchItem: restartWithMedias(bind(plannerPostsEpics.patchItem)),
} satisfies EpicBindings;
