import type { PostGroup } from '@/shared/records/postGroup';
import type { PostState, PublishPost } from '@/shared/records/publishPost';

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

export type PostGroupCapabilities = ReturnType<typeof resolvePostGroupCapabilities>;
