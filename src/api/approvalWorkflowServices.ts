import type { ApprovalWorkflow } from '@/shared/records/approvalWorkflow';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { HANDLES_ALL } from './http/requestOptions';
import { type Data, toItems } from './http/toData';

/** The steps that posts pass before they go out. */
export class MessageApprovalWorkflowApiService extends AbstractModelApiService {
  getOrgWorkflows(organizationId: string) {
    const path = '/v1/organizations/{organizationId}/message_approval_workflows';
    return this.api.get<Data<ApprovalWorkflow[]>>(path, { organizationId }).pipe(toItems());
  }

  getById(workflowId: string) {
    return this.api.get<ApprovalWorkflow>('/v1/message_approval_workflows/{workflowId}', { workflowId });
  }

  getWorkflows(spaceId: string) {
    return this.api
      .get<Data<ApprovalWorkflow[]>>('/v1/spaces/{spaceId}/message_approval_workflows', { spaceId })
      .pipe(toItems());
  }

  create(spaceId: string, workflow: Partial<ApprovalWorkflow>) {
    const path = '/v1/spaces/{spaceId}/message_approval_workflows';
    return this.api.post<ApprovalWorkflow>(path, { spaceId }, workflow);
  }

  update(workflowId: string, workflow: Partial<ApprovalWorkflow>) {
    const path = '/v1/message_approval_workflows/{workflowId}';
    return this.api.put<ApprovalWorkflow>(path, { workflowId }, workflow);
  }

  delete(workflowId: string) {
    return this.api.delete<unknown>('/v1/message_approval_workflows/{workflowId}', { workflowId });
  }

  aiPreReview(workflowId: string, variants: unknown[]) {
    const path = '/v1/message_approval_workflows/{workflowId}/ai/pre-review';
    return this.api.post<unknown>(path, { workflowId }, { variants }, HANDLES_ALL);
  }

  aiPreReviewPostGroup(workflowId: string, body: object) {
    const path = '/v1/message_approval_workflows/{workflowId}/ai/pre-review/post_group';
    return this.api.post<unknown>(path, { workflowId }, body, HANDLES_ALL);
  }
}

export const APPROVAL_WORKFLOW_SERVICES = [MessageApprovalWorkflowApiService];
