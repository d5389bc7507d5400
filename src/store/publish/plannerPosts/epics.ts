import {
  catchError,
  EMPTY,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  takeUntil,
  withLatestFrom,
} from 'rxjs';
import type { BulkApproveAnswer, PostGroupApiService, PublishPostApiService } from '@/api/publishServices';
import type { PublishPost, StoredPublishPost } from '@/shared/records/publishPost';
import type { RequestCreator } from '@/store/core/actions';
import { type EntityMap, entityOf } from '@/store/core/entityAdapter';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import { currentSpaceChannel, whenJoined } from '@/store/core/realtime/currentSpaceChannel';
import { PusherConstants } from '@/store/core/realtime/PusherConstants';
import type { PusherChannel, PusherService } from '@/store/core/realtime/PusherService';
import { readEach, write, writeEach, writeFields } from '@/store/core/requests';
import { readById } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { plannerViewsActions } from '../plannerViews/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerPostsActions } from './actions';
import { createEarlyChanges } from './earlyChanges';
import { plannerPostsUtils } from './plannerPostsUtils';
import type { PlannerPostsState } from './reducer';

const {
  addPostSuggestion,
  approveItem,
  approvePostSuggestion,
  boostItem,
  bulkApprove,
  bulkDelete,
  bulkTag,
  bulkUpdateCustomFields,
  deleteItem,
  deletePostSuggestion,
  fetchItem,
  fetchItemsByGroupId,
  groupDelete,
  groupEvict,
  hideItemFromGrid,
  patchItem,
  recallItem,
  rejectItem,
  rejectPostSuggestion,
  repostItem,
  sendNowItem,
  syncCancel,
  syncInit,
  updateCustomProperty,
  updateItem,
  updateItemPartial,
  updateItemVisibility,
  updateLinkInBio,
  upsertMany,
} = plannerPostsActions;

const { extractMediasActionForPost, extractMediasActionForPosts } = plannerPostsUtils;

type Answer<Stored> = (answer: Stored) => ReturnType<typeof fetchItem.success>;

const results = {
  post: (post: PublishPost, succeed: Answer<StoredPublishPost>) => {
    const { mediasAction, entity } = extractMediasActionForPost(post);
    return [mediasAction ?? undefined, succeed(entity)];
  },
  posts: (posts: PublishPost[], succeed: Answer<StoredPublishPost[]>) => {
    const { mediasAction, entities } = extractMediasActionForPosts(posts);
    return [mediasAction ?? undefined, succeed(entities)];
  },
};

const changesPost =
  <P>(
    request: RequestCreator<StoredPublishPost, P>,
    call: (postApi: PublishPostApiService, payload: P) => Observable<PublishPost>,
  ) =>
  (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(action$, request, ({ payload }) => call(postApi, payload), { results: results.post });

const changesPosts =
  <P>(
    request: RequestCreator<StoredPublishPost[], P>,
    call: (postApi: PublishPostApiService, payload: P) => Observable<PublishPost[]>,
  ) =>
  (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(action$, request, ({ payload }) => call(postApi, payload), { results: results.posts });

export const plannerPostsEpics = {
  /** Reads held posts again when the service reports a change of them. */
  syncInit: (
    action$: Action$,
    spaceId$: Observable<string | undefined>,
    posts$: Observable<EntityMap<StoredPublishPost>>,
    pusher: PusherService | undefined,
    openPostId$: Observable<string | undefined> = of(undefined),
  ) => {
    const { PUBLISH_POST_DELETED_PUSHER_EVENT: deleted, PUBLISH_POST_UPDATED_PUSHER_EVENT: updated } =
      PusherConstants;
    const early = createEarlyChanges();
    const readAgain = (id: string) => fetchItem(id, { restart: true });

    const changes = (pusher: PusherService, channel: PusherChannel) =>
      merge(pusher.on(updated, channel), pusher.on(deleted, channel)).pipe(
        withLatestFrom(posts$),
        mergeMap(([{ eventName, data }, posts]) => {
          const { id } = data;
          if (typeof id !== 'string' || !id) return [];
          if (!entityOf(posts, id)) {
            early.note(id);
            return [];
          }
          return eventName === deleted
            ? [readAgain(id), plannerViewsActions.removePostFromViews({ postId: id })]
            : [readAgain(id)];
        }),
      );
    // What was told while the connection was lost never comes.
    const afterLoss = (pusher: PusherService, channel: PusherChannel) =>
      whenJoined(pusher, channel).pipe(
        withLatestFrom(openPostId$),
        mergeMap(([, id]) => (id ? [readAgain(id)] : [])),
      );
    const listen = () =>
      currentSpaceChannel(pusher, spaceId$, 'publishChannel').pipe(
        mergeMap((channel) => (pusher ? merge(changes(pusher, channel), afterLoss(pusher, channel)) : EMPTY)),
        takeUntil(action$.pipe(isOfType(syncCancel))),
        catchError(() => EMPTY),
      );

    const arrivals$ = merge(
      action$.pipe(
        isOfType(upsertMany),
        map(({ payload: posts }) => posts),
      ),
      action$.pipe(
        isOfType(fetchItem.success),
        map(({ payload: post }) => [post]),
      ),
      action$.pipe(
        isOfType([postGroupsActions.fetchItemSuccess, postGroupsActions.reconcile]),
        map(({ payload: { posts } }) => posts),
      ),
    );

    return merge(
      action$.pipe(isOfType(syncInit), switchMap(listen)),
      arrivals$.pipe(
        mergeMap((posts: readonly { id: string }[]) => early.take(posts.map(({ id }) => id))),
        map(readAgain),
      ),
    );
  },

  fetchItem: (action$: Action$, state$: Observable<PlannerPostsState>, postApi: PublishPostApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap(
        readById(state$, fetchItem, (id) => postApi.fetchItem(id), {
          results: (post: PublishPost, succeed) => {
            const { id, watchers = [], taggings = [] } = post;
            return [
              entityWatchersActions.upsertOne({ id, watchers }),
              entityTaggingsActions.upsertOne({ id, taggings }),
              ...results.post(post, succeed),
            ];
          },
        }),
      ),
    ),

  updateItem: changesPost(updateItem, (postApi, { id, post }) => postApi.updateItem(id, post)),
  updateItemPartial: changesPost(updateItemPartial, (postApi, { id, post }) =>
    postApi.updateItemPartial(id, post),
  ),
  patchItem: changesPost(patchItem, (postApi, { id, content }) => postApi.patchItem(id, content)),
  updateItemVisibility: changesPost(updateItemVisibility, (postApi, { id, visibility }) =>
    postApi.updateItemVisibility(id, visibility),
  ),
  approveItem: changesPost(approveItem, (postApi, id) => postApi.approveItem(id)),
  recallItem: changesPost(recallItem, (postApi, id) => postApi.recallItem(id)),
  repostItem: changesPost(repostItem, (postApi, id) => postApi.repostItem(id)),
  sendNowItem: changesPost(sendNowItem, (postApi, id) => postApi.sendNowItem(id)),
  rejectItem: changesPost(rejectItem, (postApi, { id, rejectionReason, text }) =>
    postApi.rejectItem(id, rejectionReason, text),
  ),
  boostItem: changesPost(boostItem, (postApi, { id, network, boosting }) =>
    postApi.boostItem(id, network, boosting),
  ),
  hideItemFromGrid: changesPost(hideItemFromGrid, (postApi, { id, hideFromGrid }) =>
    postApi.hideFromGrid(id, hideFromGrid),
  ),

  /** The latest of a post wins. */
  updateLinkInBio: (action$: Action$, postApi: PublishPostApiService) =>
    action$.pipe(
      isOfType(updateLinkInBio),
      switchMapByKey(
        ({ payload }) => payload.id,
        write(updateLinkInBio, ({ payload: { id, value } }) => postApi.updateLinkInBio(id, value), {
          results: results.post,
        }),
      ),
    ),

  updateCustomProperty: (action$: Action$, postApi: PublishPostApiService) =>
    writeFields(action$, updateCustomProperty, postApi, { results: results.post }),

  deleteItem: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(action$, deleteItem, ({ payload: id }) => postApi.deleteItem(id), {
      results: (_answer, succeed, { payload: id }) => [succeed(id)],
    }),

  bulkDelete: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(action$, bulkDelete, ({ payload: ids }) => postApi.bulkDelete(ids), {
      results: (_answer, succeed, { payload: ids }) => [succeed(ids)],
    }),

  bulkApprove: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(action$, bulkApprove, ({ payload: postIds }) => postApi.bulkApprove({ postIds }), {
      results: ({ publishPosts, postGroups }: BulkApproveAnswer, succeed: Answer<StoredPublishPost[]>) => [
        ...results.posts(publishPosts, succeed),
        ...postGroups.map(({ id }) => postGroupsActions.fetchItem(id)),
      ],
    }),

  bulkTag: changesPosts(bulkTag, (postApi, { spaceId, ids, tagIds }) =>
    postApi.bulkTag(spaceId, ids, tagIds),
  ),
  bulkUpdateCustomFields: changesPosts(bulkUpdateCustomFields, (postApi, { ids, customFields }) =>
    postApi.bulkUpdateCustomFields(ids, customFields),
  ),

  fetchItemsByGroupId: (action$: Action$, groupApi: PostGroupApiService) =>
    readEach(action$, fetchItemsByGroupId, ({ payload: groupId }) => groupApi.fetchItemsByGroupId(groupId), {
      results: results.posts,
    }),

  groupDelete: (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      groupDelete,
      ({ payload: { postGroupId, postIds } }) => groupApi.groupDelete(postGroupId, postIds),
      { results: ({ deletedPosts = [] }, succeed) => [succeed(deletedPosts)] },
    ),

  groupEvict: (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      groupEvict,
      ({ payload: { postGroupId, postIds } }) => groupApi.groupEvict(postGroupId, postIds),
      { results: ({ evictedPosts = [] }, succeed) => [succeed(evictedPosts)] },
    ),

  addPostSuggestion: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(
      action$,
      addPostSuggestion,
      ({ payload: { id, suggestion } }) => postApi.addSuggestion(id, suggestion),
      { results: (suggestion, succeed, { payload }) => [succeed({ postId: payload.id, suggestion })] },
    ),

  approvePostSuggestion: changesPost(approvePostSuggestion, (postApi, { id, suggestionId }) =>
    postApi.approvePostSuggestion(id, suggestionId),
  ),

  rejectPostSuggestion: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(
      action$,
      rejectPostSuggestion,
      ({ payload: { id, suggestionId } }) => postApi.rejectPostSuggestion(id, suggestionId),
      {
        results: ({ id: suggestionId }, succeed, { payload }) => [
          succeed({ postId: payload.id, suggestionId }),
        ],
      },
    ),

  deletePostSuggestion: changesPost(deletePostSuggestion, (postApi, { id, suggestionId }) =>
    postApi.deletePostSuggestion(id, suggestionId),
  ),
};
