import { catchError, defer, forkJoin, map, type Observable, of } from 'rxjs';
import type { PostGroupApiService, PostGroupMutationAnswer } from '@/api/publishServices';
import type { PostGroup, PostGroupSnapshot, StoredPostGroup } from '@/shared/records/postGroup';
import type { PublishPost, StoredPublishPost } from '@/shared/records/publishPost';
import { isGroupedPost } from '@/shared/utils/posts/postGroups';
import type { StoreAction } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { bringsRecord } from '@/store/core/requests';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerPostsUtils } from '../plannerPosts/plannerPostsUtils';
import { plannerViewsActions } from '../plannerViews/actions';
import { postGroupsActions } from './actions';
import { postGroupsUtils } from './postGroupsUtils';

/** What an answer about a group changes across the store, in order. */
export interface PostGroupReconciliation {
  /** The group as the store keeps it; absent when nothing is known of it. */
  entity?: StoredPostGroup;
  actions: StoreAction[];
}

export const NOTHING_TO_RECONCILE: PostGroupReconciliation = { actions: [] };

const { extractMediasActionForPost, extractMediasActionForPosts } = plannerPostsUtils;
const { extractMediasActionForPostGroup } = postGroupsUtils;

const present = (actions: (StoreAction | null | undefined)[]) => actions.filter((action) => action != null);

/** The posts of an answer, where the group itself is not known. */
export const reconcilePosts = (posts: readonly PublishPost[]) => {
  const { entities, mediasAction } = extractMediasActionForPosts(posts);
  return present([mediasAction, entities.length > 0 ? plannerPostsActions.upsertMany(entities) : null]);
};

/** From the answer to a change alone: it tells of no post that left the group. */
export const reconcilePostGroupMutation = ({
  postGroup,
  publishPosts,
}: PostGroupMutationAnswer & { postGroup: PostGroup }) => {
  const { entity, mediasAction } = extractMediasActionForPostGroup(postGroup);
  return {
    entity,
    actions: present([
      mediasAction,
      ...reconcilePosts(publishPosts ?? []),
      postGroupsActions.invalidateInsights(entity.id),
    ]),
  };
};

/** From the group and all its posts: whatever the service no longer lists goes. */
export const reconcilePostGroupAggregate = (
  { postGroup, posts }: { postGroup: PostGroup; posts: PublishPost[] },
  toSnapshotAction: (snapshot: PostGroupSnapshot) => StoreAction = postGroupsActions.reconcile,
  areInsightsInvalid = true,
) => {
  const { entity, mediasAction } = extractMediasActionForPostGroup(postGroup);
  return {
    entity,
    actions: present([
      mediasAction,
      extractMediasActionForPosts(posts).mediasAction,
      toSnapshotAction({ postGroup: entity, posts }),
      areInsightsInvalid ? postGroupsActions.invalidateInsights(entity.id) : null,
    ]),
  };
};

/** After one post was saved: it may have left its group, or stand in another one. */
export const reconcileSavedPost = (post: PublishPost, earlierGroupId?: string) => {
  const { entity, mediasAction } = extractMediasActionForPost(post);
  const { id } = post;
  const groupId = isGroupedPost(post) ? post.postGroupId : undefined;
  const leftGroupId = groupId ? undefined : earlierGroupId;
  const changedGroupId = groupId ?? leftGroupId;
  return present([
    mediasAction,
    plannerPostsActions.updateOne({ id, changes: entity }),
    leftGroupId ? plannerPostsActions.updateOne({ id, changes: { postGroupId: null } }) : null,
    changedGroupId ? postGroupsActions.fetchItem(changedGroupId) : null,
  ]);
};

export const fetchPostGroupAggregate = (groupApi: PostGroupApiService, id: string) =>
  forkJoin({
    postGroup: groupApi.fetchPostGroup(id).pipe(bringsRecord(id)),
    posts: groupApi.fetchItemsByGroupId(id),
  });

export const fetchPostGroupReconciliation = (groupApi: PostGroupApiService, id: string) =>
  fetchPostGroupAggregate(groupApi, id).pipe(map((aggregate) => reconcilePostGroupAggregate(aggregate)));

/** The change itself succeeded: when the group cannot be read again, its own answer has to do. */
export const refetchPostGroup = <Fallback extends PostGroupReconciliation | undefined>(
  groupApi: PostGroupApiService,
  id: string,
  fallback: Fallback,
): Observable<ReturnType<typeof reconcilePostGroupAggregate> | Fallback> =>
  defer(() => fetchPostGroupReconciliation(groupApi, id)).pipe(catchError(() => of(fallback)));

/** What has gone out stays in the planner; the rest goes with its group. */
export const removeEditableChildrenFromViews = (posts: EntityMap<StoredPublishPost>, postGroupId: string) =>
  plannerPostsUtils
    .splitPostGroupChildIds(posts, postGroupId)
    .editablePostIds.map((postId) => plannerViewsActions.removePostFromViews({ postId }));
