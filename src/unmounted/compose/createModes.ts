import type { ComposeApprovalValue } from '@/shared/records/publishPost';
import { snapshotOf } from '@/shared/utils/snapshotOf';
import type { ComposeV2PostGroupBody } from './postGroups';
import { isComposeV2CategorySchedule } from './schedulers';
import type { ComposeV2FormValue } from './value';

export const COMPOSE_V2_SUBMISSION_TARGETS = [
  'existing-group-replacement',
  'individual',
  'new-group',
  'new-individual',
] as const;
export type ComposeV2SubmissionTarget = (typeof COMPOSE_V2_SUBMISSION_TARGETS)[number];

/** One group of posts, or each channel's post by itself. */
export const COMPOSE_V2_CREATE_MODES = ['group', 'separate'] as const;
export type ComposeV2CreateMode = (typeof COMPOSE_V2_CREATE_MODES)[number];
export const COMPOSE_V2_CREATE_MODE_DEFAULT: ComposeV2CreateMode = 'group';

/** Members who are named one by one to approve the post. */
export const getComposeV2Reviewers = ({
  metadata: { approval },
}: ComposeV2FormValue): Extract<ComposeApprovalValue, { type: 'USERS' }> | null =>
  approval?.type === 'USERS' ? approval : null;

export const canChooseComposeV2CreateMode = (value: ComposeV2FormValue, target: ComposeV2SubmissionTarget) =>
  target === 'new-group' &&
  value.channels.length > 1 &&
  !isComposeV2CategorySchedule(value) &&
  !getComposeV2Reviewers(value);

/** Reviewers are possible for a new group only. */
export const withComposeV2CreateMode = (
  body: ComposeV2PostGroupBody,
  value: ComposeV2FormValue,
  target: ComposeV2SubmissionTarget,
  mode: ComposeV2CreateMode,
): ComposeV2PostGroupBody => {
  const reviewers = getComposeV2Reviewers(value);
  if (reviewers) return target === 'new-group' ? snapshotOf({ ...body, approval: reviewers }) : body;
  return mode === 'separate' && canChooseComposeV2CreateMode(value, target)
    ? snapshotOf({ ...body, individualPosts: true as const })
    : body;
};
