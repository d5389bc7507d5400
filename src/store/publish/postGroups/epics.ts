import { catchError, forkJoin, map, mergeMap, type Observable, of, switchMap, withLatestFrom } from 'rxjs';
import { isNotFound } from '@/api/http/ApiError';
import type {
  PostGroupApiService,
  PostGroupMutationAnswer,
  PublishPostApiService,
} from '@/api/publishServices';
import type { PostGroup, StoredPostGroup } from '@/shared/records/postGroup';
import type { StoredPublishPost } from '@/shared/records/publishPost';
import { isActionOf, type RequestCreator } from '@/store/core/actions';
import type { EntityMap } from '@/store/core/entityAdapter';
import { type Action$, inTurnByKey, isOfType, switchMapByKey } from '@/store/core/operators';
import { changesRecord, read, readEach, write, writeEach } from '@/store/core/requests';
import { plannerPostsActions } from '../plannerPosts/actions';
import { plannerPostsUtils } from '../plannerPosts/plannerPostsUtils';
import { postGroupsActions } from './actions';
import {
  fetchPostGroupAggregate,
  fetchPostGroupReconciliation,
  NOTHING_TO_RECONCILE,
  type PostGroupReconciliation,
  reconcilePostGroupAggregate,
  reconcilePostGroupMutation,
  reconcilePosts,
  refetchPostGroup,
  removeEditableChildrenFromViews,
} from './reconciliation';

const {
  approve,
  create,
  deletePosts,
  evictPosts,
  fetchItem,
  patch,
  patchChannelCustomization,
  preview,
  recall,
  reject,
  update,
  updateTags,
} = postGroupsActions;

type Posts$ = Observable<EntityMap<StoredPublishPost>>;

type GroupRequest<P> = RequestCreator<StoredPostGroup, P>;

type WithGroup = PostGroupMutationAnswer & { postGroup: PostGroup };

/** Some changes answer the group alone. */
const asMutation = map((postGroup: PostGroup): WithGroup => ({ postGroup }));

const hasGroup = (answer: PostGroupMutationAnswer): answer is WithGroup => Boolean(answer?.postGroup?.id);

/** Settles what the answer tells, and then reads the group again with all its posts. */
const settle =
  (groupApi: PostGroupApiService, id: string) =>
  (answer$: Observable<PostGroupMutationAnswer>): Observable<PostGroupReconciliation> =>
    answer$.pipe(
      switchMap((answer) =>
        refetchPostGroup(groupApi, id, hasGroup(answer) ? reconcilePostGroupMutation(answer) : undefined),
      ),
      changesRecord<PostGroupReconciliation | undefined>(id, undefined, Boolean),
      map((reconciliation) => reconciliation!),
    );

const settled = (
  { entity, actions }: PostGroupReconciliation,
  succeed: (answer: StoredPostGroup) => ReturnType<typeof update.success>,
) => (entity ? [...actions, succeed(entity)] : actions);

const changesGroup =
  <P extends string | { id: string }>(
    request: GroupRequest<P>,
    call: (groupApi: PostGroupApiService, payload: P) => Observable<PostGroupMutationAnswer>,
  ) =>
  (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      request,
      ({ payload }) =>
        call(groupApi, payload).pipe(settle(groupApi, typeof payload === 'string' ? payload : payload.id)),
      { results: settled },
    );

export const postGroupsEpics = {
  /** The latest read of a group wins. */
  fetchItem: (action$: Action$, groupApi: PostGroupApiService, posts$: Posts$) =>
    action$.pipe(
      isOfType(fetchItem),
      switchMapByKey(
        ({ payload: id }) => id,
        (start) =>
          read(action$, fetchItem, ({ payload: id }) => fetchPostGroupAggregate(groupApi, id), {
            results: (aggregate, succeed) => reconcilePostGroupAggregate(aggregate, succeed, false).actions,
          })(start).pipe(
            // The posts as they are before the failure takes them out of the store.
            withLatestFrom(posts$),
            mergeMap(([action, posts]) =>
              isActionOf(fetchItem.fail, action) && isNotFound(action.payload)
                ? [action, ...removeEditableChildrenFromViews(posts, start.payload)]
                : [action],
            ),
          ),
      ),
    ),

  create: (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      create,
      ({ payload: { spaceId, postGroup } }) =>
        groupApi.createPostGroup(spaceId, postGroup).pipe(
          switchMap((answer) =>
            answer.postGroup
              ? of(answer).pipe(settle(groupApi, answer.postGroup.id))
              : // The service made single posts: there is no group to tell of.
                of({ actions: reconcilePosts(answer.publishPosts ?? []) }),
          ),
        ),
      { results: settled },
    ),

  preview: (action$: Action$, groupApi: PostGroupApiService) =>
    readEach(
      action$,
      preview,
      ({ payload: { spaceId, postGroup } }) => groupApi.previewPostGroup(spaceId, postGroup),
      { mayBeEmpty: true },
    ),

  update: changesGroup(update, (groupApi, { id, postGroup }) => groupApi.updatePostGroup(id, postGroup)),

  /** One after another where they change the same custom fields. */
  patch: (action$: Action$, groupApi: PostGroupApiService) =>
    action$.pipe(
      isOfType(patch),
      inTurnByKey(
        ({ payload }) => `${payload.id}:${Object.keys(payload.patch.customFields ?? {}).join(',')}`,
        write(
          patch,
          ({ payload }) =>
            groupApi.patchPostGroup(payload.id, payload.patch).pipe(asMutation, settle(groupApi, payload.id)),
          { results: settled },
        ),
      ),
    ),

  updateTags: (
    action$: Action$,
    groupApi: PostGroupApiService,
    tagsApi: { updateTags: (id: string, tags: string[]) => Observable<unknown> },
  ) =>
    writeEach(
      action$,
      updateTags,
      ({ payload: { id, tags } }) =>
        tagsApi.updateTags(id, tags).pipe(switchMap(() => fetchPostGroupReconciliation(groupApi, id))),
      { results: settled },
    ),

  patchChannelCustomization: changesGroup(patchChannelCustomization, (groupApi, payload) =>
    groupApi.patchPostGroupChannelCustomization(payload.id, payload.channelAccessId, payload.patch),
  ),

  delete: (action$: Action$, groupApi: PostGroupApiService, posts$: Posts$) =>
    action$.pipe(
      isOfType(postGroupsActions.delete),
      withLatestFrom(posts$),
      mergeMap(([start, posts]) =>
        write(
          postGroupsActions.delete,
          ({ payload: id }) => groupApi.deletePostGroup(id).pipe(withLatestFrom(posts$)),
          {
            results: ([, postsNow], succeed, { payload: id }) => [
              succeed(id),
              // A post that was taken out of the group meanwhile stays.
              ...removeEditableChildrenFromViews({ ...posts, ...postsNow }, id),
              postGroupsActions.invalidateInsights(id),
            ],
          },
        )(start),
      ),
    ),

  approve: changesGroup(approve, (groupApi, id) => groupApi.approvePostGroup(id)),
  reject: changesGroup(reject, (groupApi, { id, body }) =>
    groupApi.rejectPostGroup(id, body).pipe(asMutation),
  ),
  recall: changesGroup(recall, (groupApi, id) => groupApi.recallPostGroup(id).pipe(asMutation)),

  deletePosts: (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      deletePosts,
      ({ payload: { postGroupId, postIds } }) =>
        groupApi.deletePosts(postGroupId, postIds).pipe(
          map((answer) => answer?.deletedPosts ?? postIds),
          switchMap((deletedPosts) =>
            refetchPostGroup(groupApi, postGroupId, NOTHING_TO_RECONCILE).pipe(
              map(({ actions }) => ({ deletedPosts, actions })),
            ),
          ),
        ),
      {
        results: ({ deletedPosts, actions }, succeed, { payload: { postGroupId } }) => [
          plannerPostsActions.removeMany(deletedPosts),
          ...actions,
          succeed({ postGroupId, postIds: deletedPosts }),
        ],
      },
    ),

  /** The posts stay, each by itself. */
  evictPosts: (action$: Action$, groupApi: PostGroupApiService, postApi: PublishPostApiService) => {
    const readEvicted = (ids: string[]) =>
      ids.length > 0 ? forkJoin(ids.map((id) => postApi.fetchItem(id))) : of([]);
    const settleEvicted = (postGroupId: string, ids: string[]) =>
      forkJoin([readEvicted(ids), refetchPostGroup(groupApi, postGroupId, NOTHING_TO_RECONCILE)]).pipe(
        map(([posts, { actions }]) => {
          const { entities, mediasAction } = plannerPostsUtils.extractMediasActionForPosts(posts);
          // Before the group's own posts, or these would count as gone.
          return [mediasAction ?? undefined, plannerPostsActions.upsertMany(entities), ...actions];
        }),
        catchError(() =>
          of([plannerPostsActions.updateMany(ids.map((id) => ({ id, changes: { postGroupId: null } })))]),
        ),
      );
    return writeEach(
      action$,
      evictPosts,
      ({ payload: { postGroupId, postIds } }) =>
        groupApi.groupEvict(postGroupId, postIds).pipe(
          map((answer) => answer?.evictedPosts ?? postIds),
          switchMap((evictedPosts) =>
            settleEvicted(postGroupId, evictedPosts).pipe(map((actions) => ({ evictedPosts, actions }))),
          ),
        ),
      {
        results: ({ evictedPosts, actions }, succeed, { payload: { postGroupId } }) => [
          ...actions,
          succeed({ postGroupId, postIds: evictedPosts }),
        ],
      },
    );
  },
};
