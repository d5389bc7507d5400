/*
 * Narrows the organization's workflows to those of the current space, and those again to the
 * active ones.
 */
import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { ListedDirectorySelectors } from '@/store/core/listedDirectory';
import type { RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { ApprovalWorkflowsState } from './reducer';

export class ApprovalWorkflowsSelectors extends ListedDirectorySelectors<
  ApprovalWorkflow,
  ApprovalWorkflowsState
> {
  /** Those that a post can be sent through. */
  readonly active: RootSelector<ApprovalWorkflow[]>;

  constructor(state: RootSelector<ApprovalWorkflowsState>, spaces: SpacesSelectors) {
    super(state);
    // Without a current space the list is empty; the extra check keeps a workflow without a
    // `spaceId` from matching an undefined id.
    this.all = this.cs([this.org, spaces.currentItemId], (workflows, currentSpaceId) =>
      this.emptyCheck(workflows.filter(({ spaceId }) => currentSpaceId && spaceId === currentSpaceId)),
    );
    // Takes `this.all` at once as its input, so it must follow the assignment above.
    this.active = this.cs([this.all], (workflows) =>
      this.emptyCheck(workflows.filter(({ isActive }) => isActive)),
    );
  }
}
