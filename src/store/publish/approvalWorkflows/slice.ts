import { map } from 'rxjs';
import { MessageApprovalWorkflowApiService } from '@/api/approvalWorkflowServices';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { approvalWorkflowsEpics } from './epics';
import { type ApprovalWorkflowsState, createApprovalWorkflowsReducer } from './reducer';
import { ApprovalWorkflowsSelectors } from './selectors';

declare module '@/store/core/rootState' {
  interface RootState {
    approvalWorkflows: ApprovalWorkflowsState;
  }
}

export const approvalWorkflowsAdapter = createEntityAdapter<ApprovalWorkflow>({
  selectId: ({ id }) => id,
  sortComparer: false,
});

export const approvalWorkflowsReducer = createApprovalWorkflowsReducer(
  approvalWorkflowsAdapter.getInitialState({ loading: false, loaded: false }),
  approvalWorkflowsAdapter,
);

export const approvalWorkflowsSelectors = new ApprovalWorkflowsSelectors(
  (state) => state.approvalWorkflows,
  spacesSelectors,
);

export const approvalWorkflowsEpicBindings = {
  fetchActiveSpaceItems: (action$, state$) =>
    approvalWorkflowsEpics.fetchActiveSpaceItems(action$, currentOrganizationId$(state$)),
  fetchItems: (action$, state$, { ApiContainer }) =>
    approvalWorkflowsEpics.fetchItems(
      action$,
      state$.pipe(map(approvalWorkflowsSelectors.state)),
      ApiContainer.get(MessageApprovalWorkflowApiService),
    ),
  fetchItem: (action$, state$, { ApiContainer }) =>
    approvalWorkflowsEpics.fetchItem(
      action$,
      state$.pipe(map(approvalWorkflowsSelectors.state)),
      ApiContainer.get(MessageApprovalWorkflowApiService),
    ),
} satisfies EpicBindings;
