import { toComposePostApproval } from '@/shared/compose/approval';
import type { PostGroup } from '@/shared/records/postGroup';
import type { ComposeApprovalValue, PublishPostOf } from '@/shared/records/publishPost';
import { isGroupedPost, resolvePostGroupCapabilities } from '@/shared/utils/posts/postGroups';
import { sortByPostScheduleDate } from '@/shared/utils/posts/postSchedule';

type Post = PublishPostOf<unknown>;
type PostGroupsById = { readonly [postGroupId: string]: PostGroup | null | undefined };

const waitsForApproval = ({ approval, scheduleTimeHasPassed }: Post) =>
  approval?.type !== 'NONE' && !scheduleTimeHasPassed;

const earliestFirst = <Some extends Post>(posts: readonly Some[]) =>
  sortByPostScheduleDate(posts, 'asc').filter(waitsForApproval);

/** The posts that wait for this member. */
export const getApprovalPosts = <Some extends Post>(posts: readonly Some[]): Some[] =>
  earliestFirst(posts).filter(({ permission }) => permission?.canApprove);

export const getUngroupedApprovalPosts = <Some extends Post>(posts: readonly Some[]): Some[] =>
  getApprovalPosts(posts.filter((post) => !isGroupedPost(post)));

const byGroup = <Some extends Post>(posts: readonly Some[]) => {
  const groups = new Map<string, Some[]>();
  for (const post of earliestFirst(posts).filter(isGroupedPost)) {
    const id = post.postGroupId as string;
    groups.set(id, [...(groups.get(id) ?? []), post]);
  }
  return groups;
};

/** The groups with posts that wait for anybody. */
export const getApprovalPostGroupIds = (posts: readonly Post[]): string[] => [...byGroup(posts).keys()];

/** The groups that wait for this member, the one with the earliest post first. */
export const getApprovalPostGroupItems = <Some extends Post>(
  posts: readonly Some[],
  postGroups: PostGroupsById,
): { postGroup: PostGroup; posts: Some[]; soonestPost: Some }[] =>
  [...byGroup(posts)].flatMap(([id, groupPosts]) => {
    const postGroup = postGroups[id];
    const [soonestPost] = groupPosts;
    return postGroup && soonestPost && resolvePostGroupCapabilities(postGroup).canApprove
      ? [{ postGroup, posts: groupPosts, soonestPost }]
      : [];
  });

export const getApprovalItemCount = (posts: readonly Post[], postGroups: PostGroupsById): number =>
  getUngroupedApprovalPosts(posts).length + getApprovalPostGroupItems(posts, postGroups).length;

export const getComposePostApproval = ({ approval }: Pick<Post, 'approval'>): ComposeApprovalValue =>
  toComposePostApproval(approval && { ...approval, users: approval.users ?? [] });
