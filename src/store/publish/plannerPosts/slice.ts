import { map, type Observable } from 'rxjs';
import { PublishPostApiService } from '@/api/publishServices';
import type { StoredPublishPost } from '@/shared/records/publishPost';
import type { StoreAction } from '@/store/core/actions';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { Epic, EpicBindings } from '@/store/core/epicMiddleware';
import { type Action$, currentSpaceId$, restartOnRevision } from '@/store/core/operators';
import { mediasRevision$, mediasSelectors, whenMediasEnd } from '../medias/slice';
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
  reads: {},
});

export const plannerPostsReducer = createPlannerPostsReducer(initialState, plannerPostsAdapter);

export const plannerPostsSelectors = new PlannerPostsSelectors(
  (state) => state.plannerPosts,
  mediasSelectors,
);

type OperationEpic = (
  action$: Action$,
  postApi: PublishPostApiService,
  mediaContextEnd$?: Observable<unknown>,
) => Observable<StoreAction>;

const bind =
  (epic: OperationEpic): Epic =>
  (action$, state$, { ApiContainer }) =>
    epic(action$, ApiContainer.get(PublishPostApiService), whenMediasEnd(state$));

export const plannerPostsEpicBindings = {
  syncInit: (action$, state$, { pusher }) =>
    plannerPostsEpics.syncInit(
      action$,
      currentSpaceId$(state$),
      state$.pipe(map(plannerPostsSelectors.state)),
      pusher,
    ),
  bulkDelete: bind(plannerPostsEpics.bulkDelete),
  deleteItem: bind(plannerPostsEpics.deleteItem),
  fetchItem: (action$, state$, { ApiContainer }) =>
    restartOnRevision(
      plannerPostsEpics.fetchItem(
        action$,
        state$.pipe(map(plannerPostsSelectors.state)),
        ApiContainer.get(PublishPostApiService),
      ),
      mediasRevision$(state$),
    ),
  updateItem: bind(plannerPostsEpics.updateItem),
  updateItemVisibility: bind(plannerPostsEpics.updateItemVisibility),
  bulkApprove: bind(plannerPostsEpics.bulkApprove),
  bulkTag: bind(plannerPostsEpics.bulkTag),
  bulkUpdateCustomFields: bind(plannerPostsEpics.bulkUpdateCustomFields),
  approveItem: bind(plannerPostsEpics.approveItem),
  recallItem: bind(plannerPostsEpics.recallItem),
  sendNowItem: bind(plannerPostsEpics.sendNowItem),
  rejectItem: bind(plannerPostsEpics.rejectItem),
  boostItem: bind(plannerPostsEpics.boostItem),
  patchItem: bind(plannerPostsEpics.patchItem),
} satisfies EpicBindings;
