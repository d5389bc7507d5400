import type { PostGroup } from '@/shared/records/postGroup';
import type { PublishPostOf } from '@/shared/records/publishPost';
import {
  getPostGroupVersionToken,
  isGroupedPost,
  isImmutablePostGroupHistory,
  resolvePostGroupCapabilities,
} from '@/shared/utils/posts/postGroups';
import { serviceNow } from '@/shared/utils/serviceClock';

type Post = PublishPostOf<unknown>;

type PostTarget = { kind: 'post'; id: string; post: Post };
type GroupTarget = {
  kind: 'group';
  id: string;
  /** Null when it is missing, or belongs to another space than one of the posts. */
  postGroup: PostGroup | null;
  posts: Post[];
  childPostIds: string[];
};

/** What is approved or rejected as a whole. */
export type ApprovalReviewTarget = PostTarget | GroupTarget;

type ApprovalBlockedReason =
  | 'unavailable'
  | 'pending'
  | 'dirty'
  | 'not-awaiting-approval'
  | 'permission'
  | 'expired'
  | 'schedule-unavailable';

export type ApprovalReviewEligibility = {
  target: ApprovalReviewTarget;
  /** Changes with anything behind the decision. */
  revision: string;
  canApprove: boolean;
  canReject: boolean;
  blockedReason: ApprovalBlockedReason | null;
};

export const getApprovalGroupChildPostIds = (
  postGroup: PostGroup | null | undefined,
  posts: readonly Post[],
): string[] => {
  const references = postGroup?.channelCustomizations?.flatMap((customization) => customization.posts ?? []);
  return [...new Set([...posts.map(({ id }) => id), ...(references ?? []).map(({ postId }) => postId)])];
};

const addToGroup = (
  target: GroupTarget | undefined,
  post: Post,
  postGroups: { readonly [id: string]: PostGroup | undefined },
): GroupTarget => {
  const id = post.postGroupId as string;
  const found = postGroups[id];
  const postGroup = found?.id === id && found.spaceId === post.spaceId ? found : null;
  const posts = target?.posts ?? [];
  const known = posts.some((other) => other.id === post.id) ? posts : [...posts, post];
  return {
    kind: 'group',
    id,
    postGroup: target && !target.postGroup ? null : postGroup,
    posts: known,
    childPostIds: getApprovalGroupChildPostIds(postGroup, known),
  };
};

/** Each post alone, or with its group, in the order in which they first come up. */
export const resolveApprovalReviewTargets = (
  posts: readonly Post[],
  postGroups: { readonly [id: string]: PostGroup | undefined },
): ApprovalReviewTarget[] => {
  const targets = new Map<string, ApprovalReviewTarget>();
  for (const post of posts) {
    if (isGroupedPost(post)) {
      const key = `group ${post.postGroupId}`;
      targets.set(key, addToGroup(targets.get(key) as GroupTarget | undefined, post, postGroups));
    } else {
      targets.set(`post ${post.id}`, { kind: 'post', id: post.id, post });
    }
  }
  return [...targets.values()];
};

type ReviewOptions = {
  /** Milliseconds since 1970. */
  now?: number;
  /** A decision is on its way. */
  pending?: boolean;
  /** The member has unsaved edits. */
  dirty?: boolean;
};

const subjectOf = (target: ApprovalReviewTarget) => (target.kind === 'post' ? target.post : target.postGroup);

const mayApprove = (target: ApprovalReviewTarget): boolean =>
  target.kind === 'post'
    ? target.post.permission?.canApprove === true
    : Boolean(target.postGroup && resolvePostGroupCapabilities(target.postGroup).canApprove);

const getRejectBlock = (
  target: ApprovalReviewTarget,
  { pending, dirty }: ReviewOptions,
): ApprovalBlockedReason | null => {
  const subject = subjectOf(target);
  const isUnavailable =
    !subject?.updatedAt || subject.id !== target.id || (target.kind === 'post' && isGroupedPost(target.post));
  if (isUnavailable) return 'unavailable';
  if (pending) return 'pending';
  if (dirty) return 'dirty';
  if (subject.isDeleted || subject.isDraft || subject.state !== 'APPROVAL') return 'not-awaiting-approval';
  return mayApprove(target) ? null : 'permission';
};

const getPostScheduleBlock = (
  { scheduleTimeHasPassed, scheduler }: Post,
  now: number,
): ApprovalBlockedReason | null => {
  if (scheduleTimeHasPassed) return 'expired';
  if (scheduler?.type !== 'SCHEDULED') return null;
  const time = Date.parse(scheduler.deliveryAt ?? '');
  if (Number.isNaN(time)) return 'schedule-unavailable';
  return time <= now ? 'expired' : null;
};

const isWaiting = ({ state }: Post) => state === 'APPROVAL';

type Customization = NonNullable<PostGroup['channelCustomizations']>[number];

const getChannelScheduleBlock = (
  { scheduler, posts: references = [] }: Customization,
  posts: ReadonlyMap<string, Post>,
  now: number,
): ApprovalBlockedReason | null => {
  const isHistory = ({ postId }: { postId: string }) => {
    const post = posts.get(postId);
    return Boolean(post && isImmutablePostGroupHistory(post));
  };
  if (references.length > 0 && references.every(isHistory)) return null;
  const dates = scheduler?.type === 'SCHEDULED' ? (scheduler.publishingDates ?? []) : [];
  if (!scheduler || (scheduler.type === 'SCHEDULED' && dates.length === 0)) return 'schedule-unavailable';

  const planned = references.flatMap(({ scheduled }) => scheduled || []);
  for (const date of new Set([...dates, ...planned])) {
    const time = Date.parse(date);
    if (Number.isNaN(time)) return 'schedule-unavailable';
    if (time > now) continue;
    const due = references.filter(({ scheduled }) => scheduled && Date.parse(scheduled) === time);
    if (due.some(({ postId }) => posts.get(postId)?.state === 'APPROVAL')) return 'expired';
    if (due.length === 0 || !due.every(isHistory)) return 'schedule-unavailable';
  }
  return null;
};

const getGroupScheduleBlock = (
  { postGroup, posts }: GroupTarget,
  now: number,
): ApprovalBlockedReason | null => {
  if (posts.some((post) => isWaiting(post) && post.scheduleTimeHasPassed)) return 'expired';
  const customizations = postGroup?.channelCustomizations ?? [];
  if (customizations.length === 0) return 'schedule-unavailable';
  const postsById = new Map(posts.map((post) => [post.id, post]));
  for (const customization of customizations) {
    const block = getChannelScheduleBlock(customization, postsById, now);
    if (block) return block;
  }
  return null;
};

const getRevision = (
  target: ApprovalReviewTarget,
  blockedReason: ApprovalBlockedReason | null,
  canReject: boolean,
) => {
  const subject = subjectOf(target);
  const isPost = target.kind === 'post';
  return JSON.stringify([
    target.kind,
    target.id,
    isPost ? target.post.updatedAt : getPostGroupVersionToken(target.postGroup),
    subject?.spaceId,
    subject?.approval,
    subject?.state,
    subject?.isDraft,
    subject?.isDeleted,
    mayApprove(target),
    isPost ? target.post.scheduler : target.postGroup?.channelCustomizations,
    blockedReason,
    canReject,
  ]);
};

/** Whether the member may approve or reject now, and what stands in the way. */
export const getApprovalReviewEligibility = (
  target: ApprovalReviewTarget,
  options: ReviewOptions = {},
): ApprovalReviewEligibility => {
  const { now = serviceNow().getTime() } = options;
  const rejectBlock = getRejectBlock(target, options);
  const canReject = rejectBlock === null;
  const blockedReason =
    rejectBlock ??
    (target.kind === 'post' ? getPostScheduleBlock(target.post, now) : getGroupScheduleBlock(target, now));
  return {
    target,
    revision: getRevision(target, blockedReason, canReject),
    canApprove: blockedReason === null,
    canReject,
    blockedReason,
  };
};

/** Holds a decision back when what the member saw has changed meanwhile. */
export const acceptApprovalReviewCommand = (
  seen: ApprovalReviewEligibility,
  current: ApprovalReviewEligibility,
  command: string,
): boolean => {
  const right = command === 'approve' ? 'canApprove' : 'canReject';
  return (
    seen.target.kind === current.target.kind &&
    seen.target.id === current.target.id &&
    seen.revision === current.revision &&
    seen[right] &&
    current[right]
  );
};
