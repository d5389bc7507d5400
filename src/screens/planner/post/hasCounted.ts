import type { RejectionDraft } from '@/shared/records/draft';
import type { TakenDecision } from '@/shared/records/postDecision';
import type { PostState, PublishPost } from '@/shared/records/publishPost';
import type { Story } from '@/shared/records/story';
import { getPostApprovers } from '@/shared/utils/posts/postApprovals';

type Post = PublishPost | undefined;

const isIn =
  (...states: PostState[]) =>
  (post: Post): post is PublishPost =>
    !!post?.state && states.includes(post.state);

export const isWaiting = isIn('APPROVAL');
const isRejected = isIn('REJECTED');
// Its network can refuse it at once.
const ON_ITS_WAY: PostState[] = ['QUEUED', 'SENT', 'SENT_VIA_NOTIFICATION', 'FAILED'];
const isOnItsWay = isIn(...ON_ITS_WAY);
const isReleased = isIn('SCHEDULED', ...ON_ITS_WAY);
const isRecalled = isIn('RECALLED', 'RECALLED_FROM_APPROVAL');
/** One that was deleted on its network is still there for whoever may delete it here. */
export const isGone = (post: Post): post is undefined =>
  !post || (!!post.isDeleted && !post.permission?.canDelete);

/** Whoever has just approved is an administrator: pressing again would approve in the place of others. */
export const mayApproveForOthers = (post: Post) => isWaiting(post) && !!post.permission?.canApprove;

const stepOf = ({ approval }: PublishPost) => approval?.workflow?.currentStep?.stepNumber;
const isWaitingFor = (ids: readonly string[], post: PublishPost) =>
  getPostApprovers(post).some(({ id }) => ids.includes(id));

// The service may tidy up what it keeps.
const isSameText = (a: string | null | undefined, b: string | null | undefined) =>
  (a ?? '').trim() === (b ?? '').trim();

/** A colleague's rejection says nothing of this one's words. */
export const isRejectedWith = (
  { rejectionReason, text }: RejectionDraft,
  post: Post,
  thread: readonly Story[],
) => {
  const last = thread.findLast(({ type }) => type === 'postRejected');
  return (
    isRejected(post) &&
    !!last &&
    isSameText(last.publishPostRejected?.rejectionReason, rejectionReason) &&
    isSameText(last.text, text)
  );
};

/** Whether the post, as it is now, and its thread show that a decision was taken whose answer nobody has heard. */
export const hasCounted = (
  { name, payload, seen, own }: TakenDecision,
  now: Post,
  thread: readonly Story[],
): boolean => {
  switch (name) {
    case 'approve': {
      if (!isWaiting(now)) return isReleased(now);
      // An administrator may go on to approve in the place of others, and must not do so unawares.
      const hasAnswered = isWaitingFor(own, seen) && !isWaitingFor(own, now);
      return hasAnswered || stepOf(now) !== stepOf(seen) || !now.permission?.canApprove;
    }
    case 'reject':
      return isRejectedWith(payload as RejectionDraft, now, thread);
    case 'recall':
      return isRecalled(now);
    case 'sendNow':
      // Some went out before, as a reminder to publish them by hand.
      return isOnItsWay(now) && now.state !== seen.state;
    case 'delete':
      return isGone(now);
  }
};
