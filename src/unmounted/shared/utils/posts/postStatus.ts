import type { PostDisplayStatus } from '@/shared/constants/PublishPostConstants';
import type { PublishPostOf } from '@/shared/records/publishPost';

/** Names of theme colours. */
export const PUBLISH_POST_STATUS_COLORS = {
  published: 'success',
  paused: 'warn',
  scheduled: 'accent',
  toApprove: 'approval',
  failed: 'error',
  rejected: 'error',
  draft: 'muted',
  queued: 'accent',
  reminder: 'warn',
  deleted: 'muted',
  recall: 'warn',
  expired: 'error',
} as const satisfies Record<PostDisplayStatus, string>;

export const hasPostWarnings = ({ warnings }: Pick<PublishPostOf<unknown>, 'warnings'>) =>
  Boolean(warnings?.length);

/** What the network said to a post that failed. */
export const getPostError = ({ state, logs }: Pick<PublishPostOf<unknown>, 'state' | 'logs'>) =>
  state === 'FAILED' ? logs?.find(({ type }) => type === 'FAILED')?.text : undefined;
