import { defer, finalize, type Observable, withLatestFrom } from 'rxjs';
import { isUnavailableApiError } from '@/api/http/ApiError';
import type { PlannerMyView } from '@/shared/constants/PlannerConstants';
import type { PlannerView, PlannerViewFilter } from '@/shared/records/plannerView';
import type { PostState, PublishPostOf } from '@/shared/records/publishPost';
import { isGroupedPost, resolvePostGroupCapabilities } from '@/shared/utils/posts/postGroups';
import { isActionOf, type StoreAction } from '@/store/core/actions';
import { type Action$, isOfType } from '@/store/core/operators';
import { plannerPostsActions } from '../plannerPosts/actions';
import { POST_CHANGES } from '../plannerPosts/postChanges';
import { postGroupsActions } from '../postGroups/actions';
import { plannerViewsActions } from './actions';

type AnyPost = PublishPostOf<unknown>;

/** What other lists than that of approvals hold. */
const LISTED_STATES: Partial<Record<string, readonly PostState[]>> = {
  draft: ['DRAFT'],
  rejected: ['REJECTED', 'REJECTED_BY_RULE'],
  failed: ['FAILED'],
  recall: ['RECALLED', 'RECALLED_FROM_APPROVAL'],
  past_reminder: ['SENT_VIA_NOTIFICATION'],
} satisfies Partial<Record<PlannerMyView, readonly PostState[]>>;

const { approveItem, bulkApprove, bulkDelete, deleteItem, fetchItem, groupDelete, rejectItem } =
  plannerPostsActions;

const ONE_POST = [...POST_CHANGES, fetchItem.success];
const DELETIONS = [bulkDelete.success, groupDelete.success];
const GROUP_ANSWERS = [postGroupsActions.fetchItem.success, postGroupsActions.reconcile];

export const POST_ENDS = [...DELETIONS, deleteItem.success, plannerViewsActions.removePostFromViews];

/** After each of them a post may no longer wait for an approval. */
export const POST_DECISIONS = [
  ...GROUP_ANSWERS,
  approveItem.success,
  bulkApprove.success,
  fetchItem.success,
  rejectItem.success,
];

/** The actions that tell whether posts still belong to a list. */
export const POST_NEWS = [
  ...POST_ENDS,
  ...POST_DECISIONS,
  ...ONE_POST,
  fetchItem.fail,
  postGroupsActions.deletePosts.success,
];

const goneIdsOf = (action: StoreAction): readonly string[] => {
  if (isActionOf(deleteItem.success, action)) return [action.payload];
  if (isActionOf(DELETIONS, action)) return action.payload;
  if (isActionOf(plannerViewsActions.removePostFromViews, action)) return [action.payload.postId];
  if (isActionOf(postGroupsActions.deletePosts.success, action)) return action.payload.postIds;
  // Gone, or no longer this member's to see.
  if (isActionOf(fetchItem.fail, action) && isUnavailableApiError(action.payload))
    return action.meta ? [action.meta.payload] : [];
  return [];
};

/** A post of a group is approved through the group, whose own answer tells whether the member may. */
const mayApproveAlone = (post: AnyPost) => isGroupedPost(post) || post.permission?.canApprove === true;

const changedPostsOf = (
  action: StoreAction,
): { posts: readonly AnyPost[]; mayApprove: (post: AnyPost) => boolean } => {
  if (isActionOf(GROUP_ANSWERS, action)) {
    const { canApprove } = resolvePostGroupCapabilities(action.payload.postGroup);
    return { posts: action.payload.posts, mayApprove: () => canApprove };
  }
  if (isActionOf(bulkApprove.success, action)) return { posts: action.payload, mayApprove: mayApproveAlone };
  return { posts: isActionOf(ONE_POST, action) ? [action.payload] : [], mayApprove: mayApproveAlone };
};

/** What an action tells about the posts of a list: by their ids, whether they still belong there. */
const whoStays = (
  action: StoreAction,
  viewId: string,
  viewFilter: PlannerViewFilter | null,
): [id: string, stays: boolean][] => {
  const { posts, mayApprove } = changedPostsOf(action);
  const isListed = ({ isDraft, state }: AnyPost) =>
    !state || (viewId === 'draft' && isDraft) || (LISTED_STATES[viewId]?.includes(state) ?? true);
  // The member's own approvals, unless all are asked for.
  const awaitsApproval = (post: AnyPost) =>
    post.state === 'APPROVAL' && (viewFilter?.includeAllApprovals || mayApprove(post));
  const stays = viewId === 'approval' ? awaitsApproval : isListed;
  return [
    ...goneIdsOf(action).map((id): [string, boolean] => [id, false]),
    ...posts.map((post): [string, boolean] => [post.id, stays(post)]),
  ];
};

/** The lists that posts leave with an action. */
export const departuresFrom = (
  views: readonly PlannerView[],
  news: StoreAction,
  viewFilter: PlannerViewFilter | null,
) =>
  views.flatMap((view) => {
    const departed = new Set(whoStays(news, view.id, viewFilter).flatMap(([id, stays]) => (stays ? [] : id)));
    const postIds = view.postIds.filter((id) => !departed.has(id));
    return postIds.length < view.postIds.length ? [{ id: view.id, changes: { postIds } }] : [];
  });

interface ListState {
  viewFilter: PlannerViewFilter | null;
}

/**
 * Runs work that reads a list, and tells it who has left the list since it began: an answer of before still names
 * them.
 */
export const withDepartures = <T>(
  action$: Action$,
  state$: Observable<ListState>,
  viewId: string,
  work: (departed: ReadonlySet<string>) => Observable<T>,
): Observable<T> =>
  defer(() => {
    const departed = new Set<string>();
    const watching = action$
      .pipe(isOfType(POST_NEWS), withLatestFrom(state$))
      .subscribe(([action, { viewFilter }]) => {
        for (const [id, stays] of whoStays(action, viewId, viewFilter)) {
          if (stays) departed.delete(id);
          else departed.add(id);
        }
      });
    return work(departed).pipe(finalize(() => watching.unsubscribe()));
  });
