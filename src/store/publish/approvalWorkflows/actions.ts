/*
 * Defines the actions for approval workflows: the general entity actions, two triggers without a
 * payload, and the start, success and fail of each request. The triggers only ask for the current
 * workflows; the epics turn them into `fetchItems` with the organization's id. Reads can carry
 * options as their meta, which the reducer consults before it starts anything.
 */
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';
import type { DirectoryRestart } from '@/store/core/directoryRestart';

/** `refetch` reads again what is held. */
type WorkflowsReadOptions = { refetch?: boolean; collectionRestart?: DirectoryRestart };

/**
 * Each `requestActions` call is spread because it yields an object keyed by the request's name,
 * such as `fetchItem`, whose `success` and `fail` hang on that action.
 */
export const approvalWorkflowsActions = {
  ...entityActionsBuilder('@approvalWorkflows')<ApprovalWorkflow>(),

  fetchActiveSpaceItems: createActionFactory('@approvalWorkflows/fetchActiveSpaceItems')(),
  fetchActiveOrgItems: createActionFactory('@approvalWorkflows/fetchActiveOrgItems')(),

  /** Called with the organization's id. */
  ...requestActions('@approvalWorkflows/fetchItems')<
    string,
    ApprovalWorkflow[],
    { meta: WorkflowsReadOptions | undefined }
  >(),
  /** Called with the workflow's id. */
  ...requestActions('@approvalWorkflows/fetchItem')<
    string,
    ApprovalWorkflow,
    { meta: { refetch?: boolean } | undefined }
  >(),
  ...requestActions('@approvalWorkflows/createItem')<
    { spaceId: string; item: Partial<ApprovalWorkflow> },
    ApprovalWorkflow
  >(),
  ...requestActions('@approvalWorkflows/updateItem')<
    { id: string; item: Partial<ApprovalWorkflow> },
    ApprovalWorkflow
  >(),
  /** Called with the workflow's id. */
  ...requestActions('@approvalWorkflows/deleteItem')<string, string>(),
};

export default approvalWorkflowsActions;
