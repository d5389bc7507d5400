import { RejectionReasonApiService } from '@/api/rejectionReasonServices';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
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

export const rejectionReasonsAdapter = createEntityAdapter<PublishRejectionReason>();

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
  fetchActiveSpaceItems: bindEpic(
    rejectionReasonsEpics.fetchActiveSpaceItems,
    currentOrganizationId$,
    currentSpaceId$,
  ),
  fetchActiveOrgSpaceItems: bindEpic(rejectionReasonsEpics.fetchActiveOrgSpaceItems, currentOrganizationId$),
  fetchSpaceItems: bindEpic(
    rejectionReasonsEpics.fetchSpaceItems,
    watch(rejectionReasonsSelectors.state),
    service(RejectionReasonApiService),
  ),
} satisfies EpicBindings;
