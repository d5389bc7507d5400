import { found, on } from '../contract';
import { openOrganization } from './organizations';

export const approvalWorkflows = [
  on('GET /v1/organizations/:organizationId/message_approval_workflows', {}, ({ world, me, params }) => {
    const { id } = openOrganization(world, me, params.organizationId);
    return { data: world.approvalWorkflows.filter(({ organizationId }) => organizationId === id), meta: {} };
  }),
  on('GET /v1/message_approval_workflows/:workflowId', {}, ({ world, me, params }) => {
    const workflow = found(
      world.approvalWorkflows.find(({ id }) => id === params.workflowId),
      'approval workflow',
    );
    openOrganization(world, me, workflow.organizationId);
    return workflow;
  }),
];
