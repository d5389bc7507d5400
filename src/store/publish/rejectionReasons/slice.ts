import { map } from 'rxjs';
import { RejectionReasonApiService } from '@/api/rejectionReasonServices';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$, currentSpaceId$ } from '@/store/core/operators';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { rejectionReasonsEpics } from './epics';
import { createRejectionReasonsReducer, type RejectionReasonsState } from './reducer';
import { RejectionReasonsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    rejectionReasons: RejectionReasonsState;
  }
}

export const rejectionReasonsAdapter = createEntityAdapter<PublishRejectionReason>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

const initialState: RejectionReasonsState = rejectionReasonsAdapter.getInitialState({
  loading: false,
  loaded: false,
});

export const rejectionReasonsReducer = createRejectionReasonsReducer(initialState, rejectionReasonsAdapter);

export const rejectionReasonsSelectors = new RejectionReasonsSelectors(
  (state) => state.rejectionReasons,
  spacesSelectors,
);

export const rejectionReasonsEpicBindings = {
  fetchActiveSpaceItems: (action$, state$) =>
    rejectionReasonsEpics.fetchActiveSpaceItems(
      action$,
      currentOrganizationId$(state$),
      currentSpaceId$(state$),
    ),
  fetchActiveOrgSpaceItems: (action$, state$) =>
    rejectionReasonsEpics.fetchActiveOrgSpaceItems(action$, currentOrganizationId$(state$)),
  fetchSpaceItems: (action$, state$, { ApiContainer }) =>
    rejectionReasonsEpics.fetchSpaceItems(
      action$,
      state$.pipe(map(rejectionReasonsSelectors.state)),
      ApiContainer.get(RejectionReasonApiService),
    ),
} satisfies EpicBindings;
