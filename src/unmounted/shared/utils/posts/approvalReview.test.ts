import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishPost } from '@/shared/records/publishPost';
import {
  acceptApprovalReviewCommand,
  getApprovalReviewEligibility,
  resolveApprovalReviewTargets,
} from './approvalReview';

const noon = '2027-03-01T12:00:00.000Z';
const later = '2027-03-02T12:00:00.000Z';
const now = Date.parse(noon);

const waiting = (fields: Partial<PublishPost> = {}): PublishPost => ({
  id: 'p1',
  type: 'post',
  spaceId: 's1',
  updatedAt: '1',
  state: 'APPROVAL',
  permission: { canApprove: true },
  scheduler: { type: 'SCHEDULED', deliveryAt: later },
  ...fields,
});

const group = (scheduled: string, fields: Partial<PostGroup> = {}): PostGroup => ({
  id: 'g1',
  spaceId: 's1',
  updatedAt: '1',
  state: 'APPROVAL',
  canApprove: true,
  channelCustomizations: [
    {
      channelId: 'c1',
      scheduler: { type: 'SCHEDULED', publishingDates: [scheduled] },
      posts: [{ postId: 'p1', scheduled }],
    },
  ],
  ...fields,
});

const review = (posts: PublishPost[], groups: PostGroup[] = [], options = {}) => {
  const targets = resolveApprovalReviewTargets(posts, Object.fromEntries(groups.map((g) => [g.id, g])));
  return getApprovalReviewEligibility(targets[0]!, { now, ...options });
};

const grouped = (fields: Partial<PublishPost> = {}) => waiting({ postGroupId: 'g1', ...fields });

it.each<[string, ReturnType<typeof review>, string | null, boolean]>([
  ['a post in time', review([waiting()]), null, true],
  [
    'a post whose time is now',
    review([waiting({ scheduler: { type: 'SCHEDULED', deliveryAt: noon } })]),
    'expired',
    true,
  ],
  [
    'a post without a readable time',
    review([waiting({ scheduler: { type: 'SCHEDULED' } })]),
    'schedule-unavailable',
    true,
  ],
  ['a post that goes out at once', review([waiting({ scheduler: { type: 'NOW' } })]), null, true],
  ['a post of others', review([waiting({ permission: {} })]), 'permission', false],
  ['a post that was approved', review([waiting({ state: 'SCHEDULED' })]), 'not-awaiting-approval', false],
  [
    'while a decision is on its way',
    review([waiting()], [], { pending: true, dirty: true }),
    'pending',
    false,
  ],
  ['a group in time', review([grouped()], [group(later)]), null, true],
  ['a group that is not loaded', review([grouped()]), 'unavailable', false],
  [
    'posts of one group in two spaces',
    review([grouped(), grouped({ id: 'p2', spaceId: 's2' })], [group(later)]),
    'unavailable',
    false,
  ],
  ['a group with a post that waited too long', review([grouped()], [group(noon)]), 'expired', true],
  ['a group whose posts went out', review([grouped({ state: 'SENT' })], [group(noon)]), null, true],
  [
    'a group with an unknown post',
    review([grouped({ id: 'p2' })], [group(noon)]),
    'schedule-unavailable',
    true,
  ],
  [
    'a group without channels',
    review([grouped()], [group(later, { channelCustomizations: [] })]),
    'schedule-unavailable',
    true,
  ],
])('%s', (_why, { canApprove, canReject, blockedReason }, expectedReason, mayReject) => {
  expect({ blockedReason, canApprove, canReject }).toEqual({
    blockedReason: expectedReason,
    canApprove: expectedReason === null,
    canReject: mayReject,
  });
});

it('holds a decision back when the post has changed since', () => {
  const seen = review([waiting()]);
  expect(acceptApprovalReviewCommand(seen, review([waiting()]), 'approve')).toBe(true);
  expect(acceptApprovalReviewCommand(seen, review([waiting({ updatedAt: '2' })]), 'approve')).toBe(false);
  const late = review([waiting({ scheduleTimeHasPassed: true })]);
  expect(acceptApprovalReviewCommand(late, late, 'approve')).toBe(false);
  expect(acceptApprovalReviewCommand(late, late, 'reject')).toBe(true);
});
