import { PublishPostGroupConstants } from '@/shared/constants/PublishPostGroupConstants';
import type { PostGroup } from '@/shared/records/postGroup';
import type { PostApproval, PostState, PublishPost, StoredPostScheduler } from '@/shared/records/publishPost';

/** Posts that went out stay by themselves when their group goes. */
export const IMMUTABLE_POST_GROUP_HISTORY_STATES = ['SENT', 'SENT_VIA_NOTIFICATION'] satisfies PostState[];

export const isImmutablePostGroupHistoryState = (state: PostState | undefined) =>
  (IMMUTABLE_POST_GROUP_HISTORY_STATES as (PostState | undefined)[]).includes(state);

export const isImmutablePostGroupHistory = ({ state }: Pick<PublishPost, 'state'>) =>
  isImmutablePostGroupHistoryState(state);

/** Such a post is approved, edited and recalled through its group. */
export const isGroupedPost = ({ type, postGroupId }: Pick<PublishPost, 'type' | 'postGroupId'>) =>
  type === 'post' && Boolean(postGroupId);

type PostGroupRights = Pick<
  PostGroup,
  'isDeleted' | 'canEdit' | 'canPartialEdit' | 'canApprove' | 'canRecall' | 'canDelete'
>;

/** What the signed-in member may do with a group. Only a right that is exactly true counts. */
export const resolvePostGroupCapabilities = (postGroup: PostGroupRights) => {
  const isAlive = postGroup.isDeleted !== true;
  const canApprove = isAlive && postGroup.canApprove === true;
  return {
    canView: true,
    canEdit: isAlive && postGroup.canEdit === true,
    canEditMetadata: isAlive && postGroup.canPartialEdit === true,
    canApprove,
    canReject: canApprove,
    canRecall: isAlive && postGroup.canRecall === true,
    canDelete: isAlive && postGroup.canDelete === true,
    canManageChildren: isAlive,
    canViewInsights: true,
  };
};

export const getPostGroupDisplayStatus = ({
  isDraft,
  state,
  isDeleted,
}: Pick<PostGroup, 'isDraft' | 'state' | 'isDeleted'>): 'deleted' | 'draft' | PostState | null => {
  if (isDeleted) return 'deleted';
  return isDraft ? 'draft' : (state ?? null);
};

/** When the posts of one channel go out: a first time, and more that follow. */
export const getPostGroupSchedulerInstants = (scheduler: Partial<StoredPostScheduler> | null | undefined) => {
  const [scheduled = null, ...additionalTimes] = scheduler?.publishingDates ?? [
    scheduler?.deliveryAt ?? null,
  ];
  return { scheduled, additionalTimes: additionalTimes as string[] };
};

/** Changes with every version of a group. */
export const getPostGroupVersionToken = (postGroup: Pick<PostGroup, 'updatedAt'> | null | undefined) =>
  postGroup?.updatedAt ?? null;

export const POST_GROUP_SYNC_PHASES = ['current', 'reconciling'] as const;

/** Whether what a member saw of a group is still so. */
export const getPostGroupSyncPhase = ({
  observed,
  current,
}: {
  observed?: string | null;
  current?: string | null;
}): (typeof POST_GROUP_SYNC_PHASES)[number] =>
  observed && current && observed !== current ? 'reconciling' : 'current';

/** The service sends an empty list for no values. */
export const getPostGroupCustomFields = (
  customFields: PostGroup['customFields'] | null,
): Record<string, unknown> | null =>
  customFields && !Array.isArray(customFields) ? (customFields as Record<string, unknown>) : null;

type PostGroupApproval = NonNullable<PostGroup['approval']>;

/** A group cannot be approved by users that are chosen one by one. */
export const isPostGroupApprovalInbound = (
  approval: PostApproval | PostGroupApproval,
): approval is PostGroupApproval =>
  (PublishPostGroupConstants.APPROVAL_TYPES as readonly string[]).includes(approval.type);

export const toPostGroupApprovalInbound = (
  approval: PostApproval | PostGroupApproval | null | undefined,
): PostGroupApproval | null => (approval && isPostGroupApprovalInbound(approval) ? approval : null);
