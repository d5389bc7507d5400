import { PublishPostApiService } from '@/api/publishServices';
import type { StoredPublishPost } from '@/shared/records/publishPost';
import { bindEpic, realtime, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentSpaceId$ } from '@/store/core/operators';
import { mediasSelectors, restartWithMedias } from '../medias/slice';
import { plannerPostsEpics } from './epics';
import { createPlannerPostsReducer, type PlannerPostsState } from './reducer';
import { PlannerPostsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    plannerPosts: PlannerPostsState;
  }
}

export const plannerPostsAdapter = createEntityAdapter<StoredPublishPost>();

const initialState: PlannerPostsState = plannerPostsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const plannerPostsReducer = createPlannerPostsReducer(initialState, plannerPostsAdapter);

export const plannerPostsSelectors = new PlannerPostsSelectors(
  (state) => state.plannerPosts,
  mediasSelectors,
);

const api = service(PublishPostApiService);

export const plannerPostsEpicBindings = {
  syncInit: bindEpic(
    plannerPostsEpics.syncInit,
    currentSpaceId$,
    watch(({ plannerPosts }) => plannerPosts.entities),
    realtime,
    watch(plannerPostsSelectors.currentItemId),
  ),
  bulkDelete: bindEpic(plannerPostsEpics.bulkDelete, api),
  deleteItem: bindEpic(plannerPostsEpics.deleteItem, api),
  // Ends with its own slice, which keeps what it holds when the first organization becomes known.
  fetchItem: bindEpic(plannerPostsEpics.fetchItem, watch(plannerPostsSelectors.state), api),
  updateItem: restartWithMedias(bindEpic(plannerPostsEpics.updateItem, api)),
  updateItemVisibility: restartWithMedias(bindEpic(plannerPostsEpics.updateItemVisibility, api)),
  bulkApprove: restartWithMedias(bindEpic(plannerPostsEpics.bulkApprove, api)),
  bulkTag: restartWithMedias(bindEpic(plannerPostsEpics.bulkTag, api)),
  bulkUpdateCustomFields: restartWithMedias(bindEpic(plannerPostsEpics.bulkUpdateCustomFields, api)),
  approveItem: restartWithMedias(bindEpic(plannerPostsEpics.approveItem, api)),
  recallItem: restartWithMedias(bindEpic(plannerPostsEpics.recallItem, api)),
  sendNowItem: restartWithMedias(bindEpic(plannerPostsEpics.sendNowItem, api)),
  rejectItem: restartWithMedias(bindEpic(plannerPostsEpics.rejectItem, api)),
  boostItem: restartWithMedias(bindEpic(plannerPostsEpics.boostItem, api)),
  patchItem: restartWithMedias(bindEpic(plannerPostsEpics.patchItem, api)),
} satisfies EpicBindings;
