import type { PostApprover, PublishPostOf } from '@/shared/records/publishPost';

type Post = PublishPostOf<unknown>;

export const getPostApprovers = ({ approval }: Pick<Post, 'approval'>): PostApprover[] =>
  approval?.type === 'USERS' || approval?.type === 'WORKFLOW' ? (approval.approvers ?? []) : [];

export const getPostApprovalWorkflow = ({ approval }: Pick<Post, 'approval'>) => approval?.workflow;

type Step = { stepNumber?: number } | null | undefined;

export const isCurrentApprovalStep = (stepNumber: number, currentStep: Step) =>
  stepNumber === (currentStep?.stepNumber ?? 0);

export const isCompletedApprovalStep = (stepNumber: number, currentStep: Step) =>
  stepNumber < (currentStep?.stepNumber ?? 0);
