import type { PostDisplayStatus } from '@/shared/constants/PublishPostConstants';
import type { PostState, PublishPostOf } from '@/shared/records/publishPost';

type StatusFields = Pick<PublishPostOf<unknown>, 'state' | 'isDeleted' | 'scheduleTimeHasPassed'>;

/** Glyphs of the icon font. */
const STATUS_ICONS: Readonly<Record<PostDisplayStatus, string>> = {
  published: 'published',
  paused: 'paused-post',
  scheduled: 'date-range',
  toApprove: 'approver-is',
  failed: 'failed-post',
  rejected: 'close',
  draft: 'draft',
  queued: 'publish',
  reminder: 'past-reminder',
  deleted: 'delete',
  recall: 'recall',
  expired: 'expiry-time',
};

const STATUS_OF_STATE: { readonly [State in PostState]?: PostDisplayStatus } = {
  SENT: 'published',
  FAILED: 'failed',
  SENT_VIA_NOTIFICATION: 'reminder',
  APPROVAL: 'toApprove',
  RECALLED: 'recall',
  RECALLED_FROM_APPROVAL: 'recall',
  REJECTED: 'rejected',
  REJECTED_BY_RULE: 'rejected',
  SCHEDULED: 'scheduled',
};

export const getPostStatus = ({
  state,
  isDeleted,
  scheduleTimeHasPassed,
}: StatusFields): PostDisplayStatus => {
  if (isDeleted) return 'deleted';
  // A draft has no time to miss.
  if (state === 'DRAFT') return 'draft';
  if (scheduleTimeHasPassed) return 'expired';
  return (state && STATUS_OF_STATE[state]) ?? 'queued';
};

export const getPostStatusIcon = (post: StatusFields): string => STATUS_ICONS[getPostStatus(post)];
