import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishPost } from '@/shared/records/publishPost';
import {
  getApprovalItemCount,
  getApprovalPostGroupIds,
  getApprovalPostGroupItems,
  getApprovalPosts,
} from './waitingPosts';

const post = (id: string, fields: Partial<PublishPost> = {}): PublishPost => ({
  id,
  type: 'post',
  ...fields,
});
const ids = (posts: readonly { id: string }[]) => posts.map(({ id }) => id);

it('lists what waits for the member: single posts, and groups once', () => {
  const permission = { canApprove: true };
  const at = (day: number) => ({ type: 'SCHEDULED' as const, deliveryAt: `2027-03-0${day}T12:00:00.000Z` });
  const posts = [
    post('b2', { postGroupId: 'b', scheduler: at(4) }),
    post('a', { postGroupId: 'a', scheduler: at(3) }),
    post('b1', { postGroupId: 'b', scheduler: at(2) }),
    post('single', { permission, scheduler: at(5) }),
    post('foreign', { permission: { canApprove: false } }),
    post('free', { permission, approval: { type: 'NONE' } }),
    post('late', { permission, scheduleTimeHasPassed: true }),
  ];
  const groups: Record<string, PostGroup> = { a: { id: 'a' }, b: { id: 'b', canApprove: true } };
  expect(ids(getApprovalPosts(posts))).toEqual(['single']);
  expect(getApprovalPostGroupIds(posts)).toEqual(['b', 'a']);
  expect(getApprovalPostGroupItems(posts, groups)).toEqual([
    { postGroup: groups.b, posts: [posts[2], posts[0]], soonestPost: posts[2] },
  ]);
  expect(getApprovalItemCount(posts, groups)).toBe(2);
});
