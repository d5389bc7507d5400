/*
 * Puts the approval workflow slice together: the adapter makes the empty state, the reducer is
 * built on both, the selectors read the slice from the root state, and the epics are bound to that
 * state and the API service. The order matters, since each constant uses those above it.
 */
import { MessageApprovalWorkflowApiService } from '@/api/approvalWorkflowServices';
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { bindEpic, service, watch } from '@/store/core/bindEpic';
import { createEntityAdapter } from '@/store/core/entityAdapter';
import type { EpicBindings } from '@/store/core/epicMiddleware';
import { currentOrganizationId$ } from '@/store/core/operators';
import { spacesSelectors } from '@/store/workspace/spaces/slice';
import { approvalWorkflowsEpics } from './epics';
import { type ApprovalWorkflowsState, createApprovalWorkflowsReducer } from './reducer';
import { ApprovalWorkflowsSelectors } from './selectors';

/**
 * Declaration merging adds the slice to `RootState` here, which gives `state.approvalWorkflows`
 * its type below.
 */
declare module '@/store/core/rootState' {
  interface RootState {
    approvalWorkflows: ApprovalWorkflowsState;
  }
}

export const approvalWorkflowsAdapter = createEntityAdapter<ApprovalWorkflow>();

export const approvalWorkflowsReducer = createApprovalWorkflowsReducer(
  approvalWorkflowsAdapter.getInitialState({ loading: false, loaded: false }),
  approvalWorkflowsAdapter,
);

export const approvalWorkflowsSelectors = new ApprovalWorkflowsSelectors(
  (state) => state.approvalWorkflows,
  spacesSelectors,
);

/**
 * Epics see the slice through its own selector, so they judge requests by the same state that the
 * reducer writes.
 */
const ownState = watch(approvalWorkflowsSelectors.state);
const api = service(MessageApprovalWorkflowApiService);

/**
 * The trigger epic needs only the current organization's id; the reads need the state and the
 * service. `satisfies` checks the bindings without widening their type.
 */
export const approvalWorkflowsEpicBindings = {
  fetchActiveSpaceItems: bindEpic(approvalWorkflowsEpics.fetchActiveSpaceItems, currentOrganizationId$),
  fetchItems: bindEpic(approvalWorkflowsEpics.fetchItems, ownState, api),
  fetchItem: bindEpic(approvalWorkflowsEpics.fetchItem, ownState, api),
} satisfies EpicBindings;
