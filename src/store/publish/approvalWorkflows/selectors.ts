import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { entitiesOf, entityOf } from '@/store/core/entityAdapter';
import { BaseEntitySelectors, type RootSelector } from '@/store/core/selectors';
import type { SpacesSelectors } from '@/store/workspace/spaces/selectors';
import type { ApprovalWorkflowsState } from './reducer';

export class ApprovalWorkflowsSelectors extends BaseEntitySelectors<
  ApprovalWorkflow,
  ApprovalWorkflowsState
> {
  /** The organization's workflows; `all` holds those of the current space. */
  readonly org: RootSelector<ApprovalWorkflow[]>;
  /** Those that a post can be sent through. */
  readonly active: RootSelector<ApprovalWorkflow[]>;

  constructor(state: RootSelector<ApprovalWorkflowsState>, spaces: SpacesSelectors) {
    super(state);
    const { cs } = this;
    this.org = cs([state, this.entities], ({ directoryIds }, entities) =>
      this.emptyCheck(entitiesOf(entities, directoryIds)),
    );
    this.all = cs([this.org, spaces.currentItemId], (workflows, currentSpaceId) =>
      this.emptyCheck(workflows.filter(({ spaceId }) => currentSpaceId && spaceId === currentSpaceId)),
    );
    this.active = cs([this.all], (workflows) =>
      this.emptyCheck(workflows.filter(({ isActive }) => isActive)),
    );
  }

  loadingById(id: string) {
    return this.cs([this.state], ({ requests }) => entityOf(requests, id)?.loading ?? false);
  }

  errorById(id: string) {
    return this.cs([this.state], ({ requests }) => entityOf(requests, id)?.error);
  }
}
