import { mergeMap, type Observable } from 'rxjs';
import type { BulkApproveAnswer, PostGroupApiService, PublishPostApiService } from '@/api/publishServices';
import type { PublishPost, StoredPublishPost } from '@/shared/records/publishPost';
import type { RequestCreator } from '@/store/core/actions';
import { type Action$, isOfType, switchMapByKey } from '@/store/core/operators';
import {
  changesRecord,
  changesRecords,
  readable,
  readEach,
  write,
  writeEach,
  writeFields,
} from '@/store/core/requests';
import { readById } from '@/store/core/spacelessReads';
import { entityTaggingsActions } from '@/store/workspace/entityTaggings/actions';
import { entityWatchersActions } from '@/store/workspace/entityWatchers/actions';
import { postGroupsActions } from '../postGroups/actions';
import { plannerPostsActions } from './actions';
import { liveChanges } from './liveChanges';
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
  updateCustomProperty,
  updateItem,
  updateItemPartial,
  updateItemVisibility,
  updateLinkInBio,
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

const idOf = (payload: string | { id: string }) => (typeof payload === 'string' ? payload : payload.id);

const changesPost =
  <P extends string | { id: string }>(
    request: RequestCreator<StoredPublishPost, P>,
    call: (postApi: PublishPostApiService, payload: P) => Observable<PublishPost>,
  ) =>
  (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(
      action$,
      request,
      ({ payload }) => {
        const id = idOf(payload);
        return call(postApi, payload).pipe(changesRecord(id, () => postApi.fetchItem(id)));
      },
      { results: results.post },
    );

const changesPosts =
  <P extends { ids: string[] }>(
    request: RequestCreator<StoredPublishPost[], P>,
    call: (postApi: PublishPostApiService, payload: P) => Observable<PublishPost[]>,
  ) =>
  (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(
      action$,
      request,
      ({ payload }) =>
        call(postApi, payload).pipe(changesRecords(payload.ids, (id) => postApi.fetchItem(id))),
      { results: results.posts },
    );

export const plannerPostsEpics = {
  syncInit: liveChanges,

  fetchItem: (action$: Action$, state$: Observable<PlannerPostsState>, postApi: PublishPostApiService) =>
    action$.pipe(
      isOfType(fetchItem),
      mergeMap(
        readById(state$, fetchItem, (id) => postApi.fetchItem(id), {
          results: (post: PublishPost, succeed) => {
            const { id, watchers, taggings } = post;
            const { mediasAction, entity } = extractMediasActionForPost(post);
            return [
              mediasAction ?? undefined,
              entityWatchersActions.upsertOne({ id, watchers: watchers ?? [] }),
              entityTaggingsActions.upsertOne({ id, taggings: taggings ?? [] }),
              succeed(entity),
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
        write(
          updateLinkInBio,
          ({ payload: { id, value } }) =>
            postApi.updateLinkInBio(id, value).pipe(changesRecord(id, () => postApi.fetchItem(id))),
          { results: results.post },
        ),
      ),
    ),

  updateCustomProperty: (action$: Action$, postApi: PublishPostApiService) =>
    writeFields(action$, updateCustomProperty, postApi, (id) => postApi.fetchItem(id), {
      results: results.post,
    }),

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
      results: (answer: BulkApproveAnswer, succeed: Answer<StoredPublishPost[]>, { payload: postIds }) => [
        ...results.posts(answer?.publishPosts ?? [], succeed),
        ...(answer?.publishPosts ? [] : postIds.map((id) => fetchItem(id))),
        ...(answer?.postGroups ?? []).map(({ id }) => postGroupsActions.fetchItem(id)),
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
      { results: (answer, succeed, { payload: { postIds } }) => [succeed(answer?.deletedPosts ?? postIds)] },
    ),

  groupEvict: (action$: Action$, groupApi: PostGroupApiService) =>
    writeEach(
      action$,
      groupEvict,
      ({ payload: { postGroupId, postIds } }) => groupApi.groupEvict(postGroupId, postIds),
      { results: (answer, succeed, { payload: { postIds } }) => [succeed(answer?.evictedPosts ?? postIds)] },
    ),

  addPostSuggestion: (action$: Action$, postApi: PublishPostApiService) =>
    writeEach(
      action$,
      addPostSuggestion,
      ({ payload: { id, suggestion } }) => postApi.addSuggestion(id, suggestion).pipe(readable()),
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
